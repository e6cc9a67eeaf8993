using Velmora.Engine.UI;

namespace Drayline.UI.Components;

/// <summary>A picture that fills up.</summary>
public sealed class UIProgressBarOnImage : Component
{
    Text _text = null!;
    Image _image = null!;

    /// <param name="labelOnFull">Stands in place of the numbers when all is done.</param>
    public void SetProgress(int completed, int total, string? labelOnFull = null)
    {
        _image.FillAmount = total == 0 ? 0 : completed / (float)total;
        _text.Text = completed < total || string.IsNullOrEmpty(labelOnFull) ? $"{completed}/{total}" : labelOnFull;
    }
}
