/*
 * Answers how trucks drive from the config document, which the economy catalog's Reader parses.
 * PerformanceOf and RaceOf both look up the truck's CarInfo by key and add the setup that the
 * economy's Rows derive from its upgrades and parts.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

/// <summary>How every truck drives, for races without a picture.</summary>
sealed class TruckCatalog
{
    readonly Config.Config config;
    readonly EconomyCatalog economy;

    public TruckCatalog(string json, EconomyCatalog economy)
    {
        this.economy = economy;
        config = economy.Reader.ReadConfig(json);
    }

    public int MaxDecalLayerCount => config.MaxDecalLayerCount;

    /// <summary>Race scenes by name.</summary>
    public IEnumerable<string> Scenes => config.Levels.Select(level => level.SceneName);

    /// <summary>
    /// A null key is looked up as an empty one, because a dictionary throws on null.
    /// </summary>
    public bool Knows(string? configKey) => config.Cars.ContainsKey(configKey ?? "");

    public CarInfo Truck(string configKey) => config.Cars.TryGetValue(configKey, out var truck) && truck is not null
        ? truck
        : throw EconomyCatalog.Missing("Cars", configKey);

    public TruckPerformance PerformanceOf(TruckServerData truck) => TruckPerformance.Of(Truck(truck.ConfigKey), SetupOf(truck));

    /// <summary>
    /// Only the first trailer name counts, and it must be a key in Cars, or Truck throws. A null or
    /// empty list means a race without a trailer.
    /// </summary>
    public OffscreenRace RaceOf(TruckServerData truck, DailyTournamentServerData tournament) => new(
        Truck(truck.ConfigKey), SetupOf(truck), tournament.Distance, tournament.TrailerPrefabName is [var trailer, ..] ? Truck(trailer) : null);

    public CarUpgradeSetup SetupOf(TruckServerData truck) => economy.Rows.SetupOf(truck);
}
