/*
 * Shows the part setup window on entry and hides it on exit. SetUp waits for the player's result:
 * a change raises the successful-setup event, and no change finishes the state with false.
 */
using Drayline.Core.Events;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public class PartSetupWindowState(string name = "PartSetupWindowState") : DraylineState(name)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        SetUp().RunLogged();
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.HideAsync<PartSetupWindow>().RunLogged();
        base._OnExitInternal();
    }

    /// <summary>Runs while the window waits for the player's choice.</summary>
    protected virtual Task Accompany(PartSetupWindow window) => Task.CompletedTask;

    async Task SetUp()
    {
        var window = Managers.Windows.Show<PartSetupWindow>(priority: WindowPriority.Dialogs);
        // Taken before Accompany is awaited, so the window is already open to a choice while the
        // accompanying steps run.
        var setup = window.ShowSetup().SuppressThrow();
        await Accompany(window);
        var (_, isChanged) = await setup;
        if (isChanged)
            MenuEventHelper.SuccessfulPartSetup();
        else
            Finish(false);
    }
}
