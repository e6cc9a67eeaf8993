/*
 * Carries the upgrades screen from its opening to the moment after a part is fitted. The menu
 * state measures the time spent, the prepare state picks a component and finishes at once, and the
 * window state then shows the window that reads this choice. Part setup runs as a dialog above
 * that window and ends either in an event or in a plain finish. They pass data on through
 * DraylineBlackboard and the static members of UpgradesWindow.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The screen where the selected truck gets faster, with the time that the player spends there.</summary>
public sealed class UpgradesMenuState() : AbstractGarageState("Upgrades Menu")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        if (Managers.Tutorial.IsFinished.CurrentValue)
            Managers.Player.AvailableUpgradesModel.CompletedRacesWithoutUpgrades.Value = 0;
        Managers.Windows.GetWindow<TopPanel>().SetProfileButtonInteractable(false);
        Managers.Player.PlayerStatsModel.StartTuningTime();
    }

    protected override void _OnExitInternal()
    {
        Managers.Player.PlayerStatsModel.EndTuningTime();
        Managers.Windows.GetWindow<TopPanel>().SetProfileButtonInteractable(Managers.Tutorial.IsFinished.CurrentValue);
        base._OnExitInternal();
    }
}

/// <summary>Chooses the component that a lesson is about; otherwise the player finds the one seen last.</summary>
public sealed class PrepareUpgradesWindowState() : DraylineState("PrepareUpgradesWindowState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var isFitting = Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.SocketFit);
        var isNitrous = Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.UpgradeNitrous);
        // Set before the window opens, because UpgradesWindow reads it once in OnActivate.
        UpgradesWindow.AllowSwipe = !isFitting && !isNitrous;
        if (isNitrous)
            DraylineBlackboard.SelectedCarComponent = CarComponentTypeEnum.NITROUS;
        // This runs after the nitrous choice, so a fittable component wins if both steps are
        // active.
        if (isFitting)
        {
            var truck = Managers.Player.SelectedCarModel.CurrentValue ?? throw new InvalidOperationException("CarModel was not selected.");
            // Takes the first component with a socket and rarity for which at least one part can
            // be fitted now. If there is none, the earlier selection stays.
            var fittable = truck.Components.Values.FirstOrDefault(static component =>
                component.SocketWithRarityCanFitted.Values.Any(static slots => slots.CanBeFittedCount.CurrentValue > 0));
            if (fittable is not null)
                DraylineBlackboard.SelectedCarComponent = fittable.ComponentType;
        }
        Finish();
    }
}

public sealed class UpgradesWindowState() : DraylineState("UpgradesWindowState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.Show<UpgradesWindow>();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        // The window is shown first because the panel's title comes from it.
        topPanel.Setup(TopPanelState.BackButtonProfileFuelBarFinanceBar | TopPanelState.WindowName);
        topPanel.SetCurrentWindowName(window.LocalizedName);
        topPanel.SetBackButtonAction(MenuEventHelper.ShowHomeMenu);
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<UpgradesWindow>();
        base._OnExitInternal();
    }
}

public sealed class PartSetupWindowState() : DraylineState("PartSetupWindowState")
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

    async Task SetUp()
    {
        var window = Managers.Windows.Show<PartSetupWindow>(priority: WindowPriority.Dialogs);
        // SuppressThrow keeps a failed dialog from ending the method here, so one of the two exits
        // below is still taken.
        var (_, isChanged) = await window.ShowSetup().SuppressThrow();
        // A change raises the event instead of finishing: in UpgradesGraph the event leads to the
        // state after part setup, while Done goes straight back to idle.
        if (isChanged)
            MenuEventHelper.SuccessfulPartSetup();
        else
            Finish(false);
    }
}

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
        await AfterSetup().SuppressThrow();
        Finish();
    }

    /// <summary>
    /// Show finishes the state once the returned task ends, so an override can hold the state for
    /// longer by returning a task that is still running.
    /// </summary>
    protected virtual Task AfterSetup()
    {
        CarStatsCalculator.CalculateUpgradeScreenPerformanceIndex();
        UISounds.Play(SoundsEnum.PartSetup);
        // The static slot may outlive its object, hence the check that it is still alive before it
        // celebrates.
        if (UpgradesWindow.LastSelectedImportSlot is { } slot && slot.Alive())
            slot.Celebrate();
        return Task.CompletedTask;
    }
}
