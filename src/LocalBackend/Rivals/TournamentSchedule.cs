using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Rivals;

/// <summary>
/// What each tournament is about; the same for all players. Three kinds take turns: one for every truck of the tier, one for some
/// brands of the store, and one for named trucks of its other brands.
/// </summary>
static class TournamentSchedule
{
    const int Kinds = 3, TrailerEvery = 4;

    static readonly int[] Distances = [201, 402, 804, 1609];

    // A mile with a trailer is no race any more.
    static readonly int[] TrailerDistances = [201, 402, 804];

    public static DailyTournamentInfoServerData Announce(RequestContext context, CarTierEnum tier)
    {
        var length = (int)context.Services.Options.TournamentLength.TotalSeconds;
        var start = context.Now / length * length;

        // The tiers are a day apart, so that each day has something for everybody.
        var number = start / length + (int)tier;
        var chance = RequestContext.Chance($"tournament/{start}/{tier}");
        var (brands, keys) = Entrants(context, tier, number);
        var trailers = number % TrailerEvery == 0 ? context.Settings.Tournament.Trailers.FindAll(context.Services.Trucks.Knows) : [];
        var distances = trailers.Count > 0 ? TrailerDistances : Distances;
        var scenes = context.Rows.Story.Select(race => race.SceneName).Distinct().ToArray();
        return new DailyTournamentInfoServerData
        {
            Brand = brands,
            ConfigKey = keys,
            TrailerPrefabName = trailers.Count > 0 ? [trailers[chance.Next(trailers.Count)]] : [],
            Distance = distances[chance.Next(distances.Length)],
            SceneName = scenes[chance.Next(scenes.Length)],
            Tier = (int)tier,
            StartTime = start,
            CooldownTime = start + length - Math.Min(context.Settings.Tournament.CooldownSeconds, length / 10),
            FinishTime = start + length,
        };
    }

    static (List<string> Brands, List<string> Keys) Entrants(RequestContext context, CarTierEnum tier, int number)
    {
        string BrandOf(string key) => context.Economy.Truck(key).Brand;

        var trucks = context.Rows.ShopTrucks.FindAll(row => context.Economy.Truck(row.ConfigKey).Tier == tier);
        var sold = trucks.Where(row => row.CanBuyForCurrency).Select(row => row.ConfigKey).ToList();
        var brands = sold.Select(BrandOf).Distinct().ToArray();
        if (number % Kinds == 0 || brands.Length < 2)
            return ([.. trucks.Select(row => BrandOf(row.ConfigKey)).Distinct()], []);

        RequestContext.Chance($"tournament brands/{number / Kinds}/{tier}").Shuffle(brands);
        var half = brands.Length / 2;
        if (number % Kinds == 1)
            return ([.. brands[..half]], []);
        return ([.. brands[half..]], sold.FindAll(key => brands[half..].Contains(BrandOf(key))));
    }
}
