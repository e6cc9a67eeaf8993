using Velmora.Engine.UI;

namespace Drayline.UI.Components;

/// <summary>A slider that nobody can move, with "3 / 10" on it.</summary>
public sealed class UIProgressBar : Component
{
    Slider slider = null!;
    Text textProgress = null!;
    int currentValue;

    public int CurrentValue
    {
        get => (int)MathF.Round(slider.Value);
        set
        {
            slider.Value = value;
            textProgress.Text = $"{slider.Value} / {slider.Max}";
        }
    }

    public void Inject(int currentValue, int maxValue)
    {
        this.currentValue = currentValue;
        slider.Max = maxValue;
        CurrentValue = currentValue;
    }

    public void OnActivate() => CurrentValue = currentValue;
}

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
