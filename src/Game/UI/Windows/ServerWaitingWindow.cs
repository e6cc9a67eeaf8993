using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>The game waits for the server's answer.</summary>
public sealed class ServerWaitingWindow : Window
{
    // A clearing of the stack must not uncover what it covers.
    public ServerWaitingWindow() => IsUndestroyable = true;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
}
