/*
 * Simulates one player's career against a CareerServer on a clock that this code moves itself.
 * Play repeats PlayDay, which claims rewards, shops, then races or waits until the day's share is
 * done. Changes to the profile go through server.Execute, whose null answer is treated as a
 * refusal, and decisions read the profile afterwards. Races and waits push server.Now forward. The
 * run ends after the given days, with the last story won, or with a reason in DeadEnd; the public
 * counters are its result.
 */
using System.Collections.Concurrent;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.Profiles;
using Velmora.Helpers;

namespace Drayline.Bench.Career;

/// <summary>A kind of player.</summary>
/// <param name="SpendsGold">Beyond what the first lessons ask.</param>
/// <param name="Saves">Keeps money for the next truck when the present one is strong enough.</param>
/// <param name="Shops">Takes every full safe, and the bonus of a video after every third win.</param>
sealed record Habits(string Name, Hands Hands, bool SpendsGold = true, bool Saves = true, Difficulty Dares = Difficulty.Challenging, bool Shops = false);

/// <summary>
/// Plays the career as a person would: looks at the difficulty before a race, tunes after defeats, comes back the next day.
/// </summary>
sealed class CareerPlayer(CareerServer server, Habits habits, int seed)
{
    public const int RacesADay = 10;

    /// <summary>Lost in a row: nobody plays on after that.</summary>
    const int MostLosses = 40;

    /// <summary>With the way to the next race.</summary>
    const double SecondsOfRace = 150;

    const double SecondsOfDay = 86400;
    /// <summary>
    /// Serves both as the length of an evening for PlaysHours and as the ceiling for MinutesAtWill.
    /// </summary>
    const double MinutesOfEvening = 60;
    const int WinsForAVideo = 3;
    /// <summary>
    /// In seconds, for narrow wins and narrow defeats alike.
    /// </summary>
    const float CloseFinish = 0.5f;

    static readonly Config.Config config = Documents.Config;
    static readonly AdditionalConfig rows = Documents.Economy;
    /// <summary>
    /// Shared by all players, so a rival's time is worked out once per race and strength. That is
    /// possible because DriveAsRival takes no random source; the concurrent dictionary allows
    /// players on several threads.
    /// </summary>
    static readonly ConcurrentDictionary<(string? Race, bool IsWeak), float> rivals = new();

    /// <summary>
    /// One sequence feeds the choices and the driving. An added or dropped draw shifts whatever
    /// follows, so results for the same seed change.
    /// </summary>
    readonly Random luck = new(seed);
    /// <summary>
    /// Losses by race since its last win. Cleared each morning and whenever an upgrade arrives, so
    /// old defeats don't block a rested player or a stronger truck.
    /// </summary>
    readonly Dictionary<string, int> defeats = [];
    /// <summary>
    /// Pairs of race and performance index already counted in Shown. A tuned truck has another
    /// index, so the race is judged anew.
    /// </summary>
    readonly HashSet<(string? Race, int Index)> lookedAt = [];
    /// <summary>
    /// All in seconds of the server's clock: the start of the first day, the start of today's play,
    /// and the last event that ended a lull.
    /// </summary>
    double evening, begun, lastNews;
    int lossesInARow, repeatsInARow, winsSinceVideo;

    /// <summary>By tier: the race and the day on which it opened, and what the player had then.</summary>
    public Dictionary<CarTierEnum, (int Race, int Day, int Cash, int Gold, int Trucks)> Opened { get; } = [];

    public int Races { get; private set; }

    public int Days { get; private set; }

    public int Wins { get; private set; }

    /// <summary>
    /// Races decided by less than CloseFinish, won or lost.
    /// </summary>
    public int Close { get; private set; }

    /// <summary>Series races, the only ones that are driven again after a win.</summary>
    public int Repeats { get; private set; }

    /// <summary>The most series races in a row.</summary>
    public int LongestGrind { get; private set; }

