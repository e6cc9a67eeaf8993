using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Resolvers;
using Drayline.Physics;
using Drayline.Profiles;
using Velmora.Utils;

namespace Drayline.LocalBackend.Rivals;

/// <summary>Drives the races that a player meets in a tournament, in trucks that are a match for the player's own.</summary>
sealed class RivalMaker(RequestContext context, DailyTournamentServerData tournament)
{
    const int LevelsOfComponent = 5;

    readonly TruckCatalog trucks = context.Services.Trucks;
    readonly CarTierEnum tier = (CarTierEnum)tournament.Tier;

    public RaceResult Drive(Rival rival)
    {
        var chance = RequestContext.Chance($"{tournament.ID}/{context.Profile.ID}/{rival.Id}");
        var truck = ChooseTruck(rival, chance);
        Tune(truck, (int)(BestIndex() * rival.Strength));
        Paint(truck, chance);

        var race = new OffscreenRace(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), tournament.Distance);
        var replay = race.Drive(() => rival.Late * (0.5f + chance.NextSingle()));
        return new RaceResult(rival.Id, race.TimeOf(replay) ?? throw new InvalidOperationException($"{truck.ConfigKey} never arrives."),
            rival.Name, rival.Avatar, truck.ConfigKey, replay.ToCompessedBase64(), TruckLook.Write(truck));
    }

    TruckServerData ChooseTruck(Rival rival, Random chance)
    {
        var allowed = context.Rows.ShopTrucks.FindAll(row => TournamentResolvers.Allows(context, tournament, row.ConfigKey));
        var row = allowed.Find(row => row.ConfigKey == rival.Trucks.GetValueOrDefault(tier)) ?? allowed[chance.Next(allowed.Count)];
        return GarageResolvers.NewTruck(row.ConfigKey, row.PrefabName, row.Stars);
    }

    int BestIndex() => context.Trucks
        .Where(truck => TournamentResolvers.Allows(context, tournament, truck.ConfigKey))
        .Select(truck => trucks.PerformanceOf(truck).Index)
        .DefaultIfEmpty()
        .Max();

    /// <summary>Levels are added round by round until the truck is strong enough.</summary>
    void Tune(TruckServerData truck, int index)
    {
        var (low, high) = (0, LevelsOfComponent * CarUpgrades.ValidUpgrades.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            SetLevels(truck, middle);
            if (trucks.PerformanceOf(truck).Index < index)
                low = middle + 1;
            else
                high = middle;
        }
        SetLevels(truck, low);
    }

    static void SetLevels(TruckServerData truck, int levels)
    {
        var components = CarUpgrades.ValidUpgrades;
        for (var i = 0; i < components.Count; i++)
            truck.Upgrades[components[i]] = levels / components.Count + (i < levels % components.Count ? 1 : 0);
    }

    void Paint(TruckServerData truck, Random chance)
    {
        var data = context.Economy.DataOf(truck);
        if (data.isPaintable)
        {
            var paint = context.Rows.PaintCost[chance.Next(context.Rows.PaintCost.Count)];
            (truck.PaintType, truck.PaintIndex, truck.PaintColor) = (paint.PaintType, paint.PaintIndex, -1);
        }
        if (data.isCustomizable)
        {
            foreach (var part in CustomizationUtils.CustomizableParts.Where(part => tier >= CustomizationUtils.GetMinTier(part)))
                truck.Customizations[part] = chance.Next(2);
        }
    }
}
