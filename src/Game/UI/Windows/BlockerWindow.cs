using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>Catches every touch while windows move.</summary>
public sealed class BlockerWindow : Window
{
    // A clearing of the stack must not uncover what it covers.
    public BlockerWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Blocker;
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;
}