    /// <summary>
    /// Counted at the purchase, not at the delivery.
    /// </summary>
    public int Levels { get; private set; }

    /// <summary>Seconds, for fuel or a truck.</summary>
    public double Waited { get; private set; }

    /// <summary>Plays an hour without a break each evening, however many races that are.</summary>
    public bool PlaysHours { get; init; }

    /// <summary>Of each evening: how long the player could go on before the first wait, at most an hour.</summary>
    public List<double> MinutesAtWill { get; } = [];

    /// <summary>Of each evening: the most minutes without a new truck or level, and without a race that was never won before.</summary>
    public List<double> LongestLulls { get; } = [];

    /// <summary>
    /// Set when a story win in the fifth tier leaves no next story race.
    /// </summary>
    public bool HasWonAll { get; private set; }

    /// <summary>The first lessons sell nitrous to somebody who has just lost.</summary>
    public bool HasLostFirstMeeting { get; private set; }

    /// <summary>
    /// Why the career can't go on: a refused race start, too many losses in a row, or no open race.
    /// Anything but null stops both loops.
    /// </summary>
    public string? DeadEnd { get; private set; }

    /// <summary>By the difficulty that the game shows: how the races that the player looked at would have ended, also the shunned ones.</summary>
    public Dictionary<Difficulty, (int Races, int Wins)> Shown { get; } = [];

    /// <summary>Hears of each day.</summary>
    public Action<string>? Diary { get; init; }

    Profile Profile => server.Profile;

    /// <summary>
    /// Includes waiting, since Wait moves the same clock. For PlaysHours a long wait therefore uses
    /// up the evening.
    /// </summary>
    double MinutesPlayed => (server.Now - begun) / 60;

    /// <summary>
    /// The highest tier opened so far. Max throws on an empty dictionary, which is why Play enters
    /// the first tier before anything else.
    /// </summary>
    CarTierEnum Tier => Opened.Keys.Max();

    /// <summary>
    /// Stops at the first of three: the days are used up, everything is won, or a dead end is met.
    /// </summary>
    public CareerPlayer Play(int days)
    {
        server.Begin(seed);
        evening = server.Now;
        Opened[CarTierEnum.TIER_1] = default;
        while (Days < days && !HasWonAll && DeadEnd is null)
        {
            Days++;
            PlayDay();
        }
        return this;
    }

    void PlayDay()
    {
        // Day 3 starts 172800 seconds after the first evening, or later when a wait already ran
        // past that. The clock is not turned back.
        server.Now = Math.Max(server.Now, evening + (Days - 1) * SecondsOfDay);
        begun = lastNews = server.Now;
        // TellNews writes to the last entry, so today's must exist before the first event.
        LongestLulls.Add(0);
        server.Execute("profile_login", ("Device", ""), ("Version", "7.8"));
        // Taken before the lessons, so their races count towards the ten: after four of them six
        // are left.
        var (first, log) = (Races, new List<string>());
        // Sleep brings new courage.
        defeats.Clear();
        if (Days == 1)
            TakeLessons(log);
        while ((PlaysHours ? MinutesPlayed < MinutesOfEvening : Races - first < RacesADay) && !HasWonAll && DeadEnd is null)
        {
            Claim();
            Shop();
            // The daily race comes first, then the career. Waiting for a delivery is the last
            // resort, when neither could be driven.
            if (!DriveDaily(log) && !DriveNext(log))
                WaitForTruck();
        }
        // The last race may have completed a quest or earned a rank, and the loop doesn't claim
        // again after it.
        Claim();
        // Closes the final lull, which would otherwise be lost when the day ends without an event.
        TellNews();
        // No entry yet means that nothing made the player wait today, which counts as the full
        // hour.
        if (MinutesAtWill.Count < Days)
            MinutesAtWill.Add(MinutesOfEvening);
        if (Diary is null)
            return;
        // A truck of the newest tier may be missing or still on its way; then the strongest of all
        // is shown.
        var best = Best(Tier) ?? Profile.Trucks.MaxBy(Index)!;
        Diary($"day {Days,3}  race {Races,4}  {Tier}  {Profile.Silver,7} cash {Profile.Gold,4} gold  {best.ConfigKey} "
            + $"{string.Concat(CarUpgrades.ValidUpgrades.Select(component => best.Upgrades.GetValueOrDefault(component)))} index {Index(best)}  {string.Join(' ', log)}");
    }

