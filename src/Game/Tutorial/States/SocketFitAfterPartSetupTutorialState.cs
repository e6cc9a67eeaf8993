using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Lets the fitted part sink in; then Durir has a word about it and leads home.</summary>
public sealed class SocketFitAfterPartSetupTutorialState() : AfterPartSetupState("SocketFitAfterPartSetupTutorialState")
{
    /// <summary>Seconds.</summary>
    const double WatchingTime = 1;

    protected override async Task AfterSetup()
    {
        await base.AfterSetup();
        using (GlobalWindowBlockerDisposable.SetBlock())
            await Platform.Loop.Delay(WatchingTime, Platform.Clock.RealTime);
        if (IsCurrent)
            await this.TalkAndPointAt("T17B_SocketFit", Managers.Windows.GetWindow<TopPanel>().ButtonBack);
    }
}
