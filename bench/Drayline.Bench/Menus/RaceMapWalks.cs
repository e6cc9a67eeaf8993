/*
 * Leads a TimedHand over the race map in two walks, listed in a table. The first visits the map
 * twice: once for the hint and the daily race, then for series, ladder and career races, turning
 * back before a race starts. The second presses nothing: it chooses a tier and a level itself,
 * then shows four windows one after another for their pictures. Only steps that go through Click
 * and Back are timed and can count as late; plain waits and looks are not.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.UI;

namespace Drayline.Bench.Menus;

/// <summary>Ways over the race map. Each begins and ends on the home screen.</summary>
static class RaceMapWalks
{
    const string Home = GarageWalks.Home, Back = "TopPanel/_buttonBack";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All = [("map", Map), ("teams", Teams)];

    /// <summary>
    /// The path holds the enum member's own name, so Mark(2, LevelTypeEnum.Career) gives "Start
    /// TIER_2 Career Race Button". Renaming a member changes the path that is searched for.
    /// </summary>
    static string Mark(int tier, LevelTypeEnum kind) => $"Start TIER_{tier} {kind} Race Button";

    static async Task Map(TimedHand hand)
    {
        // What is new shows itself first, and takes its time on purpose.
        await hand.Click("race map, the first time", Home, "BlockerWindow/Shade");
        await hand.Until(static () => Managers.Tutorial.IsTutorialWindowShowing, "The hint at the daily race");
        await hand.Look("a hint on the map");
        // The hint is ended by code, not by a press, so no time is taken for it. The wait that
        // follows keeps the next click from starting while the hint still shows.
        Managers.Tutorial.Reset();
        await hand.Until(static () => !Managers.Tutorial.IsTutorialWindowShowing, "The end of the hint");
        await hand.Click("daily race", "Start Daily Race Button", "StartDailyRaceWindow/buttonStartRace");
        await hand.Back("close the daily race", "Start Daily Race Button");
        await hand.Back("home from the map", Home);

        await hand.Click("race map", Home, Mark(2, LevelTypeEnum.Career));
        await hand.Click("series", Mark(1, LevelTypeEnum.Series), "StartSeriesRaceWindow/buttonStartRace");
        await hand.Click("another series race", "StartSeriesRaceWindow/_viewRookie/_uiButton", "StartSeriesRaceWindow/buttonStartRace");
        // Waits for the ladder's mark instead of the one just used, because the ladder is pressed
        // next.
        await hand.Back("close the series", Mark(1, LevelTypeEnum.Ladder));
        await hand.Click("ladder", Mark(1, LevelTypeEnum.Ladder), "StartLadderRaceWindow/buttonStartRace");
        await hand.Back("close the ladder", Mark(2, LevelTypeEnum.Series));
        await hand.Click("a hard series", Mark(2, LevelTypeEnum.Series), "StartSeriesRaceWindow/buttonStartRace");
        // Start must bring up the warning here, not a race. If the warning does not come, the step
        // ends in a TimeoutException after 30 seconds.
        await hand.Click("far too hard", "StartSeriesRaceWindow/buttonStartRace", "ExtremeDifficultyWindow/_buttonCancel");
        await hand.Click("rather not", "ExtremeDifficultyWindow/_buttonCancel", Back);
        await hand.Back("close that series", Mark(2, LevelTypeEnum.Career));
        await hand.Click("career", Mark(2, LevelTypeEnum.Career), "StartCareerRaceWindow/buttonSelectTruck");
        await hand.Click("suitable trucks", "StartCareerRaceWindow/buttonSelectTruck", "StartCareerRaceWindow/_buttonTrucksStore");
        await hand.Look("their pictures", 2);
        await hand.Back("close the career", Mark(2, LevelTypeEnum.Series));
        // The zoom is set on the map itself, so the look after it is what gives the screen time to
        // follow.
        Managers.Windows.GetWindow<RaceSelectionWindow>().Map.Zoom = 0;
        await hand.Look("the whole map");
        await hand.Back("home again", Home);
    }

    /// <summary>Only for their pictures: these lead into a race.</summary>
    static async Task Teams(TimedHand hand)
    {
        // Needs at least two tiers, the second with a career level, or the indexing throws. Both
        // choices are made before the first window shows, and they stay in place after the walk.
        var tier = Managers.Player.SelectedTierModel.Value = Managers.Player.Tiers[1];
        Managers.Player.SelectedLevelModel.Value = tier.CareerLevels[0];
        await Show<TeamMessageWindow>("the team");
        await Show<TeamMemberPresentationWindow>("a racer");
        await Show<BossGreetingWindow>("a greeting");
        await Show<BossDefeatedWindow>("a beaten racer");

        async Task Show<T>(string name) where T : Window
        {
            // Shown directly and hidden again after 1.5 seconds, so the four windows follow each
            // other and do not pile up.
            var window = Managers.Windows.Show<T>(priority: WindowPriority.AboveTopPanel);
            await hand.Look(name, 1.5);
            Managers.Windows.Hide(window);
        }
    }
}