    /// <summary>
    /// Keeps the longest gap of the day. Events at minutes 5 and 25 and the end at minute 60 leave
    /// gaps of 5, 20 and 35, so 35 stays.
    /// </summary>
    void TellNews()
    {
        LongestLulls[^1] = Math.Max(LongestLulls[^1], (server.Now - lastNews) / 60);
        lastNews = server.Now;
    }

    /// <summary>
    /// A fixed script in place of free choice, with two races against a weak rival. The truck
    /// bought here is the one driven throughout.
    /// </summary>
    void TakeLessons(List<string> log)
    {
        // At least one such truck must be affordable, because the next line picks one by index.
        var offered = rows.ShopTrucks.FindAll(row => row.IsForNewUser && row.Gold <= Profile.Gold);
        server.Execute("profile_truck_buy", ("ShopId", offered[luck.Next(offered.Count)].ShopId), ("Gold", true));
        var truck = Profile.Trucks[0];
        Drive("series", rows.Series[0], truck, log, isWeak: true);
        Drive("story", rows.Story[0], truck, log);
        // A win sets the count back to 0, so above 0 means that the story race just driven was
        // lost. It has to be read before the next race.
        HasLostFirstMeeting = lossesInARow > 0;
        // Paid in gold whatever SpendsGold says, as the lesson asks for it.
        BuyLevel(truck, CarComponentTypeEnum.NITROUS, forGold: true);
        // After a defeat this is the same race again, after a win the following one.
        if (NextOf("story") is { } again)
            Drive("story", again, truck, log, isWeak: true);
        Drive("ladder", NextOf("ladder")!, truck, log);
        server.Execute("profile_tutorial_step", ("Step", 11));
    }

    // ---- what waits for the player

    void Claim()
    {
        if (Profile.DailyReward.Available)
            server.Execute("profile_daily_reward");
        if (Profile.FreeChestNext <= server.Now)
            server.Execute("profile_open_free_chest");
        // Ranks are claimed singly and in order: with 3 rewarded and experience for rank 5, first
        // 4, then 5.
        while (Profile.RankRewarded < rows.Rank.GetRankData(Profile.Exp).Rank)
            server.Execute("profile_rank_reward", ("Rank", Profile.RankRewarded + 1));
        // Loops over a copy, since the commands inside may change the list.
        foreach (var quest in Profile.DailyQuests.ToArray())
        {
            // Reports the whole goal at once, as soon as the last digit of the race count is 5 or
            // more: after race 15, but not after race 20.
            if (quest is { Type: DailyQuestType.PlayTime, Completed: false } && Races % RacesADay > 4)
                server.Execute("profile_daily_quests_playtime", ("SecondsAdd", (long)quest.Goal));
            if (quest is { Completed: true, Rewarded: false })
                server.Execute("profile_daily_quest_complete", ("Quest", quest.Type.ToString()));
        }
        foreach (var truck in Profile.Trucks.ToArray())
        {
            if (IsFreeNow(truck.Timers.TruckDelivery))
                server.Execute("profile_truck_deliver", ("TUID", truck.TUID), ("GoldToSpend", 0));
            foreach (var component in CarUpgrades.ValidUpgrades)
            {
                if (!IsFreeNow(truck.Timers[component]))
                    continue;
                server.Execute("profile_truck_upgrade_deliver", ("TUID", truck.TUID), ("Component", component.ToString()),
                    ("NewLevel", truck.Upgrades.GetValueOrDefault(component) + 1), ("GoldToSpend", 0));
                // The truck is stronger now, so races it kept losing deserve another try.
                defeats.Clear();
            }
        }
    }

