using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI.Dialogs;

namespace Drayline.UI;

/// <summary>After boss day's race the player may take the boss's truck, and race again with the trucks swapped.</summary>
public static class PaidRematch
{
    public static bool IsDue(LevelModel level) => level is { NeedToShowBossOffer: true, AcceptedBossOffer: false };

    /// <summary>Ends in the rematch or in the garage.</summary>
    public static async Task Offer(LevelModel level)
    {
        level.NeedToShowBossOffer = false;
        var message = new Message { Term = "Windows/PaidRace/Message", Character = Characters.Type.Seller };
        var (_, isTaken) = await Managers.Dialogs.ShowHighStakesPaidRaceWindow(message, level.Competitor, () => Start(level)).SuppressThrow();
        if (!isTaken)
            RaceEventsHelper.Exit(toMap: false);
    }

    static void Start(LevelModel level)
    {
        SwapTrucks(level);
        RaceEventsHelper.RestartAsync(level).RunLogged();
    }

    /// <summary>The levels stay where they are: whoever has bought the boss's truck must be able to win with it.</summary>
    public static void SwapTrucks(LevelModel level)
    {
        var (race, lent, bosses) = (level.RaceConfigServerData!, level.Player, level.Competitor);
        var (levels, bossesLevels) = (LevelsOf(lent), LevelsOf(bosses));
        race.Truck = new TruckServerData
        {
            ConfigKey = lent.ConfigKey,
            PrefabName = lent.PrefabName,
            Stars = lent.Stars,
            Upgrades = bossesLevels,
        };
        race.Fuel = 0;
        level.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        level.Player = bosses;
        bosses.ApplyUpgrades(levels);
        level.AcceptedBossOffer = true;
        level.IsEnoughFuel.Dispose();
        level.IsEnoughFuel = new Value<bool>(true);
        level.Player.RefreshPerformance();
        level.Competitor.RefreshPerformance();
    }

    static Dictionary<CarComponentTypeEnum, int> LevelsOf(CarModel truck) =>
        truck.Components.ToDictionary(static entry => entry.Key, static entry => entry.Value.BoughtLevel.Value);
}
