using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.Debugging;

/// <summary>Tournaments, festival and wheel. What is not in season, or not over yet, is made up on this side.</summary>
sealed class EventSamples : WindowSamples
{
    const int Day = 86400;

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

    static Profile Profile => Managers.Profiles.Current!;

    static int Now => (int)Core.Services.ClientServerTimer.CalculateAdd(0);

    static async Task EnterTournament(bool isOver = false)
    {
        await Backend.AdminProfileModifyProgress("Tier1_3");
        Managers.Player.Tiers[0].CareerLevels.GetRange(0, 3).ForEach(static level => level.IsCompleted.Value = true);
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedTournament.Value = true;
        await Backend.DailyTournamentRegister((int)CarTierEnum.TIER_1);
        var entry = Profile.DailyTournaments[0] with { Time = 1 };
        Profile.DailyTournaments[0] = isOver ? entry with { CooldownTime = Now - 1, FinishTime = Now - 1 } : entry;
        Profile.RaiseProfileChanged();
    }

    static Func<Task> InSeason(Action open) => Do(() =>
    {
        var (wheel, festival) = (Profile.Events.Halloween2021Event, Profile.Events.ZorereRadu2021);
        (wheel.StartTime, wheel.CooldownTime, wheel.FinishTime, wheel.SpinsMade) = (Now - Day, Now + 2 * Day, Now + 3 * Day, 12);
        (festival.StartTime, festival.FinishTime, festival.RacesWon) = (wheel.StartTime, wheel.FinishTime, 2);
        Profile.RaiseProfileChanged();
        open();
    });
}
