/*
 * Runs a wheel of prizes that is paid with chips, and festival races that pay a prize at certain
 * numbers of wins. Renew sets the dates of a round and puts fresh event data into the profile; the
 * operations then work on that data. Wheel operations fetch the open wheel first, check the
 * request, change its chips, spins or stages, and answer with its state after the change. Races go
 * through RaceResolvers, which gets the payment as a callback.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>
/// The seasonal events, a wheel of prizes and a festival of races. They sleep for players; for developers one round
/// follows the other.
/// </summary>
static class EventResolvers
{
    const int RoundDays = 7;
    const string FestivalStory = "Tier1_2";

    public static void Register(OperationTable table)
    {
        table["profile_halloween_2021_roll"] = (context, args) => Roll(context, args.Number("RollAmount"));
        table["profile_halloween_2021_get_guaranteed_reward"] = (context, args) => RewardStage(context, args.Number("SpinNum"));
        table["profile_halloween_2021_buy_chips"] = (context, args) => BuyChips(context, args.Number("Amount"));
        table["profile_halloween_2021_chips_for_ad"] = (context, _) => GiveChipsForVideo(context);
        table["profile_zorere_radu_2021_race_start"] = (context, _) => StartRace(context);
        table["profile_zorere_radu_2021_race_finish"] = (context, args) => FinishRace(
            context, new RaceReport(args.Flag("Win"), args.Flag("PerfectStart"), args.Number("PerfectShifts"), args.Number("GoodShifts"), TimeMs: 1));
    }

    /// <summary>Each round begins with nothing won and nothing spent.</summary>
    public static void Renew(RequestContext context)
    {
        if (!context.Services.Options.DeveloperMode)
            return;
        // Rounds are cut from the day number: on day 20003 the round is 20003 / 7 = 2857, which
        // starts on day 19999 and finishes as day 20006 begins.
        var round = context.Today / RoundDays;
        var start = round * RoundDays * RequestContext.DaySeconds;
        // Both events get the same start, so the wheel's alone tells whether this round is already
        // set up.
        if (context.Profile.Events.Halloween2021Event.StartTime == start)
            return;
        var events = context.Economy.NewProfile().Events;
        events.Halloween2021Event.StartTime = events.ZorereRadu2021.StartTime = start;
        events.Halloween2021Event.FinishTime = events.ZorereRadu2021.FinishTime = start + RoundDays * RequestContext.DaySeconds;
        // The last day of the round is a cooldown, in which videos bring no more chips.
        events.Halloween2021Event.CooldownTime = events.Halloween2021Event.FinishTime - RequestContext.DaySeconds;
        events.ZorereRadu2021.EventID = $"festival-{round}";
        context.Profile.Events = events;
    }

    /// <summary>
    /// A start time of zero means that no round was set up; the wheel operations come through here
    /// before they change anything.
    /// </summary>
    static RouletteEvent Wheel(RequestContext context) => context.Profile.Events.Halloween2021Event is { StartTime: > 0 } wheel
        ? wheel
        : throw Refusal.OutOfStep("the wheel is closed");

    static Roll Roll(RequestContext context, int amount)
    {
        var wheel = Wheel(context);
        // Only the amounts that have a price row can be spun, and both refusals come before chips
        // are taken.
        var price = context.Rows.Halloween2021RollPrices.Find(row => row.Amount == amount)?.Chips ?? throw Refusal.OutOfStep("there is no price for so many spins");
        if (wheel.Chips < price)
            throw Refusal.OutOfStep("too few chips");
        wheel.Chips -= price;
        wheel.SpinsMade += amount;

        var chance = context.Draw();
        // ToArray fixes the slots. Left lazy, they would be drawn anew on each pass, and the
        // client would be shown other slots than those that were paid.
        var slots = Enumerable.Range(0, amount).Select(_ => chance.Next(wheel.Prizes.Count)).ToArray();
        var won = new ChestContains();
        foreach (var slot in slots)
            Add(won, Wallet.Draw(context, chance, wheel.Prizes[slot]));
        return Answer(context, Wallet.Give(context, won), slots);
    }

    static Roll RewardStage(RequestContext context, int spins)
    {
        var wheel = Wheel(context);
        var stage = wheel.GuaranteedPrizes.Find(stage => stage.Spin == spins);
        if (stage is null || wheel.SpinsMade < spins)
            throw Refusal.OutOfStep("this prize cannot be taken");
        // Removing the stage keeps it from being taken twice, and it is already missing from the
        // state that is sent back. The spins themselves are not used up.
        wheel.GuaranteedPrizes.Remove(stage);
        return Answer(context, Wallet.Give(context, Wallet.Draw(context, context.Draw(), stage.Reward)), []);
    }

    static Roll BuyChips(RequestContext context, int amount)
    {
        var wheel = Wheel(context);
        // The price is looked up before ChargeGold is called, so an amount that is not sold costs
        // nothing.
        Wallet.ChargeGold(context, context.Rows.Halloween2021ChipsPrices.Find(row => row.Chips == amount)?.Gold ?? throw Refusal.OutOfStep("so many chips are not sold"));
        wheel.Chips += amount;
        // The chips were added to the wheel directly; the contents here only report them and do
        // not pass through the wallet.
        return Answer(context, new ChestContains { Halloween2021Chips = amount }, []);
    }

    static RollState GiveChipsForVideo(RequestContext context)
    {
        var wheel = Wheel(context);
        if (!context.IsReached(wheel.AdNext) || context.Now >= wheel.CooldownTime)
            throw Refusal.OutOfStep("the next video is not due yet");
        // One video brings as many chips as the first row of the roll prices costs.
        wheel.Chips += context.Rows.Halloween2021RollPrices[0].Chips;
        // The next video is a day away but no later than the cooldown: if that starts in ten
        // hours, AdNext is its start, and from then on the check above refuses.
        wheel.AdNext = Math.Min(context.Now + RequestContext.DaySeconds, wheel.CooldownTime);
        return StateOf(wheel, []);
    }

    static Roll Answer(RequestContext context, ChestContains won, int[] slots) => new(context.Profile, won, StateOf(context.Profile.Events.Halloween2021Event, slots));

    static RollState StateOf(RouletteEvent wheel, int[] slots) => new(slots, wheel.Prizes, wheel.GuaranteedPrizes, wheel.AdNext, wheel.Chips);

    /// <summary>
    /// Sums up all spins so that the wallet is called once. These four kinds are carried over; a
    /// wheel prize of another kind needs its own line here.
    /// </summary>
    static void Add(ChestContains sum, ChestContains more)
    {
        sum.Gold += more.Gold;
        sum.Silver += more.Silver;
        sum.Items.AddRange(more.Items);
        sum.Trucks.AddRange(more.Trucks);
    }

    static Profile StartRace(RequestContext context)
    {
        var festival = context.Profile.Events.ZorereRadu2021;
        if (festival.StartTime == 0 || !Career.HasWonStory(context, FestivalStory))
            throw Refusal.OutOfStep("the festival is closed");
        RaceResolvers.Start(context, RaceKind.Festival, festival.EventID, context.Rows.Globals.ZorereRadu2021Fuel);
        return context.Profile;
    }

    static RaceEnd FinishRace(RequestContext context, RaceReport report)
    {
        var festival = context.Profile.Events.ZorereRadu2021;
        return RaceResolvers.Finish(context, RaceKind.Festival, festival.EventID, report, canBe: _ => true, pay: _ =>
        {
            var prize = new ChestContains();
            if (report.Win)
            {
                festival.RacesWon++;
                var needed = 0;
                // RacesToWin counts from the row before, so Find adds up as it goes and the order
                // of rows matters: 3, 5 and 7 are reached at 3, 8 and 15 wins. The equality pays
                // each of them at exactly that win.
                if (context.Rows.ZorereRadu2021Rewards.Find(row => (needed += row.RacesToWin) == festival.RacesWon) is { } reached)
                    prize = Wallet.Give(context, Wallet.Copy(reached.Reward));
            }
            return RaceResolvers.Pay(context, Career.HighestTier(context), report, context.Rows.Globals.RewardSilver, prize: prize);
        });
    }
}
