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
}
