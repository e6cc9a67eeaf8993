using System.Numerics;
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The bar of the login and of every way between two places.</summary>
public sealed class LoadingWindow : Window
{
    Image? _progressBarImage = null;
    Text? _percent = null;

    // It stays up while everything else is cleared away.
    public LoadingWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Loading;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    /// <param name="progress">0 to 1.</param>
    public void SetProgress(float progress)
    {
        if (_progressBarImage.Alive())
            _progressBarImage.RectTransform.AnchorMax = new Vector2(progress, 1);
        if (_percent.Alive())
            _percent.Text = $"{progress * 100:0}%";
    }
}
