/*
 * Brackets the player's stay in the upgrades menu: entering starts the tuning time and locks the
 * profile button, and leaving reverses both.
 */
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
        // The button comes back only if the tutorial is finished by now, so a player still in it
        // leaves with the button locked.
        Managers.Windows.GetWindow<TopPanel>().SetProfileButtonInteractable(Managers.Tutorial.IsFinished.CurrentValue);
        base._OnExitInternal();
    }
}
