/*
 * Plays the garage as a user would: with three races run since the last tuning and the last alert,
 * confirming the question window must open the upgrades menu within the limit and record exactly
 * one shown upgrade.
 */
using Drayline.Core;

namespace Drayline.Game.Tests.Garage;

public sealed class UpgradeHintTests
{
    [Fact]
    public void WhoRacesWithoutTuningIsToldOfAnUpgradeAndLedToIt()
    {
        using var stage = GarageStage.AtHome();
        var hints = Managers.Player.AvailableUpgradesModel;
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = false;
        hints.CompletedRacesSinceLastAlert.Value = hints.CompletedRacesWithoutUpgrades.Value = 3;

        stage.Click("CharacterQuestionWindow/_buttonConfirm");
        stage.Game.Until(() => stage.State.StartsWith("MainGarage/Upgrades Menu"), atMost: 5);

        Assert.Single(PlayerPreferencesSingleton.Instance.ShownAvailableUpgrades);
    }
}