    /// <summary>
    /// An arrival of 0 means that nothing is under way. Otherwise the test is whether skipping the
    /// rest costs nothing, which can be true before the arrival itself.
    /// </summary>
    bool IsFreeNow(int arrival) =>
        arrival != 0 && Prices.SkipDelivery(rows.Globals, TimeSpan.FromSeconds(arrival - server.Now)) == 0;

    // ---- money

    void Shop()
    {
        // The seventh day brings the same truck every week.
        if (Profile.Trucks.GroupBy(truck => truck.ConfigKey).FirstOrDefault(twins => twins.Count() > 1) is { } same)
            server.Execute("profile_truck_sell", ("TUID", same.Last().TUID));
        // Trucks still in delivery count here, unlike in Best, so a second one isn't bought while
        // the first is on its way.
        var truck = Profile.Trucks.Where(truck => TierOf(truck) == Tier).MaxBy(Index);
        // A saver without a truck of this tier keeps the money for it. Others go on and tune an
        // older truck.
        if (truck is null && !BuyTruck() && habits.Saves)
            return;
        // Looked up again because BuyTruck may just have added one.
        truck = Profile.Trucks.Where(truck => TierOf(truck) == Tier).MaxBy(Index) ?? Profile.Trucks.MaxBy(Index)!;
        FitParts(truck);
        while (true)
        {
            // A saver stops tuning once the next story race looks good enough, or when there is
            // none left in this tier.
            if (habits.Saves && (NextOf("story") is not { } race || IsGoodFor(race, truck)))
                return;
            // Silver is tried first; gold steps in when that fails and the habits allow it. The
            // choice is made anew after each purchase, since levels and timers have changed.
            if (ChooseLevel(truck) is not { } component || !(BuyLevel(truck, component, forGold: false)
                || habits.SpendsGold && BuyLevel(truck, component, forGold: true)))
                return;
        }
    }

    bool BuyTruck()
    {
        // Goes from the lowest silver price upwards and takes the first truck within reach,
        // preferring gold where the habits and the purse permit.
        foreach (var row in rows.ShopTrucks.Where(row => row.CanBuyForCurrency && rows.FindTruck(row.ConfigKey)!.Tier == Tier).OrderBy(row => row.Silver))
        {
            var forGold = habits.SpendsGold && row.CanBuyForGold && row.Gold <= Profile.Gold;
            if (forGold || row.CanBuyForSilver && row.Silver <= Profile.Silver)
            {
                TellNews();
                // A refused purchase counts as none, and no dearer truck is tried.
                return server.Execute("profile_truck_buy", ("ShopId", row.ShopId), ("Gold", forGold)) is not null;
            }
        }
        return false;
    }

