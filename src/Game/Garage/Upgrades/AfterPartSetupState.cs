/*
 * Recalculates the upgrade screen's performance index, plays the setup sound and lets the last
 * selected slot celebrate if it is still alive, then finishes.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Lets the player see that the part has found its place.</summary>
public class AfterPartSetupState(string name = "AfterPartSetupState") : DraylineState(name)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Show().RunLogged();
    }

    async Task Show()
    {
        // An async override may fail and the state still finishes, because its task's failure is
        // suppressed here.
        await AfterSetup().SuppressThrow();
        Finish();
    }

    protected virtual Task AfterSetup()
    {
        CarStatsCalculator.CalculateUpgradeScreenPerformanceIndex();
        UISounds.Play(SoundsEnum.PartSetup);
        if (UpgradesWindow.LastSelectedImportSlot is { } slot && slot.Alive())
            slot.Celebrate();
        return Task.CompletedTask;
    }
}
