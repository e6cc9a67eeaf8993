/*
 * Leads to the race selection, to the start windows of the first tier and to the windows that lie
 * over them. OnMap opens the start window for one kind of race. The team and boss windows begin at
 * the career's start window and are then shown by name, the boss ones after another level has been
 * selected.
 */
using Drayline.Config;
using Drayline.Core.Events;

namespace Drayline.Debugging;

sealed class RaceMapSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["RaceSelectionWindow"] = Do(MenuEventHelper.RaceSelection),
        ["StartCareerRaceWindow"] = () => OnMap(LevelTypeEnum.Career),
        ["StartLadderRaceWindow"] = () => OnMap(LevelTypeEnum.Ladder),
        ["StartSeriesRaceWindow"] = () => OnMap(LevelTypeEnum.Series),
        ["StartDailyRaceWindow"] = () => Then("RaceSelectionWindow", MenuEventHelper.ShowStartDailyRaceWindow),
        ["TeamMessageWindow"] = () => OverCareer("TeamMessageWindow"),
        ["TeamMemberPresentationWindow"] = () => OverCareer("TeamMemberPresentationWindow"),
        ["BossGreetingWindow"] = () => Then("StartCareerRaceWindow", GreetFromTier2),
        ["BossDefeatedWindow"] = () => Then("StartCareerRaceWindow", BeatTheLastBoss),
    };

    /// <summary>
    /// The last pair of brackets runs the function that Do returns, so that callers get its task.
    /// </summary>
    static Task OnMap(LevelTypeEnum kind) => Do(() => MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_1, kind))();

    // The first tier's races begin without a greeting.
    static void GreetFromTier2()
    {
        // Tiers counts from zero, so this is the first race of the second tier. It is selected
        // before the window is shown.
        Managers.Player.SelectedLevelModel.Value = Managers.Player.Tiers[1].CareerLevels[0];
        SampleWindows.Show("BossGreetingWindow");
    }

    // With the crown, which no other race brings.
    static void BeatTheLastBoss()
    {
        // The last race of the last tier: with 5 tiers of 10 races, Tiers[4].CareerLevels[9].
        Managers.Player.SelectedLevelModel.Value = Managers.Player.Tiers[^1].CareerLevels[^1];
        SampleWindows.Show("BossDefeatedWindow");
    }

    static Task OverCareer(string name) => Then("StartCareerRaceWindow", () => SampleWindows.Show(name));
}