    /// <summary>What brings the most for its price, as far as this player knows.</summary>
    CarComponentTypeEnum? ChooseLevel(TruckServerData truck)
    {
        var info = server.Trucks.Truck(truck.ConfigKey);
        var setup = server.Trucks.SetupOf(truck);
        // Levels that are paid for but not yet delivered count as fitted, so gains are measured on
        // the truck as it will be.
        foreach (var component in CarUpgrades.ValidUpgrades.Where(component => truck.Timers[component] != 0))
            setup.UpgradeStatus[component]++;
        var now = TruckPerformance.Of(info, setup).QuarterMileTime;
        var gains = new Dictionary<CarComponentTypeEnum, float>();
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            var level = truck.Upgrades.GetValueOrDefault(component);
            var prices = rows.FindUpgradePrices(component, TierOf(truck))!;
            if (truck.Timers[component] != 0 || level > prices.MaxLevel)
                continue;
            // Tries one level more, takes the time and puts the level back. Without that last step
            // the next component would be measured on top of this one.
            setup.UpgradeStatus[component]++;
            // Seconds saved per silver: 0.2 s for 1000 beats 0.3 s for 3000. The silver price
            // decides even if gold pays in the end.
            gains[component] = (now - TruckPerformance.Of(info, setup).QuarterMileTime) / prices.SilverPriceForUpgrade(level);
            setup.UpgradeStatus[component]--;
        }
        if (gains.Count == 0)
            return null;
        // The cast to a nullable type makes MaxBy return null when nothing is affordable, where a
        // plain enum would throw.
        if (!habits.Saves)
        {
            // Whoever never saves buys the dearest thing within reach.
            return gains.Keys.Where(component => PriceOf(truck, component) <= Profile.Silver).Select(component => (CarComponentTypeEnum?)component)
                .MaxBy(component => PriceOf(truck, component!.Value));
        }
        // Bad hands choose blindly half of the time. For others the test stops before the draw, so
        // it takes nothing from the random sequence.
        return habits.Hands == Hands.Bad && luck.Next(2) == 0 ? gains.Keys.ElementAt(luck.Next(gains.Count)) : gains.MaxBy(gain => gain.Value).Key;
    }

    int PriceOf(TruckServerData truck, CarComponentTypeEnum component) =>
        rows.FindUpgradePrices(component, TierOf(truck))!.SilverPriceForUpgrade(truck.Upgrades.GetValueOrDefault(component));

    /// <summary>
    /// True means bought, not yet fitted. The price is compared first, so an empty purse sends no
    /// command.
    /// </summary>
    bool BuyLevel(TruckServerData truck, CarComponentTypeEnum component, bool forGold)
    {
        var level = truck.Upgrades.GetValueOrDefault(component);
        var prices = rows.FindUpgradePrices(component, TierOf(truck))!;
        if (forGold ? prices.GoldPriceForUpgrade(level) > Profile.Gold : prices.SilverPriceForUpgrade(level) > Profile.Silver)
            return false;
        if (server.Execute("profile_truck_upgrade", ("TUID", truck.TUID), ("Component", component.ToString()), ("NewLevel", level + 1), ("Gold", forGold)) is null)
            return false;
        Levels++;
        TellNews();
        // Fits the level at once when its delivery is already free.
        Claim();
        return true;
    }

    /// <summary>
    /// Fits owned parts of the truck's own brand into open slots. With a price of 200 more than 800
    /// silver must be in hand. The fitted count is read again for each part, since an earlier one
    /// may have filled a slot.
    /// </summary>
    void FitParts(TruckServerData truck)
    {
        var brand = rows.FindTruck(truck.ConfigKey)!.Brand;
        foreach (var item in Profile.Items.ToArray())
        {
            var part = rows.FindItem(item.ItemId)!;
            var fitted = server.Trucks.SetupOf(truck).ItemStatus[(part.Component, part.Rarity)].Count;
            var open = rows.OpenSlots(truck, part);
            // Small change only: the money is for trucks and levels.
            if (part.Brand == brand && fitted < open && Prices.FitPart(rows.Globals, part.Rarity, fitted, TierOf(truck)) * 4 < Profile.Silver)
                server.Execute("profile_truck_item_install", ("TUID", truck.TUID), ("ItemId", item.ItemId));
        }
    }

    // ---- races

    CarTierEnum TierOf(TruckServerData truck) => rows.FindTruck(truck.ConfigKey)!.Tier;

    int Index(TruckServerData truck) => server.Trucks.PerformanceOf(truck).Index;

    /// <summary>
    /// Trucks that can start now; null when none of this tier has been delivered.
    /// </summary>
    TruckServerData? Best(CarTierEnum tier) =>
        Profile.Trucks.Where(truck => truck.Timers.TruckDelivery == 0 && TierOf(truck) == tier).MaxBy(Index);

    RaceConfigServerData? NextOf(string kind) => NextOf(kind, Tier);

    /// <summary>
    /// Null when the tier has no progress yet or no race is left in it. Any kind but story reads
    /// the ladder.
    /// </summary>
    RaceConfigServerData? NextOf(string kind, CarTierEnum tier) => Profile.Progress.Find(row => row.Tier == tier) is not { } progress ? null
        : kind == "story" ? rows.Story.Find(race => race.UID == progress.StoryUID)
        : rows.Ladder.Find(race => race.UID == progress.LadderUID);

    Difficulty DifficultyOf(RaceConfigServerData race, TruckServerData truck) =>
        DifficultyHelper.Calculate(config, Index(truck), Index(race.Truck!), race.Tier);

    /// <summary>The player dares what the game calls the race, and has not lost it again and again with this truck.</summary>
    bool IsGoodFor(RaceConfigServerData race, TruckServerData truck) =>
        DifficultyOf(race, truck) <= habits.Dares && defeats.GetValueOrDefault(race.UID!) < 2;

    /// <summary>
    /// Tries story, ladder and the ladder of the tier before, in that order, then falls back on
    /// series races. False means that not even a series race can be driven.
    /// </summary>
    bool DriveNext(List<string> log)
    {
        // Until the new truck stands in the garage, the ladder of the tier before is still there.
        foreach (var (kind, tier) in new[] { ("story", Tier), ("ladder", Tier), ("ladder", Tier - 1) })
        {
            if (NextOf(kind, tier) is not { } race || Best(tier) is not { } truck)
                continue;
            // Comes before the decision, so that races the player shuns enter the statistics too.
            LookAt(race, truck);
            if (IsGoodFor(race, truck))
            {
                Drive(kind, race, truck, log);
                return true;
            }
        }

        // The open series race that pays best and looks feasible; the easiest one when none does.
        var best = rows.Series
            .Where(race => race.Tier <= Tier && (race.StoryLock == "" || HasWon(race.StoryLock)))
            .SelectMany(race => Profile.Trucks.Where(truck => truck.Timers.TruckDelivery == 0 && CareerRules.MayDriveSeries(TierOf(truck), race.Tier))
                .Select(truck => (Race: race, Truck: truck, Difficulty: DifficultyOf(race, truck))))
            .OrderByDescending(choice => choice.Difficulty <= Difficulty.Challenging && defeats.GetValueOrDefault(choice.Race.UID!) < 3
                ? choice.Race.Reward[ResourceTypeEnum.Silver] : -(int)choice.Difficulty)
            .ThenByDescending(choice => Index(choice.Truck))
            .FirstOrDefault();
        // Feasible races are ranked by their silver, the rest by minus their difficulty: one that
        // pays 500 stands before a hard one, whatever that pays. FirstOrDefault on an empty list
        // gives a tuple of defaults, hence the test on Race.
        if (best.Race is null)
            return false;
        Drive("series", best.Race, best.Truck, log);
        return true;
    }

    /// <summary>
    /// Goes by position in the story list: with index 3 up next, indices 0 to 2 are won. No next
    /// race means that the whole tier is. The order of the list matters, and the race's tier needs
    /// a progress row.
    /// </summary>
    bool HasWon(string story)
    {
        var race = rows.Story.Find(row => row.UID == story)!;
        var next = Profile.Progress.Find(row => row.Tier == race.Tier)!.StoryUID;
        return next is null || rows.Story.IndexOf(race) < rows.Story.FindIndex(row => row.UID == next);
    }

    /// <summary>
    /// One race from choosing the truck to the consequences: fuel, start, both times, counters,
    /// finish. A win of the tier's last story race opens the next tier.
    /// </summary>
    void Drive(string kind, RaceConfigServerData race, TruckServerData truck, List<string> log, bool isWeak = false)
    {
        if (Profile.SelectedTruckId != truck.TUID)
            server.Execute("profile_truck_select", ("TUID", truck.TUID));
        WaitForFuel(race.Fuel);
        // Turns story into StoryUID, the field name that start and finish share.
        var field = char.ToUpperInvariant(kind[0]) + kind[1..] + "UID";
        // A refused start leaves the counters alone and ends the career with the server's last
        // refusal.
        if (server.Execute($"profile_{kind}_race_start", (field, race.UID)) is null)
        {
            DeadEnd = server.Refusals[^1];
            return;
        }
        var mine = AtTheLine(truck, race).Drive(habits.Hands, luck);
        // Count also moves the clock, so the finish is sent 150 seconds after the start.
        var isWon = Count(mine.Seconds, RivalsTime(race, isWeak));
        Repeats += kind == "series" ? 1 : 0;
        repeatsInARow = kind == "series" ? repeatsInARow + 1 : 0;
        LongestGrind = Math.Max(LongestGrind, repeatsInARow);
        defeats[race.UID!] = isWon ? 0 : defeats.GetValueOrDefault(race.UID!) + 1;
        server.Execute($"profile_{kind}_race_finish", (field, race.UID), ("RaceStatistics", Report(isWon, mine)));
        log.Add(race.UID + (isWon ? "+" : "-"));
        if (isWon && kind != "series")
            TellNews();
        if (habits.Shops && isWon && Profile.TutorialStep >= 10)
            TakeExtras(kind);
        // Needs the profile as it is after the finish: only then does a missing next story race
        // show that the tier is complete.
        if (kind != "story" || !isWon || Profile.Progress.Find(row => row.Tier == Tier)!.StoryUID is not null)
            return;
        if (Tier == CarTierEnum.TIER_5)
            HasWonAll = true;
        else
            Opened[Tier + 1] = (Races, Days, Profile.Silver, Profile.Gold, Profile.Trucks.Count);
    }

    /// <summary>
    /// Called after wins. If the third one is a story race the count stays, and the next win
    /// elsewhere brings the video.
    /// </summary>
    void TakeExtras(string kind)
    {
        // A story race offers no video; the next race that does makes up for it.
        if (++winsSinceVideo >= WinsForAVideo && kind != "story")
        {
            winsSinceVideo = 0;
            server.Execute("profile_ads_reward", ("Rank", Profile.RankRewarded));
        }
        // The race count serves as transaction number. It has grown by the next call, so two
        // purchases don't share one, and the receipt is made for the same number.
        if (Profile.Safe is { CanBuy: true, IapID: { } safe })
            server.Execute("profile_iap_complete", ("ShopId", safe), ("TransactionId", $"{Races}"), ("Receipt", StandIns.LocalShop.ReceiptFor(safe, $"{Races}")));
    }

    RaceDriving AtTheLine(TruckServerData truck, RaceConfigServerData race) =>
        new(server.Trucks.Truck(truck.ConfigKey), server.Trucks.SetupOf(truck), race.Distance);

    float RivalsTime(RaceConfigServerData race, bool isWeak = false) =>
        rivals.GetOrAdd((race.UID, isWeak), _ => AtTheLine(race.Truck!, race).DriveAsRival(isWeak));

    /// <summary>
    /// Drives a trial that reaches neither the server nor the career's counters. It still draws
    /// from luck, so leaving it out changes the races after it.
    /// </summary>
    void LookAt(RaceConfigServerData race, TruckServerData truck)
    {
        if (!lookedAt.Add((race.UID, Index(truck))))
            return;
        var difficulty = DifficultyOf(race, truck);
        var (races, wins) = Shown.GetValueOrDefault(difficulty);
        Shown[difficulty] = (races + 1, wins + (AtTheLine(truck, race).Drive(habits.Hands, luck).Seconds < RivalsTime(race) ? 1 : 0));
    }

    /// <summary>
    /// Books a finished race, for career and daily races alike. A tie is a defeat; times of 14.2
    /// and 14.6 also count as close, a gap of exactly 0.5 does not.
    /// </summary>
    bool Count(float mine, float theirs)
    {
        server.Now += SecondsOfRace;
        var isWon = mine < theirs;
        Races++;
        Wins += isWon ? 1 : 0;
        Close += MathF.Abs(mine - theirs) < CloseFinish ? 1 : 0;
        lossesInARow = isWon ? 0 : lossesInARow + 1;
        if (lossesInARow == MostLosses)
            DeadEnd = $"{MostLosses} races lost in a row";
        return isWon;
    }

    /// <summary>
    /// The time is sent in whole milliseconds, cut off rather than rounded: 12.3456 s becomes
    /// 12345.
    /// </summary>
    static Dictionary<string, object?> Report(bool isWon, Drive drive) => new()
    {
        ["Win"] = isWon,
        ["PerfectStart"] = drive.PerfectStart,
        ["PerfectShifts"] = drive.PerfectShifts,
        ["GoodShifts"] = drive.GoodShifts,
        ["Time"] = (int)(drive.Seconds * 1000),
    };

    /// <summary>Both trucks of the daily race are given, and of one kind.</summary>
    bool DriveDaily(List<string> log)
    {
        if (!Profile.HighStakes.Available || !HasWon("Tier1_1") || Profile.TutorialStep < 10)
            return false;
        WaitForFuel(rows.Globals.HighStakesFuel);
        // Unlike in Drive, a refusal here is no dead end: the player turns to the career races.
        if (server.Execute("profile_high_stakes_race_start") is null)
            return false;
        var truck = DailyRaceTrucks.FreeTruckOf(rows, Profile.HighStakes.Day)!.ConfigKey;
        var race = rows.DailyRaceElement!;
        // Both sides drive the same truck over the same distance, so the given upgrade levels and
        // the driving decide.
        var theirs = new RaceDriving(server.Trucks.Truck(truck), Setup(race.OpponentUpgradesData), (int)race.Distance).DriveAsRival(isWeak: false);
        var mine = new RaceDriving(server.Trucks.Truck(truck), Setup(race.PlayerUpgradesData), (int)race.Distance).Drive(habits.Hands, luck);
        // Enters wins and losses in a row, but leaves defeats and the count of repeated series
        // races untouched.
        var isWon = Count(mine.Seconds, theirs);
        server.Execute("profile_high_stakes_race_finish", ("RaceStatistics", Report(isWon, mine)));
        log.Add("Daily" + (isWon ? "+" : "-"));
        return true;

        static Physics.CarUpgradeSetup Setup(Dictionary<CarComponentTypeEnum, int> levels) => new() { UpgradeStatus = levels };
    }

    // ---- waiting

    void WaitForFuel(int needed)
    {
        // Waits for one refill at a time. The profile is fetched after each, because the loop
        // reads its fuel count from there.
        while (Profile.Fuel.Count < needed)
        {
            Wait(Profile.Fuel.Next);
            server.Execute("profile_my");
        }
    }

    void WaitForTruck()
    {
        // The earliest delivery is enough, since the day's loop then claims it and looks for a
        // race again. With nothing on its way waiting would be pointless.
        var arrivals = Profile.Trucks.Select(truck => truck.Timers.TruckDelivery).Where(arrival => arrival != 0).ToArray();
        if (arrivals.Length == 0)
            DeadEnd = "no race is open";
        else
            Wait(arrivals.Min());
    }

    void Wait(int until)
    {
        // Only the first wait of a day is noted; later ones find the entry already there.
        if (MinutesAtWill.Count < Days)
            MinutesAtWill.Add(Math.Min(MinutesPlayed, MinutesOfEvening));
        // At least one second, so that a moment already past still moves the clock and the waiting
        // loops get on.
        var seconds = Math.Max(1, until - server.Now);
        Waited += seconds;
        server.Now += seconds;
    }
}
