/*
 * Runs the wheel event stored in a profile: its rounds, its spins and its prizes. Renew moves the
 * profile from one round to the next, with Open supplying the new wheel and Close settling the old
 * one. The registered operations first call Wheel, which refuses outside the round, then change
 * chips, spins or stages on that same object. Prizes are drawn and booked through Wallet, and the
 * reply is built from the wheel as it stands afterwards.
 */
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>The lucky wheel: spins for chips, and sure prizes after so many spins.</summary>
static class WheelResolvers
{
    const string StageLetter = "Wheel";
    /// <summary>
    /// Grace after CooldownTime: with a cooldown at 1000, a video still pays at 1119 and no longer
    /// at 1120.
    /// </summary>
    const int LongestVideoSeconds = 120;

    public static void Register(OperationTable table)
    {
        table["profile_halloween_2021_roll"] = (context, args) => Roll(context, args.Number("RollAmount"));
        table["profile_halloween_2021_get_guaranteed_reward"] = (context, args) => RewardStage(context, args.Number("SpinNum"));
        table["profile_halloween_2021_buy_chips"] = (context, args) => BuyChips(context, args.Number("Amount"));
        table["profile_halloween_2021_chips_for_ad"] = (context, _) => GiveChipsForVideo(context);
    }

    /// <summary>Chips outlast their round.</summary>
    public static void Renew(RequestContext context)
    {
        var events = context.Profile.Events;
        var (old, calendar) = (events.Halloween2021Event, context.Settings.Calendar);
        // Keeps the wait for a video to one day at most, even if AdNext was set while the clock
        // was further ahead.
        old.AdNext = Math.Min(old.AdNext, context.Now + RequestContext.DaySeconds);
        var isOver = context.Now >= old.FinishTime || !calendar.Has(SeasonalEvent.Wheel);
        // Null means that there is nothing to switch to: no round, the round already held, or one
        // that can be neither begun nor resumed. Open runs before Close because it may take a
        // wheel out of LeftWheels, to which Close then adds the old one.
        var next = calendar.RoundAt(SeasonalEvent.Wheel, context.Reached) is { } round && round.Start != old.StartTime ? Open(context, round) : null;
        // Close sets FinishTime to 0, so a settled wheel is not settled again on the next call.
        if (old.FinishTime > 0 && (isOver || next is not null))
            Close(context, old);
        if (next is null)
            return;
        // Added, not assigned: 7 chips left over and 10 for the first spin make 17. A resumed
        // wheel was stored without chips, so none count twice.
        next.Chips += old.Chips;
        events.Halloween2021Event = next;
    }

    /// <summary>A new round brings the chips of its first spin. One that the player has left, as the clock was ahead, goes on.</summary>
    static RouletteEvent? Open(RequestContext context, EventRound round)
    {
        var player = context.Player;
        if (!context.Begins(round))
        {
            // Resuming takes the wheel out of the list, as it is about to live in the profile
            // again. Without a match the list keeps its entries and null is returned.
            var left = player.LeftWheels.Find(wheel => wheel.StartTime == round.Start);
            player.LeftWheels = player.LeftWheels.FindAll(wheel => wheel != left);
            return left;
        }
        // Prizes and stages come from a new profile's wheel; only chips and times are set here.
        var wheel = context.Economy.NewProfile().Events.Halloween2021Event;
        wheel.Chips = SpinPrice(context);
        (wheel.StartTime, wheel.FinishTime) = (round.Start, round.Finish);
        // The last day starts one day before the finish, or at the start if the round is shorter
        // than a day.
        wheel.CooldownTime = Math.Max(round.Start, round.Finish - RequestContext.DaySeconds);
        return wheel;
    }

    /// <summary>It runs, and its last day has not begun.</summary>
    public static bool IsFullyOpen(RequestContext context) =>
        context.Profile.Events.Halloween2021Event is var wheel && context.IsReached(wheel.StartTime) && context.Now <= wheel.CooldownTime;

