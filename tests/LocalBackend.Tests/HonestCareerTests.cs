using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Tests;

/// <summary>Plays the career with the client's own rules and the real strength of all trucks. Nothing may be refused.</summary>
public class HonestCareerTests
{
    // All five take half a minute: DRAYLINE_TIERS=5.
    static readonly int Tiers = int.TryParse(Environment.GetEnvironmentVariable("DRAYLINE_TIERS"), out var tiers) ? tiers : 1;

    // So much longer than the best possible race.
    const float GoodPlayer = 1.005f;
    const float Opponent = 1.015f;

    readonly EconomyCatalog economy = new(TestBackend.Content);
    readonly TruckCatalog trucks;
    readonly Dictionary<(string, int), int> opponents = [];

    public HonestCareerTests() =>
        trucks = new TruckCatalog(File.ReadAllText(Path.Combine(TestBackend.Content, "config", "config.json")), economy);

    [Fact]
    public async Task AnHonestPlayerIsNeverRefused()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        await player.BuyTruck("truck_T1_Grendal_G63");
        var races = 0;

        for (var tier = CarTierEnum.TIER_1; (int)tier <= Tiers; tier++)
        {
            while (true)
            {
                Assert.True(races < 3000, $"Stuck in {tier}");
                // Credentials end after an hour, and each race takes fuel and time.
                backend.Clock.Pass(1800);
                player = await backend.Join();
                var progress = player.Profile["Progress"]![(int)tier - 1]!;
                if (progress["StoryUID"] is null)
                    break;
                var truck = await ChooseTruck(backend, player, tier);
                player = await backend.Join();
                var story = economy.Rows.Story.Find(race => race.UID == (string)progress["StoryUID"]!)!;
                if (truck is null)
                    await Race(backend, player, "series", BestSeries(player, tier - 1), Selected(player));
                else if (CanWin(truck, story))
                    await Race(backend, player, "story", story, truck);
                else if (!await BuyLevel(backend, player, truck, tier))
                    await Race(backend, player, "series", BestSeries(player, tier), truck);
                races++;
            }
        }
    }

    /// <summary>The strongest truck of the tier; bought when there is none and money enough.</summary>
    async Task<TruckServerData?> ChooseTruck(TestBackend backend, TestPlayer player, CarTierEnum tier)
    {
        TruckServerData? Strongest() => Trucks(player).Where(truck => economy.TierOf(truck) == tier).MaxBy(truck => trucks.PerformanceOf(truck).Index);

        if (Strongest() is null && await BuyTruck(backend, player, tier))
            player = await backend.Join();
        var own = Strongest();
        if (own is not null)
            await player.Execute($"mutation{{profile_truck_select(ID:\"#id\",TUID:\"{own.TUID}\"){{SelectedTruckId}}}}");
        return own;
    }

    /// <summary>The cheapest truck of the tier that the player lacks.</summary>
    async Task<bool> BuyTruck(TestBackend backend, TestPlayer player, CarTierEnum tier)
    {
        var offer = economy.Rows.ShopTrucks
            .Where(row => row.CanBuyForSilver && economy.Truck(row.ConfigKey).Tier == tier && Trucks(player).All(own => own.ConfigKey != row.ConfigKey))
            .MinBy(row => row.Silver)!;
        if (offer.Silver > (int)player.Profile["Silver"]!)
            return false;
        var bought = await player.Execute($"mutation{{profile_truck_buy(ID:\"#id\",ShopId:\"{offer.ShopId}\",Gold:false){{Contains{{Trucks{{TUID}}}}}}}}");
        backend.Clock.Pass(TimeSpan.FromDays(1));
        player = await backend.Join();
        await player.Execute($"mutation{{profile_truck_deliver(ID:\"#id\",TUID:\"{bought["Contains"]!["Trucks"]![0]!["TUID"]}\",GoldToSpend:0){{Gold}}}}");
        return true;
    }

    static TruckServerData Selected(TestPlayer player) =>
        Trucks(player).First(truck => truck.TUID == (string)player.Profile["SelectedTruckId"]!);

    static IEnumerable<TruckServerData> Trucks(TestPlayer player) =>
        player.Profile["Trucks"]!.AsArray().Select(truck => Velmora.Json.JsonConverter.ForConfig.DeserializeObject<TruckServerData>(truck!.ToJsonString())!);

    async Task<bool> BuyLevel(TestBackend backend, TestPlayer player, TruckServerData truck, CarTierEnum tier)
    {
        var offer = economy.Rows.TruckUpgrades
            .Where(row => row.Tier == tier && truck.Upgrades.GetValueOrDefault(row.ComponentType) <= row.MaxLevel)
            .Select(row => (row.ComponentType, Level: truck.Upgrades.GetValueOrDefault(row.ComponentType) + 1, Price: row.SilverPriceForUpgrade(truck.Upgrades.GetValueOrDefault(row.ComponentType))))
            .DefaultIfEmpty()
            .MinBy(row => row.Price);
        if (offer.Level == 0)
            return await BuyTruck(backend, player, tier);
        if (offer.Price > (int)player.Profile["Silver"]!)
            return false;
        await player.Execute($"mutation{{profile_truck_upgrade(ID:\"#id\",TUID:\"{truck.TUID}\",Component:{offer.ComponentType},NewLevel:{offer.Level},Gold:false){{Silver}}}}");
        backend.Clock.Pass(TimeSpan.FromDays(1));
        player = await backend.Join();
        await player.Execute($"mutation{{profile_truck_upgrade_deliver(ID:\"#id\",TUID:\"{truck.TUID}\",Component:{offer.ComponentType},NewLevel:{offer.Level},GoldToSpend:0){{Gold}}}}");
        return true;
    }

    RaceConfigServerData BestSeries(TestPlayer player, CarTierEnum tier) => economy.Rows.Series
        .Where(race => race.Tier == tier && (string.IsNullOrEmpty(race.StoryLock) || HasWon(player, race.StoryLock)))
        .MaxBy(race => race.Reward[ResourceTypeEnum.Silver])!;

    bool HasWon(TestPlayer player, string uid)
    {
        var race = economy.Rows.Story.FindIndex(race => race.UID == uid);
        var next = (string?)player.Profile["Progress"]![(int)economy.Rows.Story[race].Tier - 1]!["StoryUID"];
        return next is null || race < economy.Rows.Story.FindIndex(race => race.UID == next);
    }

    bool CanWin(TruckServerData truck, RaceConfigServerData race) => TimeOf(truck, race.Distance) < OpponentTime(race);

    int TimeOf(TruckServerData truck, int distance, float driver = GoodPlayer) =>
        (int)(new OffscreenRace(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), distance).BestTime()!.Value * driver);

    int OpponentTime(RaceConfigServerData race)
    {
        if (!opponents.TryGetValue((race.UID!, race.Distance), out var time))
            opponents[(race.UID!, race.Distance)] = time = TimeOf(race.Truck!, race.Distance, Opponent);
        return time;
    }

    async Task Race(TestBackend backend, TestPlayer player, string kind, RaceConfigServerData race, TruckServerData truck)
    {
        var time = TimeOf(truck, race.Distance);
        await player.StartRace(kind, race.UID!);
        backend.Clock.Pass(time / 1000.0 + 10);
        await player.Execute(TestPlayer.FinishText(kind, race.UID!, win: time < OpponentTime(race), timeMs: time));
    }
}
