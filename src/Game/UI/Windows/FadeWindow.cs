using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>Darkens the whole screen between two places.</summary>
public sealed class FadeWindow : Window
{
    // A clearing of the stack must not uncover what it covers.
    public FadeWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Blocker;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;
}