    /// <summary>What was earned and not taken comes by letter.</summary>
    static void Close(RequestContext context, RouletteEvent wheel)
    {
        // Stages already taken are gone from the list. With stages at 10, 25 and 50 and 30 spins
        // made, 10 and 25 go out by letter and 50 stays with the stored wheel.
        var earned = wheel.GuaranteedPrizes.FindAll(stage => stage.Spin <= wheel.SpinsMade);
        foreach (var stage in earned)
        {
            // Reading a profile keeps nothing, and the letter is written again: it must be the same one.
            var letter = MailResolvers.Write(context, context.Economy.Letters[StageLetter]);
            // The id depends only on round and stage, and it seeds the draw below, so it must be
            // set first and while StartTime still holds the round's start.
            letter.MBMUID = $"wheel-{wheel.StartTime}-{stage.Spin}";
            letter.Contains = Wallet.Draw(context, RequestContext.Chance($"{context.Profile.ID}/{letter.MBMUID}"), stage.Reward);
            context.Profile.MailBox.Add(letter);
        }
        // The copy lets the round go on later. Mailed stages are left out so that they cannot be
        // claimed again, and chips because Renew carries them over.
        context.Player.LeftWheels = context.Player.LeftWheels.With(new RouletteEvent
        {
            GuaranteedPrizes = [.. wheel.GuaranteedPrizes.Except(earned)],
            Prizes = wheel.Prizes,
            SpinsMade = wheel.SpinsMade,
            StartTime = wheel.StartTime,
            FinishTime = wheel.FinishTime,
            CooldownTime = wheel.CooldownTime,
            AdNext = wheel.AdNext,
        });
        // Only after the letters and the copy have read these values; zero times make Wheel refuse
        // until a round is opened.
        wheel.GuaranteedPrizes = [];
        wheel.StartTime = wheel.CooldownTime = wheel.FinishTime = 0;
    }

    /// <summary>
    /// Also the size of a video's gift and of a new round's opening chips; 0 if no single spin is
    /// priced.
    /// </summary>
    static int SpinPrice(RequestContext context) => context.Rows.Halloween2021RollPrices.Find(row => row.Amount == 1)?.Chips ?? 0;

    /// <summary>
    /// Spins, purchases and claims work through the last day as well, unlike IsFullyOpen, which
    /// ends at CooldownTime.
    /// </summary>
    static RouletteEvent Wheel(RequestContext context) =>
        context.Profile.Events.Halloween2021Event is var wheel && context.IsReached(wheel.StartTime) && context.Now < wheel.FinishTime
            ? wheel
            : throw Refusal.OutOfStep("the wheel is closed");

    static Roll Roll(RequestContext context, int amount)
    {
        var wheel = Wheel(context);
        // Only amounts with a row of their own can be spun, so the request cannot choose an
        // arbitrary count.
        var price = context.Rows.Halloween2021RollPrices.Find(row => row.Amount == amount)?.Chips
            ?? throw Refusal.OutOfStep("there is no price for so many spins");
        if (wheel.Chips < price)
            throw Refusal.OutOfStep("too few chips");
        wheel.Chips -= price;
        wheel.SpinsMade += amount;

        var chance = context.Draw();
        // Each slot is equally likely and may repeat. The array fixes the slots before the prizes
        // draw from the same chance, so the slots reported are the ones paid.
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
        // Removed before it is paid, so a repeated request finds no stage and is refused.
        wheel.GuaranteedPrizes.Remove(stage);
        return Answer(context, Wallet.Give(context, Wallet.Draw(context, context.Draw(), stage.Reward)), []);
    }

    static Roll BuyChips(RequestContext context, int amount)
    {
        var wheel = Wheel(context);
        var pack = context.Rows.Halloween2021ChipsPrices.Find(row => row.Chips == amount) ?? throw Refusal.OutOfStep("so many chips are not sold");
        // Throws when gold is short, before any chips are added.
        Wallet.ChargeGold(context, pack.Gold);
        wheel.Chips += amount;
        // These contents only tell the client what was bought; passing them to Wallet.Give would
        // add the chips a second time.
        return Answer(context, new ChestContains { Halloween2021Chips = amount }, []);
    }

    static RollState GiveChipsForVideo(RequestContext context)
    {
        var wheel = Wheel(context);
        // Whoever has begun a video just before the last day gets its chips. The next one would be due after the end.
        if (!context.IsReached(wheel.AdNext) || context.Now >= wheel.CooldownTime + LongestVideoSeconds)
            throw Refusal.OutOfStep("the next video is not due yet");
        wheel.Chips += SpinPrice(context);
        wheel.AdNext = context.Now + RequestContext.DaySeconds;
        return StateOf(wheel, []);
    }

    /// <summary>
    /// Call it after all changes, since it reads the wheel's chips and stages at that moment.
    /// </summary>
    static Roll Answer(RequestContext context, ChestContains won, int[] slots) =>
        new(context.Profile, won, StateOf(context.Profile.Events.Halloween2021Event, slots));

    static RollState StateOf(RouletteEvent wheel, int[] slots) => new(slots, wheel.Prizes, wheel.GuaranteedPrizes, wheel.AdNext, wheel.Chips);

    /// <summary>
    /// Sums just the four fields that Wallet.Draw fills; a prize with fuel, experience or chips
    /// would need them added here too.
    /// </summary>
    static void Add(ChestContains sum, ChestContains more)
    {
        sum.Gold += more.Gold;
        sum.Silver += more.Silver;
        sum.Items.AddRange(more.Items);
        sum.Trucks.AddRange(more.Trucks);
    }
}
