using Drayline.Core.PerformanceIndex;
using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>Which races a tier has, and who may drive them.</summary>
public static class CareerRules
{
    /// <summary>Rookie, amateur and pro; further rows of a tier count for nothing.</summary>
    public const int SeriesRaces = 3;

    public static IEnumerable<RaceConfigServerData> SeriesOf(this AdditionalConfig economy, CarTierEnum tier) =>
        economy.Series.Where(race => race.Tier == tier).Take(SeriesRaces);

    /// <summary>
    /// A profile names the race to drive next: all before it are won, and all of them when it names none. Whoever stands
    /// before a race that no longer exists begins with the first.
    /// </summary>
    public static int CountWon(List<RaceConfigServerData> races, string? next) =>
        next is null ? races.Count : Math.Max(0, races.FindIndex(race => race.UID == next));

    /// <summary>Trucks of the last tier would win every other series in their sleep, so they race among themselves.</summary>
    public static bool MayDriveSeries(CarTierEnum truck, CarTierEnum race) => (truck == CarTierEnum.TIER_5) == (race == CarTierEnum.TIER_5);

    /// <summary>The tiers whose trucks may drive a series, in their order.</summary>
    public static List<CarTierEnum> TiersForSeries(CarTierEnum race) => [.. CarUpgrades.ValidTiers.Where(truck => MayDriveSeries(truck, race))];

    /// <summary>The highest open tier: each opens when the story of the one before is won.</summary>
    /// <param name="progress">A row for each tier, from the first on.</param>
    public static CarTierEnum TierReached(List<RaceConfigServerData> story, IEnumerable<TierProgressServerData> progress)
    {
        var won = progress.TakeWhile(static tier => tier.StoryUID is null).Count();
        return (CarTierEnum)Math.Clamp(won + 1, 1, story.Select(static race => (int)race.Tier).DefaultIfEmpty(1).Max());
    }
}
