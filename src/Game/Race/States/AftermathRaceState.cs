/*
 * Books the finished race in the earnings and shows the result screen for as long as the state
 * lasts.
 */
namespace Drayline.Core.States;

/// <summary>Both trucks are through: what was it worth?</summary>
public sealed class AftermathRaceState() : RaceState("Aftermath", RaceStatusEnum.EndRace)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceSceneController.Instance?.Earnings.CommonRaceCompleted();
        RaceLinks.Screens.ShowResult();
        // Both counters stand still until the tutorial is finished, and also while there is no
        // player.
        if (RaceLinks.Tutorial.IsFinished && Managers.Player is { } player)
        {
            player.AvailableUpgradesModel.CompletedRacesWithoutUpgrades.Value++;
            player.AvailableUpgradesModel.CompletedRacesSinceLastAlert.Value++;
        }
    }

    protected override void _OnExitInternal()
    {
        RaceLinks.Screens.HideResult();
        base._OnExitInternal();
    }
}
