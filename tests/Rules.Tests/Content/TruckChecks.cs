/*
 * Cross-checks the trucks of the config against the economy tables, pictures, texts and driving
 * physics, and hands what does not fit to faults with its document, place and field. The public
 * methods do not need each other's results. Several look a truck up by its key and rely on finding
 * it, which EveryNamedTruckAndPartExists and EveryTruckHasItsRowsPicturesAndNames check; where
 * such a row is missing, the others may throw instead of reporting. The last two methods build car
 * physics and judge the driven result, not only the written numbers.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Drayline.Profiles;
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Content;

/// <summary>Trucks, their parts and their prices.</summary>
sealed class TruckChecks(ContentSet set) : Checks(set)
{
    static readonly CarTierEnum[] tiers = [.. CarUpgrades.ValidTiers];

    // The prize of the roulette, and the trucks of the festival.
    static readonly string[] namedByTheGame =
    [
        "T5_Pellbrook_P36_Night_Defender", "T1_Bulwark", "T1_Marshal_Police", "T1_Pellbrook_1949", "T1_Cardale_1948",
        "T1_Talvik_Cab", "T1_Fenwick_F-Cab_2018", "T1_Pumper_Fire", "T1_Ladder_II_Fire",
    ];

    StringCarInfoDictionary Cars => config.Cars;

    public void EveryNamedTruckAndPartExists()
    {
        string[] truckFields = ["ConfigKey", "PrefabName", "PlayerTruck", "PlayerTruckPrefab", "OpponentTruck", "OpponentTruckPrefab"];
        foreach (var document in (string[])[Economy, "new-player", "letters", "offers"])
        {
            // The path yields values at whatever depth. Only a named value has a property as its
            // Parent; bare array elements have the array and drop out here.
            foreach (var field in content[document].SelectTokens("$..*").Select(value => value.Parent).OfType<JProperty>())
            {
                if (truckFields.Contains(field.Name) && (string?)field.Value is { Length: > 0 } truck)
                    faults.Check(Cars.ContainsKey(truck), document, field.Path, field.Name, $"there is no truck \"{truck}\"");
                // The dot keeps the top-level Items table out: its path is just Items, while a
                // list inside a record has a path like Rows[0].Items. The table defines the parts,
                // the nested lists refer to them.
                if (field.Name is "Items" or "SlotPart" && field.Value is JArray parts && field.Path.Contains('.'))
                {
                    foreach (var part in parts.Select(part => (string?)(part is JObject record ? record["ItemId"] : part)))
                        faults.Check(rows.FindItem(part)?.ItemId == part, document, field.Path, field.Name, $"there is no part \"{part}\"");
                }
            }
        }
        // Trucks maps a tier name to a truck key. The tier is compared as text, so it must be
        // spelled like the enum member, such as TIER_1; a truck that is not found gives null and
        // is reported too.
        foreach (var rival in content["rivals"])
        {
            foreach (var (tier, truck) in (JObject)rival["Trucks"]!)
                faults.Check(rows.FindTruck((string?)truck)?.Tier.ToString() == tier, "rivals", rival["Id"]!, tier, $"\"{truck}\" is no truck of this tier");
        }
    }

    public void EveryTruckHasItsRowsPicturesAndNames()
    {
        foreach (var (key, car) in Cars)
        {
            faults.Check((string?)content[Database]["Cars"]!["dictionary"]![key]!["Key"] == key, Database, key, "Key", "must be the key of the map");
            faults.Check(ContentSet.HasTruck(key), "trucks/models", key, "model", "is missing, near or on the track");
            CheckSprite("makers/" + car.ManufacturerLogoName?.ToLowerInvariant(), Database, key, "ManufacturerLogoName");
            CheckSprite("brands/" + car.Brand?.ToLowerInvariant(), Database, key, "Brand");
            CheckText("TruckNames/" + key, Database, key, "Key");
            faults.Check(rows.TrucksData.Exists(row => row.ConfigKey == key), Economy, key, "TrucksData", "the row is missing");
            var row = rows.FindTruck(key);
            // A missing Trucks row gives a null tier, which differs from the car's tier, so it is
            // reported here without a check of its own.
            faults.Check(row?.Tier == car.baseCarTier && tiers.Contains(car.baseCarTier), Economy, key, "Trucks/Tier", $"{row?.Tier}, but {car.baseCarTier} in Cars");
            faults.Check(row?.Brand == car.Brand, Economy, key, "Trucks/Brand", $"{row?.Brand}, but {car.Brand} in Cars");
        }
        faults.Check(rows.TrucksData.Exists(row => row.isHighStakesFree), Economy, "TrucksData", "isHighStakesFree", "no truck for the daily race");
        foreach (var truck in namedByTheGame.Where(truck => !rows.ShopTrucks.Exists(row => row.PrefabName == truck)))
            faults.Add(Economy, "ShopTrucks", "PrefabName", $"{truck}, which the game names, is missing");
        faults.CheckUnique(Economy, "Trucks/ConfigKey", rows.Trucks.Select(row => row.ConfigKey));
        faults.CheckUnique(Economy, "TrucksData/PrefabName", rows.TrucksData.Select(row => row.PrefabName));
        faults.CheckUnique(Economy, "Items/ItemId", rows.Items.Select(row => row.ItemId));
    }

    public void TheShopCanBeBoughtFrom()
    {
        faults.CheckUnique(Economy, "ShopTrucks/ShopId", rows.ShopTrucks.Select(row => row.ShopId));
        faults.CheckUnique(Economy, "ShopTrucks/ConfigKey", rows.ShopTrucks.Select(row => row.ConfigKey));
        foreach (var row in rows.ShopTrucks)
        {
            // Relies on a Trucks row for the shop row; without one this throws and the remaining
            // shop checks do not run.
            var tier = rows.FindTruck(row.ConfigKey)!.Tier;
            faults.Check(row.PrefabName == row.ConfigKey, Economy, row.ShopId, "PrefabName", "must equal ConfigKey, or its delivery is not shown");
            faults.Check(row.CanBuyForCurrency || row.Source != "", Economy, row.ShopId, "Source", "neither a price nor a source");
            // Buying and selling again must lose silver, or a player could earn by repeating it; a
            // resale price equal to the cost is refused as well.
            faults.Check(!row.CanBuyForSilver || Drayline.Economy.Prices.SellTruck(rows.Globals, tier, row.Stars) < row.Silver,
                Economy, row.ShopId, "Silver", "the truck sells for more than it costs");
        }
        var onSale = rows.ShopTrucks.Where(row => row.CanBuyForCurrency).Select(row => rows.FindTruck(row.ConfigKey)!).ToList();
        foreach (var tier in tiers)
            faults.Check(onSale.Exists(row => row.Tier == tier), Economy, "ShopTrucks", "Tier", $"nothing on sale in {tier}");
        // Brands are taken from the parts too, so a brand with parts but no truck on sale is a
        // fault.
        foreach (var brand in rows.Items.Select(row => row.Brand).Concat(rows.Trucks.Select(row => row.Brand)).Distinct())
            faults.Check(onSale.Exists(row => row.Brand == brand), Economy, "ShopTrucks", "Brand", $"nothing on sale of {brand}");

        var start = content["new-player"];
        var nitrous = rows.FindUpgradePrices(CarComponentTypeEnum.NITROUS, CarTierEnum.TIER_1)!.GoldPriceForUpgrade(0);
        var first = rows.ShopTrucks.FindAll(row => row.IsForNewUser);
        faults.Check(first.Count > 0, Economy, "ShopTrucks", "IsForNewUser", "a new player finds no truck");
        foreach (var row in first)
        {
            faults.Check(row is { CanBuyForGold: true, CanBuyForSilver: false } && rows.FindTruck(row.ConfigKey)!.Tier == CarTierEnum.TIER_1,
                Economy, row.ShopId, "IsForNewUser", "must be of tier 1 and sold for gold only");
            // Truck and nitrous must fit into the starting gold together: a truck at 30 and a
            // nitrous at 5 need at least 35. Each starter truck is judged alone, not their sum.
            faults.Check((int)start["Gold"]! >= row.Gold + nitrous, "new-player", row.ShopId, "Gold", "does not pay this truck and the first nitrous");
        }
        faults.Check((int)start["FirstFreeChest"]!["Silver"]! >= rows.Globals.ItemFitSilverBase, "new-player", "FirstFreeChest", "Silver", "does not pay the fitting of its part");
    }

    public void EveryTruckCanBeTunedToTheEnd()
    {
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            foreach (var rarity in CarUpgrades.ValidRarities)
            {
                faults.Check(config.Items!.TryGetValue(component, out var parts) && parts.ContainsKey(rarity),
                    Database, $"Items/{component}", rarity.ToString(), "is missing");
            }
            foreach (var (key, car) in Cars)
            {
                var levels = car.Components[component].List;
                faults.Check(levels.Select(level => (int)level.UpgradeLevel).SequenceEqual([1, 2, 3, 4, 5]), Database, key, $"Components/{component}", "wants the levels 1 to 5 in order");
                faults.Check(levels.TrueForAll(level => level.UpgradeType == component && !level.IsStock && !level.IsNitrousContinuous),
                    Database, key, $"Components/{component}", "has a level of another type, a stock level or continuous nitrous");
            }
            foreach (var tier in tiers)
            {
                var prices = rows.TruckUpgrades.Where(row => row.ComponentType == component && row.Tier == tier).ToList();
                // The list pattern matches only if exactly one row exists and both price lists
                // have 5 entries. Only then are the prices read, so missing, doubled and short
                // rows all end as this fault.
                faults.Check(prices is [{ Silver.Count: 5, Gold.Count: 5 } row] && row.Silver.Concat(row.Gold).All(price => price > 0),
                    Economy, $"TruckUpgrades/{component}", tier.ToString(), "wants one row of 5 prices above 0, for cash and gold");
            }
        }
        foreach (var tier in tiers)
            faults.Check(rows.TrucksTimers.Count(row => row.Tier == tier && row.UpgradeLevels.Count == 5) == 1, Economy, "TrucksTimers", tier.ToString(), "wants one row of 5 times");

        foreach (var row in rows.Slots)
        {
            var plan = row.SlotsByLevels;
            // Each level is paired with the next, and each count with the one at the same place.
            // 1,0 followed by 1,1 passes; 2,0 followed by 1,1 fails, because the first count falls
            // from 2 to 1.
            faults.Check(plan.Count == 5 && plan.Zip(plan.Skip(1)).All(pair => pair.First.Zip(pair.Second).All(counts => counts.First <= counts.Second)),
                Economy, $"Slots/{row.Component}/{row.Tier}/{row.Stars}", "SlotsByLevels", "wants 5 levels that never lose a slot");
        }
        // Slots are looked up by tier and stars, so the trucks are reduced to distinct pairs. The
        // stars come from the place that hands out the truck, the tier from Trucks.
        foreach (var (tier, stars) in TrucksOfTheGame().Select(truck => (rows.FindTruck(truck.ConfigKey)!.Tier, truck.Stars)).Distinct())
        {
            foreach (var component in CarUpgrades.ValidUpgrades)
                faults.Check(rows.Slots.Exists(row => row.Component == component && row.Tier == tier && row.Stars == stars), Economy, $"Slots/{component}", tier.ToString(), $"no row for {stars} stars");
        }
        foreach (var brand in rows.Trucks.Select(row => row.Brand).Distinct())
        {
            foreach (var component in CarUpgrades.ValidUpgrades)
            {
                foreach (var rarity in CarUpgrades.ValidRarities)
                    faults.Check(rows.FindItem(brand, component, rarity) is not null, Economy, $"Items/{brand}", component.ToString(), $"no {rarity} part");
            }
        }
    }

    public void EveryEngineAndGearboxWorks()
    {
        foreach (var (key, car) in Cars)
        {
            var torque = car.BaseEngineInfo.BaseTorqueCurve!;
            var (idle, end) = (torque.First.Time, torque.Last.Time);
            Check(torque.Length >= 2 && idle > 0 && idle < car.BaseRedlineRPM && car.BaseRedlineRPM < end, "BaseTorqueCurve", $"idle {idle}, redline {car.BaseRedlineRPM}, last key {end}");
            // Power is proportional to RPM times torque, so the constant left out does not move
            // the peak. Whole RPM are tried from idle to just below the last key: 800 and 7000
            // give 800 to 6999.
            var peak = Enumerable.Range((int)idle, (int)(end - idle)).MaxBy(rpm => rpm * torque.Evaluate(rpm));
            Check(peak < car.BaseRedlineRPM, "BaseTorqueCurve", $"the most power comes at {peak} RPM, behind the redline");

            var box = car.BaseGearBoxInfo;
            Check(box.GearRatios.Length >= 2 && box.GearRatios.Length == box.DebugChangeGearAtMPH.Length, "DebugChangeGearAtMPH", "must be as long as GearRatios");
            // The slot counts at the last level, one entry for each matching row of the tier. Max
            // below throws on an empty list, so the tier needs at least one transmission row.
            var slots = rows.Slots.Where(row => row.Component == CarComponentTypeEnum.TRANSMISSION && row.Tier == car.baseCarTier).Select(row => row.SlotsByLevels[^1]).ToList();
            // The shift time with all levels and slots filled. The largest slot count is taken for
            // each rarity on its own, so the sum assumes at least as many parts as any single row
            // allows. A delay of 300, levels adding up to -150 and 2 parts of -20 leave 110, which
            // passes.
            var shift = box.ClutchDelay + car.Components[CarComponentTypeEnum.TRANSMISSION].List.Sum(level => level.GearShiftTimeDifference)
                + CarUpgrades.ValidRarities.Sum(rarity => slots.Max(counts => counts[(int)rarity]) * config.Items![CarComponentTypeEnum.TRANSMISSION][rarity].GearShiftTimeDifference);
            Check(shift > 0 && box.ClutchDelayFirstGear > 0, "ClutchDelay", $"{shift} ms with everything fitted");
            Check(car.BaseTyreDInfo.FrontAxleDriven || car.BaseTyreDInfo.RearAxleDriven, "RearAxleDriven", "no driven axle");
            Check(car.BaseChassisInfo.LongitudinalBodyRollScaleFactor > 0, "LongitudinalBodyRollScaleFactor", "must be above 0");

            // The game reads 100 samples: the one behind the best launch must still be 0.
            var spin = car.BaseTyreDInfo.RPMVsExtraWheelSpinCurve!;
            // 100 samples have 99 gaps between them, so the last term is one gap. Idle 1000, last
            // key 7930 and best launch 4000 give 4000 + 450 + 70 = 4520.
            var free = car.OptimalLaunchRPM + 450 + (end - idle) / 99;
            Check(spin.First.Time == idle && spin.Last.Time == end && spin.Last.Value > 0, "RPMVsExtraWheelSpinCurve", "must rise between idle and the last torque key");
            Check(Enumerable.Range(0, 51).All(step => spin.Evaluate(idle + step * (free - idle) / 50) == 0), "RPMVsExtraWheelSpinCurve", $"must be 0 up to {free:0} RPM");

            void Check(bool isRight, string field, string what) => faults.Check(isRight, Database, key, field, what);
        }
    }

    public void EveryTruckIsAsFastAsItsIndexSaysAndGainsByEachFirstLevel()
    {
        var favourites = new HashSet<CarComponentTypeEnum>();
        foreach (var (key, car) in Cars)
        {
            var stock = TruckPerformance.Of(car, new CarUpgradeSetup());
            faults.Check(stock.QuarterMileTime is > 0 and < 40, Database, key, "all", $"needs {stock.QuarterMileTime} s for the quarter mile");
            // Data that alters the driven index calls for a new BasePerformanceIndex as well.
            // MathF.Round sends halves to the even number: 412.5 becomes 412.
            faults.Check(stock.Index == (int)MathF.Round(car.BasePerformanceIndex * car.PowerFactor), Database, key, "BasePerformanceIndex", $"is {car.BasePerformanceIndex}, driven {stock.Index}");

            var gains = CarUpgrades.ValidUpgrades.ToDictionary(component => component, component =>
            {
                // A fresh setup for each component keeps the gains apart, with only this one at
                // level 1. A quarter mile cut from 14.50 s to 14.30 s is a gain of 0.20; a
                // negative gain means slower.
                var tuned = new CarUpgradeSetup();
                tuned.UpgradeStatus[component] = 1;
                return stock.QuarterMileTime - TruckPerformance.Of(car, tuned).QuarterMileTime;
            });
            // Collected from all cars, on sale or not, while the least gain below is asked only of
            // trucks that can be bought.
            favourites.Add(gains.MaxBy(gain => gain.Value).Key);
            if (rows.ShopTrucks.Exists(row => row.ConfigKey == key && row.CanBuyForCurrency))
            {
                foreach (var (component, gain) in gains)
                    faults.Check(gain >= 0.02f, Database, key, $"Components/{component}", $"the first level gains only {gain:0.000} s");
            }
        }
        faults.Check(favourites.Count >= 4, Database, "Cars", "Components", $"only {string.Join(", ", favourites)} are the best first purchase of any truck");
    }

    public void EveryTruckKeepsWhatTheShopPromises()
    {
        foreach (var (key, car) in Cars)
        {
            var truck = new CarPhysics();
            // The creator writes its results into truck, so the ratio below can be read only after
            // this call.
            new CarPhysicsSetupCreator(car, truck).InitialiseCarPhysics();
            faults.Check(truck.HorsePowerDisplayRatio is > 0.97f and < 1.03f, Database, key, "FlyWheelPower", $"is {truck.HorsePowerDisplayRatio:P0} of what the engine has");
            // All components move up together from level 0 to 5, and the six resulting indexes
            // must rise; a step that lowers the index shows up here.
            faults.CheckRising(Database, key, "Components/points with all at level 0 to 5", Enumerable.Range(0, 6).Select(level => (float)TruckPerformance.Of(
                car, new CarUpgradeSetup { UpgradeStatus = CarUpgrades.ValidUpgrades.ToDictionary(component => component, _ => level) }).Index));
        }
        // Within a tier the points must rise with the price: trucks at 1000 and 2000 silver with
        // 300 and 290 points are a fault. Trucks not sold for silver stay out.
        foreach (var tier in rows.ShopTrucks.Where(row => row.CanBuyForSilver).GroupBy(row => Cars[row.ConfigKey].baseCarTier))
            faults.CheckRising(Economy, $"ShopTrucks/{tier.Key}", "Silver/points by price", tier.OrderBy(row => row.Silver).Select(row => (float)Cars[row.ConfigKey].BasePerformanceIndex));
    }

    /// <summary>
    /// Gathers trucks from the shop, the races and the loyalty rewards for the slot check. Shop
    /// rows are wrapped with only ConfigKey and Stars set, so a caller must not rely on other
    /// fields. The races and rewards listed here must have a truck.
    /// </summary>
    IEnumerable<TruckServerData> TrucksOfTheGame() =>
        rows.ShopTrucks.Select(row => new TruckServerData { ConfigKey = row.ConfigKey, Stars = row.Stars })
            .Concat(rows.Story.Concat(rows.Ladder).Concat(rows.Series).Select(race => race.Truck!))
            .Concat(rows.LoyaltyGoldChestTrucksRewards.Concat(rows.LoyaltySilverChestTrucksRewards).Select(row => row.Reward.Truck!));
}
