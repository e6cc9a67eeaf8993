/*
 * Serves the two seasonal events for one player: spins, guaranteed prizes and chips of the wheel,
 * and the start and finish of festival races. Open ties the operation names to their handlers.
 * Renew puts a fresh round into the profile's Events in developer mode. Both events count as
 * closed while their StartTime is 0, so a profile without a round needs Renew before the handlers
 * accept anything. The wheel handlers change the event kept in the profile and answer with its new
 * state, while the festival leaves the running of races to RaceDesk.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>
/// The seasonal events, a wheel of prizes and a festival of races. They sleep for players; for developers one round
/// follows the other.
/// </summary>
static class EventDesk
{
    const int RoundDays = 7;
    const string FestivalStory = "Tier1_2";

    public static void Open(OperationTable table)
    {
        table["profile_halloween_2021_roll"] = (visit, ask) => Roll(visit, ask.Number("RollAmount"));
        table["profile_halloween_2021_get_guaranteed_reward"] = (visit, ask) => RewardStage(visit, ask.Number("SpinNum"));
        table["profile_halloween_2021_buy_chips"] = (visit, ask) => BuyChips(visit, ask.Number("Amount"));
        table["profile_halloween_2021_chips_for_ad"] = (visit, _) => GiveChipsForVideo(visit);
        table["profile_zorere_radu_2021_race_start"] = (visit, _) => StartRace(visit);
        // No race time is read from the request, so the report carries a fixed 1.
        table["profile_zorere_radu_2021_race_finish"] = (visit, ask) => FinishRace(
            visit, new RaceReport(ask.Flag("Win"), ask.Flag("PerfectStart"), ask.Number("PerfectShifts"), ask.Number("GoodShifts"), TimeMs: 1));
    }

    /// <summary>Each round begins with nothing won and nothing spent.</summary>
    public static void Renew(Visit visit)
    {
        if (!visit.Parts.Options.DeveloperMode)
            return;
        var round = visit.Today / RoundDays;
        // The start is rounded down to a whole round. With Today at 17, the round is 2, it starts
        // on day 14, cools down from day 20 and finishes on day 21.
        var start = round * RoundDays * Visit.DaySeconds;
        // An equal start means that this round is already in the profile. Going on would wipe the
        // chips, spins and wins gathered in it.
        if (visit.Profile.Events.Halloween2021Event.StartTime == start)
            return;
        var events = visit.Economy.NewProfile().Events;
        events.Halloween2021Event.StartTime = events.ZorereRadu2021.StartTime = start;
        events.Halloween2021Event.FinishTime = events.ZorereRadu2021.FinishTime = start + RoundDays * Visit.DaySeconds;
        events.Halloween2021Event.CooldownTime = events.Halloween2021Event.FinishTime - Visit.DaySeconds;
        // The round number makes the ID differ from round to round; StartRace and FinishRace both
        // hand it to RaceDesk.
        events.ZorereRadu2021.EventID = $"festival-{round}";
        visit.Profile.Events = events;
    }

    static RouletteEvent Wheel(Visit visit) => visit.Profile.Events.Halloween2021Event is { StartTime: > 0 } wheel
        ? wheel
        : throw Refusal.OutOfStep("the wheel is closed");

    /// <summary>
    /// Only an amount with its own price row can be rolled. Both refusals come before the chips are
    /// taken, so a refused roll changes nothing.
    /// </summary>
    static Roll Roll(Visit visit, int amount)
    {
        var wheel = Wheel(visit);
        var price = visit.Rows.Halloween2021RollPrices.Find(row => row.Amount == amount)?.Chips ?? throw Refusal.OutOfStep("there is no price for so many spins");
        if (wheel.Chips < price)
            throw Refusal.OutOfStep("too few chips");
        wheel.Chips -= price;
        wheel.SpinsMade += amount;

        var chance = visit.Draw();
        // ToArray fixes the draws. The slots are read twice, for the prizes and for the answer,
        // and a lazy sequence would draw new ones each time.
        var slots = Enumerable.Range(0, amount).Select(_ => chance.Next(wheel.Prizes.Count)).ToArray();
        var won = new ChestContains();
        foreach (var slot in slots)
            Add(won, Purse.Draw(visit, chance, wheel.Prizes[slot]));
        return Answer(visit, Purse.Give(visit, won), slots);
    }

    static Roll RewardStage(Visit visit, int spins)
    {
        var wheel = Wheel(visit);
        var stage = wheel.GuaranteedPrizes.Find(stage => stage.Spin == spins);
        // A stage opens once the spins of this round reach its number: with 30 spins made, the
        // stage for 30 can be taken and the one for 31 cannot. It stays open until it is taken.
        if (stage is null || wheel.SpinsMade < spins)
            throw Refusal.OutOfStep("this prize cannot be taken");
        // Taking the stage off the list is what keeps it from being paid twice, since SpinsMade
        // does not go down.
        wheel.GuaranteedPrizes.Remove(stage);
        return Answer(visit, Purse.Give(visit, Purse.Draw(visit, visit.Draw(), stage.Reward)), []);
    }

    static Roll BuyChips(Visit visit, int amount)
    {
        var wheel = Wheel(visit);
        Purse.ChargeGold(visit, visit.Rows.Halloween2021ChipsPrices.Find(row => row.Chips == amount)?.Gold ?? throw Refusal.OutOfStep("so many chips are not sold"));
        wheel.Chips += amount;
        // The chips are on the wheel already; this ChestContains only tells the client what was
        // bought and does not pass through Purse.Give.
        return Answer(visit, new ChestContains { Halloween2021Chips = amount }, []);
    }

    static RollState GiveChipsForVideo(Visit visit)
    {
        var wheel = Wheel(visit);
        if (!visit.IsReached(wheel.AdNext) || visit.Now >= wheel.CooldownTime)
            throw Refusal.OutOfStep("the next video is not due yet");
        // One video is worth the price in the first row of the roll prices.
        wheel.Chips += visit.Rows.Halloween2021RollPrices[0].Chips;
        // The next video is due a day later, but no later than the cooldown, from which on videos
        // are refused.
        wheel.AdNext = Math.Min(visit.Now + Visit.DaySeconds, wheel.CooldownTime);
        return StateOf(wheel, []);
    }

    static Roll Answer(Visit visit, ChestContains won, int[] slots) => new(visit.Profile, won, StateOf(visit.Profile.Events.Halloween2021Event, slots));

    static RollState StateOf(RouletteEvent wheel, int[] slots) => new(slots, wheel.Prizes, wheel.GuaranteedPrizes, wheel.AdNext, wheel.Chips);

    static void Add(ChestContains sum, ChestContains more)
    {
        sum.Gold += more.Gold;
        sum.Silver += more.Silver;
        sum.Items.AddRange(more.Items);
        sum.Trucks.AddRange(more.Trucks);
    }

    static Profile StartRace(Visit visit)
    {
        var festival = visit.Profile.Events.ZorereRadu2021;
        if (festival.StartTime == 0 || !Career.HasWonStory(visit, FestivalStory))
            throw Refusal.OutOfStep("the festival is closed");
        RaceDesk.Start(visit, RaceKind.Festival, festival.EventID, visit.Rows.Globals.ZorereRadu2021Fuel);
        return visit.Profile;
    }

    static RaceEnd FinishRace(Visit visit, RaceReport report)
    {
        var festival = visit.Profile.Events.ZorereRadu2021;
        return RaceDesk.Finish(visit, RaceKind.Festival, festival.EventID, report, canBe: _ => true, pay: _ =>
        {
            var prize = new ChestContains();
            if (report.Win)
            {
                festival.RacesWon++;
                var needed = 0;
                // RacesToWin counts from the previous reward, so the running sum gives the total
                // needed. Rows of 1, 2 and 3 pay at the 1st, 3rd and 6th win. This depends on the
                // order of the rows and on Find visiting them one by one.
                if (visit.Rows.ZorereRadu2021Rewards.Find(row => (needed += row.RacesToWin) == festival.RacesWon) is { } reached)
                    prize = Purse.Give(visit, Purse.Copy(reached.Reward));
            }
            // A lost race comes here too, with an empty prize and RacesWon unchanged.
            return RaceDesk.Pay(visit, Career.HighestTier(visit), report, visit.Rows.Globals.RewardSilver, prize: prize);
        });
    }
}
