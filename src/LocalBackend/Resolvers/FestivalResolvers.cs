using Drayline.Economy;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>The festival: a chain of races in lent trucks, with prizes for so many wins.</summary>
static class FestivalResolvers
{
    const string FestivalStory = "Tier1_2";

    // The same in all rounds, so that a race that was started counts whenever it ends.
    const string RaceId = "festival";

    public static void Register(OperationTable table)
    {
        table["profile_zorere_radu_2021_race_start"] = (context, _) => StartRace(context);

        // The report names no time, and the place in the chain is the client's: the race must have lasted as long as the shortest can.
        table["profile_zorere_radu_2021_race_finish"] = (context, args) => FinishRace(context, new RaceReport(
            args.Flag("Win"), args.Flag("PerfectStart"), args.Number("PerfectShifts"), args.Number("GoodShifts"),
            context.Services.Judge.ShortestTime(context.Rows.ZorereRadu2021Races)));
    }

    /// <summary>
    /// A round that is over keeps its dates and wins: its last race may still be running, and a clock that was ahead may be put right.
    /// </summary>
    public static void Renew(RequestContext context)
    {
        var (player, events) = (context.Player, context.Profile.Events);
        var left = events.ZorereRadu2021;
        if (!context.Settings.Calendar.Has(SeasonalEvent.Festival))
            left.StartTime = left.FinishTime = 0;
        if (context.Settings.Calendar.RoundAt(SeasonalEvent.Festival, context.Reached) is not { } round || round.Id == left.EventID)
            return;
        var next = context.Begins(round)
            ? new ZorereRaduEvent2021 { EventID = round.Id, StartTime = round.Start, FinishTime = round.Finish }
            : player.LeftFestivals.Find(festival => festival.EventID == round.Id);
        if (next is null)
            return;
        player.LeftFestivals.Remove(next);
        player.LeftFestivals = player.LeftFestivals.With(left);
        events.ZorereRadu2021 = next;
    }

    static Profile StartRace(RequestContext context)
    {
        var festival = context.Profile.Events.ZorereRadu2021;
        if (!context.IsReached(festival.StartTime) || context.Now >= festival.FinishTime || !Career.HasWonStory(context, FestivalStory))
            throw Refusal.OutOfStep("the festival is closed");
        RaceResolvers.Start(context, RaceKind.Festival, RaceId, context.Rows.Globals.ZorereRadu2021Fuel);
        return context.Profile;
    }

    static RaceEnd FinishRace(RequestContext context, RaceReport report) =>
        RaceResolvers.Finish(context, RaceKind.Festival, RaceId, report, canBe: _ => true, pay: _ =>
        {
            var festival = context.Profile.Events.ZorereRadu2021;
            var prize = new ChestContains();
            if (report.Win)
            {
                festival.RacesWon++;
                var needed = 0;
                if (context.Rows.ZorereRadu2021Rewards.Find(row => (needed += row.RacesToWin) == festival.RacesWon) is { } reached)
                    prize = Wallet.Give(context, Wallet.Copy(Presents.OfFestival(
                        context.Rows, reached.Reward, Career.HighestTier(context), [.. context.Trucks.Select(static truck => truck.ConfigKey)])));
            }
            return RaceResolvers.Pay(context, Career.HighestTier(context), report, context.Rows.Globals.RewardSilver, prize: prize, fillsSafe: false);
        });
}
