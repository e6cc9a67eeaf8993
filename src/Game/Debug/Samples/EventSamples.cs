/*
 * Leads to the windows of tournament, festival and wheel. The tournament ways build on one
 * another: an entry leads to the start window and from there to a player's profile, while an entry
 * that is over leads to the finished window and from there to the rewards. The season's windows
 * share InSeason.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;

namespace Drayline.Debugging;

sealed class EventSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["StartTournamentRaceWindow"] = async () =>
        {
            await EnterTournament();
            MenuEventHelper.GoToTournamentRace(CarTierEnum.TIER_1);
        },
        ["TournamentProfileWindow"] = () => Then("StartTournamentRaceWindow", () => EventSystem<ShowPlayerInfoEvent>.TriggerEvent(
            new ShowPlayerInfoEvent { DailyTournamentPlayer = Managers.Player.DailyTournamentsModel.GetCurrentTournament(CarTierEnum.TIER_1).PlayersOrdered[0] })),
        ["TournamentFinishedWindow"] = () => EnterTournament(isOver: true),
        ["TournamentRewardingWindow"] = () => Then("TournamentFinishedWindow", () => MainEventsHelper.ToTournamentRewarding(CarTierEnum.TIER_1)),
        ["StartZorereRadu2021RaceWindow"] = InSeason(MenuEventHelper.ShowStartZorereRadu2021RaceWindow),
        ["RoulettePopupWindow"] = InSeason(MenuEventHelper.ShowRouletteBannerWindow),
        ["RouletteWindow"] = InSeason(MenuEventHelper.ShowRouletteWindow),
        ["RouletteChallengesWindow"] = InSeason(MenuEventHelper.ShowRouletteChallengesWindow),
        ["NotEnoughChipsWindow"] = InSeason(MenuEventHelper.ShowRouletteBuyChipsWindow),
    };

    /// <summary>
    /// Unlock comes first, because the entry needs a career that has come so far. With isOver the
    /// finish lies one second in the past; the way to TournamentFinishedWindow does nothing more,
    /// so the profile change raised at the end has to bring that window up.
    /// </summary>
    static async Task EnterTournament(bool isOver = false)
    {
        await SampleEvents.Unlock();
        await SampleEvents.EnterTournament(isOver);
    }

    /// <summary>
    /// BeginSeason is called before open, so the wheel and festival are running when the window is
    /// asked for.
    /// </summary>
    static Func<Task> InSeason(Action open) => Do(SampleEvents.BeginSeason + open);
}
