/*
 * Repairs a freshly read Config in place and reports through Rows. Mend filters levels and
 * dialogs, completes the table of parts, and then goes through the trucks. Lack rejects a truck
 * without a usable engine, chassis, gearbox, tyres or tier; MendTruck fills in what the others can
 * do without.
 */
using Drayline.Core.PerformanceIndex;

namespace Drayline.Config;

/// <summary>Makes a game database that was just read one that nobody needs to distrust: no gaps, and only trucks that drive.</summary>
static class ConfigRepair
{
    public static void Mend(Config config, Rows rows)
    {
        config.Levels = rows.Named(config.Levels, "Levels", level => level.SceneName);
        config.Dialogs = rows.Named(config.Dialogs, "Dialogs", talk => talk.Id);
        foreach (var talk in config.Dialogs)
            talk.Dialogs = rows.Whole(talk.Dialogs, talk.Id, line => !string.IsNullOrEmpty(line.TextTerm) && Enum.IsDefined(line.OwnerChar));
        // Matches only ranges that exist but have a null bar; a config with no ranges at all
        // passes without a warning.
        if (config.UpgradesVisibleRanges is { Power: null } or { Grip: null } or { ShiftTime: null } or { Weight: null })
        {
            rows.Tell("UpgradesVisibleRanges lacks a bar and is left out");
            config.UpgradesVisibleRanges = null;
        }
        MendParts(config.Items ??= new(), rows);

        config.Cars ??= new();
        // Walks a copy, because the loop removes entries from Cars.
        foreach (var (key, car) in config.Cars.ToArray())
        {
            if (Lack(car) is { } lack)
            {
                rows.Tell($"the truck {key} has no {lack} and is left out");
                config.Cars.Remove(key);
                continue;
            }
            // Set before MendTruck, whose warnings name the truck by this key.
            car.Key = key;
            MendTruck(car, rows);
            config.ShareTablesWith(car);
        }
    }

    /// <summary>
    /// The arms are tried in order, so only the first lack is named. A null anywhere along a
    /// pattern's path counts as that lack, which is why MendTruck can use BaseGearBoxInfo without a
    /// check.
    /// </summary>
    static string? Lack(CarInfo? car) => car switch
    {
        null => "record",
        not { BaseEngineInfo.BaseTorqueCurve.Length: >= 2, BaseRedlineRPM: > 0 } => "engine",
        not { BaseChassisInfo.Mass: > 0 } => "chassis",
        not { BaseGearBoxInfo: { GearRatios.Length: >= 2, FinalGearRatio: > 0 } } => "gearbox",
        not { BaseTyreDInfo: { WheelRadius: > 0, WheelSpinGripCurve.Length: >= 2, RPMVsExtraWheelSpinCurve.Length: >= 2 } } => "tyres",
        _ when !CarUpgrades.ValidTiers.Contains(car.baseCarTier) => "tier",
        _ => null,
    };

    static void MendTruck(CarInfo car, Rows rows)
    {
        car.BaseNitrousInfo ??= new() { Duration = 0, HorsePowerIncrease = 0 };
        car.BaseGearBoxInfo.DebugChangeGearAtMPH ??= [];
        // Components outside ValidUpgrades are dropped silently. A valid one with a null list is
        // dropped here too, then reported and added empty by the loop below.
        var known = new StringUpgradeInfoListDictionary();
        foreach (var (component, levels) in car.Components ?? new())
        {
            // A level with no torque curve passes; one with an empty curve goes.
            if (CarUpgrades.ValidUpgrades.Contains(component) && levels?.List is { } list)
                known[component] = new() { List = rows.Whole(list, $"{car.Key} {component}", level => level.TorqueCurveDifference is not { Length: 0 }) };
        }
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            // TryAdd leaves components that were read untouched and succeeds only for the missing
            // ones.
            if (known.TryAdd(component, new()))
                rows.Tell($"the truck {car.Key} has no levels of {component}");
        }
        car.Components = known;
    }

    static void MendParts(CarComponentTypeEnumCarItemRarityEnumUpgradeInfoDictionary parts, Rows rows)
    {
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            var byRarity = parts[component] = parts.GetValueOrDefault(component) ?? new();
            foreach (var rarity in CarUpgrades.ValidRarities)
            {
                // Here too a null curve is accepted; only a missing record or an empty curve is
                // replaced.
                if (byRarity.GetValueOrDefault(rarity) is { TorqueCurveDifference: not { Length: 0 } })
                    continue;
                rows.Tell($"Items lacks {component} {rarity}: such a part changes nothing");
                byRarity[rarity] = new() { UpgradeType = component };
            }
        }
    }
}
