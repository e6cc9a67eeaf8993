/*
 * Puts sample tournaments and events in place through SampleEvents and times the screens they lead
 * to. Tournament goes from the race window to the standings, swells the list to 500 rows, and then
 * has the tournament end to reach the podium. Events begins a season and visits the wheel and the
 * festival. Where a step has no button to press, Measure calls a menu helper instead.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.Server;
using Drayline.UI;

namespace Drayline.Bench.Menus;

/// <summary>The ways through the tournament, the podium, the wheel and the festival.</summary>
static class EventWalks
{
    const string Standings = "StartTournamentRaceWindow/_profileButton", Next = "TournamentRewardingWindow/_nextStep", Spin = "RouletteWindow/_drawButton";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All = [("tournament", Tournament), ("events", Events)];

    static async Task Tournament(TimedHand hand)
    {
        var tournament = Managers.Player.DailyTournamentsModel.GetCurrentTournament(CarTierEnum.TIER_1);
        // Leaving here does not fail the run: no click is counted as late, and the next walk still
        // starts from the home screen.
        if (tournament.IsCooldown.CurrentValue)
        {
            Console.WriteLine("The tournament is left out: none can be entered in the last ten minutes of a day (UTC).");
            return;
        }
        await hand.Measure("tournament", static () => MenuEventHelper.GoToTournamentRace(CarTierEnum.TIER_1), "StartTournamentRaceWindow/_faqButton");
        await hand.Back("the map with its cup", "Start TIER_1 Tournament Race Button");
        // The player must have entered before the same window is opened again, now to show
        // standings with a profile button.
        await SampleEvents.EnterTournament();
        await hand.Measure("standings", MenuEventHelper.ShowStartTournamentRaceWindow, Standings);

        var list = Managers.Windows.GetWindow<StartTournamentRaceWindow>().Object.GetBelow<TournamentPlayersScrollView>()!;
        // Repeats the real players to fill 500 places: with 20 of them, place 20 shows the first
        // one again and place 499 the last. An empty list would fail on the division by zero.
        DailyTournamentPlayer[] many = [.. Enumerable.Range(0, 500).Select(place => tournament.PlayersOrdered[place % tournament.PlayersOrdered.Count])];
        await hand.Measure("standings of 500", () => list.SetPlayersData([new() { Position = 500 }], many, ""), Standings);
        // Runs while the 500 rows are still in place, so the list has far to go.
        await hand.Measure("flung down the list", () => list.Scroll.Velocity = new(0, 20_000), Standings);
        // The real standings return before a profile is opened, so the steps that follow do not
        // work on the repeated rows.
        list.SetPlayersData(tournament.Rewards, tournament.PlayersOrdered, "");
        await hand.Click("a rival's profile", Standings, "TournamentProfileWindow/_buttonReportPlayer");
        await hand.Back("standings again", Standings);

        // Enters once more, now with the tournament over and a trailer as its prize. The notice
        // and the podium below depend on this state.
        await SampleEvents.EnterTournament(isOver: true, trailer: "T1_trailer_box");
        await hand.Look("the reward waits");
        await hand.Measure("notice", MenuEventHelper.ShowHomeMenu, "TournamentFinishedWindow/_showResult");
        // The podium is a scene of its own, so this step gets the allowance for scenes, as does
        // the way home from it.
        await hand.Click("podium", "TournamentFinishedWindow/_showResult", Next, TimedHand.ForScene);
        await hand.Look("the winners", 3);
        await hand.Click("results", Next, "TournamentRewardingWindow/_takeRewardButton");
        await hand.Measure("home from the podium", MainEventsHelper.ToMainMenu, GarageWalks.Home, TimedHand.ForScene);
    }

    static async Task Events(TimedHand hand)
    {
        // Must come first: the wheel and festival buttons pressed below belong to the events that
        // this begins.
        SampleEvents.BeginSeason();
        await hand.Look("home with both events");
        await hand.Click("wheel", "MainWindow/_rouletteButton", Spin);
        await hand.Click("sure prizes", "RouletteWindow/_challengesButton", "RouletteChallengesWindow/_buttonViewTruck");
        await hand.Back("wheel again", Spin);
        await hand.Click("chips", "TopPanel/_buyChipsButton", "NotEnoughChipsWindow/_buyButton");
        // Opened over the window for chips, which is not closed first; the pop-up's own button
        // then leads home.
        await hand.Measure("the wheel's pop-up", MenuEventHelper.ShowRouletteBannerWindow, "RoulettePopupWindow/_buttonClose");
        await hand.Click("home from the pop-up", "RoulettePopupWindow/_buttonClose", GarageWalks.Home);
        await hand.Click("festival", "MainWindow/_buttonFest", "StartZorereRadu2021RaceWindow/buttonStartRace");
        await hand.Click("kinds of trucks", "StartZorereRadu2021RaceWindow/buttonStartRace", "StartZorereRadu2021RaceWindow/Retro Trucks");
        await hand.Measure("home from the festival", MenuEventHelper.ShowHomeMenu, GarageWalks.Home);
    }
}
