/*
 * Gives the cloud client, the backend and the race one way to the game's windows: Connect installs
 * the links, and later calls go straight to the dialogs, the blocker or the main events.
 */
using AWS;
using Drayline.Core.Events;
using Drayline.Server;
using Drayline.UI;

namespace Drayline.Core;

/// <summary>Shows what the cloud client and the backend have to tell, in the game's windows.</summary>
public sealed class ScreenLinks : ICloudScreen, IFailureScreen
{
    /// <summary>
    /// Needs a registered window manager, since Managers.Windows is resolved here, once, for the
    /// race.
    /// </summary>
    public static void Connect()
    {
        var links = new ScreenLinks();
        CloudScreen.Current = links;
        FailureScreen.Current = links;
        RaceLinks.Screens = new RaceScreenWindows(Managers.Windows);
    }

    public IDisposable ShowWaiting() => GlobalWindowBlockerDisposable.SetBlockerWithWaiter();

    public Task ShowMessage(string text, CancellationToken cancellationToken) =>
        Managers.Dialogs.ShowMessageBox(text, WindowPriority.BackendMessages, cancellationToken);

    public void RestartGame() => MainEventsHelper.RestartGame();
}
