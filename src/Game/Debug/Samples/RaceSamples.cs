/*
 * Leads to the windows of loading, race and result, all by way of a ladder race in the first tier.
 * Drive starts that race and lets GoodDriver drive until the wanted moment has come. Pause and the
 * boss's dialog then go on from a window reached in this way.
 */
using Drayline.Core.Events;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Debugging;

sealed class RaceSamples : WindowSamples
{
    /// <summary>
    /// The pattern for GameWindow is false while there is no RaceSceneController, so it can be
    /// asked from the first frame on.
    /// </summary>
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["LoadingWindow"] = GoToRace,
        ["GameWindow"] = () => Drive(() => RaceSceneController.Instance is { Timer.TimeMs: > 2 }),
        ["RaceMessageCountdownWindow"] = () => Drive(() => SampleWindows.IsShown("RaceMessageCountdownWindow")),
        ["PauseWindow"] = () => Then("GameWindow", RaceEventsHelper.Pause),
        ["EndRaceWindow"] = () => Drive(() => SampleWindows.IsShown("EndRaceWindow")),
        ["BossEndRaceDialogWindow"] = () => Then("EndRaceWindow", LoseToABoss),
    };

    static async Task GoToRace()
    {
        await SampleWindows.Reach("StartLadderRaceWindow");
        // No race is started: the window is told the selected level and then shown by hand, so it
        // does not depend on a real load.
        await Managers.Windows.GetWindow<LoadingWindow>().Announce(Managers.Player.SelectedLevelModel.Value);
        SampleWindows.Show("LoadingWindow");
    }

    // As the result does it when it is left.
    static void LoseToABoss()
    {
        Managers.Player.SelectedLevelModel.Value = Managers.Player.Tiers[0].CareerLevels[^1];
        // Only made invisible: the result window itself is not hidden.
        Managers.Windows.GetWindow<EndRaceWindow>().CanvasGroup!.Alpha = 0;
        Managers.Dialogs.ShowBossEndRaceDialogWindow(isLocalPlayerWinner: false).RunLogged();
    }

    static async Task Drive(Func<bool> isThere)
    {
        await Then("StartLadderRaceWindow", () => MainEventsHelper.ToGame(Managers.Player.SelectedLevelModel.Value!));
        // Until calls this once a frame, so the driver gets its turn in each, before the check. If
        // the moment does not come within 180 seconds, Until throws.
        await SampleWindows.Until(() =>
        {
            GoodDriver.Drive();
            return isThere();
        }, "that moment of the race");
    }
}
