/*
 * Pins down the rules of the economy with small hand-made inputs: prices, fuel, ranks, merging,
 * difficulty and distances. The cases sit on the borders where a rule changes, so a rounding or
 * comparison that shifts by one breaks a test.
 */
using Drayline.Config;
using Drayline.Economy;
using Newtonsoft.Json.Linq;
using Velmora.Helpers;

namespace Drayline.Rules.Tests.Economy;

public class PriceTests
{
    static readonly FuelConfigServerData fuel = new() { FuelMax = 5, FuelDelta = 1, FuelDeltaTime = 600 };

    /// <summary>
    /// Below 300 seconds skipping is free. From there each whole minute costs 2 gold and a started
    /// one adds a single gold: 601 seconds are 10 minutes and a rest, 20 + 1 = 21.
    /// </summary>
    [Theory]
    [InlineData(299.5, 0)]
    [InlineData(300, 10)]
    [InlineData(300.5, 11)]
    [InlineData(600, 20)]
    [InlineData(601, 21)]
    public void SkippingADeliveryCostsWholeMinutesAndOneForTheRest(double seconds, int gold) =>
        Assert.Equal(gold, Prices.SkipDelivery(
            new GlobalConfigServerData { DeliveryFreeTime = 300, DeliveryPriceGoldForMinute = 2 }, TimeSpan.FromSeconds(seconds)));

    /// <summary>
    /// The arguments are the fuel, the time of the next refill and the present time. In the second
    /// case refills fall due at 1000, 1600, 2200, 2800 and 3400; the fifth fills the tank, so the
    /// stamp stays at 3400.
    /// </summary>
    [Theory]
    [InlineData(3, 1000, 1030, 4, 1600)] // one refill is due
    [InlineData(0, 1000, 8200, 5, 3400)] // after two hours the tank is full and its stamp stays
    [InlineData(5, 1000, 8200, 5, 1000)]
    [InlineData(9, 1000, 8200, 9, 1000)] // bought fuel above the limit stays
    [InlineData(2, 1000, 999, 2, 1000)]
    public void FuelComesBackStepByStep(int count, int next, int now, int newCount, int newNext)
    {
        FuelRefill.CatchUp(fuel, now, ref count, ref next);

        Assert.Equal((newCount, newNext), (count, next));
    }

    [Fact]
    public void AFullTankStartsItsClockWhenFuelIsTaken()
    {
        // The stamp 7 is stale, as a full tank has no refill running. Taking fuel at 1000 sets it
        // to 1000 + 600; the second take finds a running clock and must not restart it.
        int count = 5, next = 7;

        Assert.True(FuelRefill.TryTake(fuel, 2, 1000, ref count, ref next));
        Assert.Equal((3, 1600), (count, next));
        Assert.True(FuelRefill.TryTake(fuel, 1, 1100, ref count, ref next));
        Assert.Equal((2, 1600), (count, next));
        // Only 2 are left, so taking 3 is refused and neither value changes.
        Assert.False(FuelRefill.TryTake(fuel, 3, 1200, ref count, ref next));
        Assert.Equal((2, 1600), (count, next));
    }

    /// <summary>
    /// Rank n begins at 100 times n squared. Rank 5 begins at 2500 and rank 6 at 3600, a span of
    /// 1100. For int.MaxValue the next rank would begin at 2148322500, beyond the range of int, yet
    /// the span must come out right.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 100)]
    [InlineData(99, 0, 99, 100)]
    [InlineData(100, 1, 0, 300)]
    [InlineData(2500, 5, 0, 1100)]
    [InlineData(6604899, 256, 51299, 51300)] // the square root alone says 257
    [InlineData(int.MaxValue, 4634, 88047, 926900)]
    public void RanksBeginAtTheirSquares(int experience, int rank, int into, int span) =>
        Assert.Equal((rank, into, span), new RankConfigServerData { RankK = 100 }.GetRankData(experience));

    [Fact]
    public void PricesStandOnlyWhereBothListsHaveThem()
    {
        var row = new TruckUpgradeStoreConfigServerData { Silver = [1, 2, 3, 4, 5], Gold = [6, 7, 8, 9] };

        // MaxLevel is the last index both lists have, not a count: 5 and 4 prices give 3. Index 4
        // has a silver price but no gold, so it yields 0 for silver as well.
        Assert.Equal(3, row.MaxLevel);
        Assert.Equal((4, 9), (row.SilverPriceForUpgrade(3), row.GoldPriceForUpgrade(3)));
        Assert.Equal((0, 0), (row.SilverPriceForUpgrade(4), row.GoldPriceForUpgrade(-1)));
    }

    [Fact]
    public void LooksCostByRuleOrByTheirOwnRow()
    {
        var warnings = new List<string>();
        var prices = new LookPrices(new AdditionalConfig
        {
            TunePrices = [new TunePrice { Component = CustomizablePart.Bumper, BasePrice = 50 }],
            PaintCost = [new PaintConfigServerData { PaintType = CarPaintTypeEnum.Satin, PaintIndex = 2, Silver = 70, Gold = 9 }],
            CustomizationPrice =
            [
                new CustomizationPrice { PrefabName = "Crane", Type = CustomizablePart.Bumper, Position = 3, Gold = 20 },
                new CustomizationPrice { PrefabName = "Crane", Type = CustomizablePart.Bumper, Position = 3, Gold = 30 },
            ],
            Globals = new GlobalConfigServerData { TruckDecalBaseSilverCost = 100 },
        }, warnings.Add);

        // Position 3 is stored under variant 2, so positions count from 1 and variants from 0. The
        // first of two equal rows wins, hence 20 gold below and not 30.
        Assert.Equal(["CustomizationPrice, Crane: key (Bumper, 2) already added, skipping"], warnings);
        Assert.Equal(new ItemCost(0, 450), prices.PartVariant("Tug", CarTierEnum.TIER_3, CustomizablePart.Bumper, 2));
        Assert.Equal(new ItemCost(20, 0), prices.PartVariant("Crane", CarTierEnum.TIER_3, CustomizablePart.Bumper, 2));
        // The row has both prices, and silver is the one charged. The first number of ItemCost is
        // gold, the second silver.
        Assert.Equal(new ItemCost(0, 70), prices.Repaint(CarPaintTypeEnum.Satin, 2));
        Assert.Equal(new ItemCost(0, 200), prices.Decal(CarTierEnum.TIER_2));
        Assert.Throws<InvalidOperationException>(() => prices.Repaint(CarPaintTypeEnum.Satin, 3));
    }

    [Fact]
    public void TheDynamicPartOfTheEconomyWins()
    {
        // Objects merge member by member, but arrays are replaced whole, even by an empty one, so
        // B is gone from Rows. A null does not overwrite a value, yet is added under a new name.
        // Names are case-sensitive: fuel stands beside Fuel.
        var economy = JObject.Parse("""{"Fuel":{"FuelMax":5,"FuelDelta":1},"List":[1,2,3],"Kept":7,"Rows":[{"A":1,"B":2}]}""");
        var today = JObject.Parse("""{"Fuel":{"FuelMax":9},"List":[],"Kept":null,"fuel":1,"New":null,"Rows":[{"A":3}]}""");

        Assert.Equal(
            """{"Fuel":{"FuelMax":9,"FuelDelta":1},"List":[],"Kept":7,"Rows":[{"A":3}],"fuel":1,"New":null}""",
            ConfigMerge.Merge(economy, today).ToString(Newtonsoft.Json.Formatting.None));
    }

    [Theory]
    [InlineData(50, Difficulty.Easy)]
    [InlineData(49, Difficulty.Challenging)]
    [InlineData(0, Difficulty.Challenging)]
    [InlineData(-1, Difficulty.Hard)]
    [InlineData(-50, Difficulty.Hard)]
    [InlineData(-51, Difficulty.Extreme)]
    public void TheLeadInPointsTellsTheDifficulty(int lead, Difficulty difficulty)
    {
        // Each bound belongs to the easier side: a lead of exactly 50 is still Easy. The entry for
        // tier 2 must not affect the question about tier 1.
        var config = new Config.Config
        {
            DifficultyRanges = new DifficultyRanges { DifferenceForEasy = 50, DifferenceForChallenging = 0, DifferenceForHard = -50 },
            TierDifficultyRanges = new CarTierEnumDifficultyRangesDictionary { [CarTierEnum.TIER_2] = new DifficultyRanges() },
        };

        Assert.Equal(difficulty, DifficultyHelper.Calculate(config, 500 + lead, 500, CarTierEnum.TIER_1));
    }

    [Theory]
    [InlineData(201, RaceDistanceTypeEnum.EighthMile)]
    [InlineData(402, RaceDistanceTypeEnum.QuarterMile)]
    [InlineData(804, RaceDistanceTypeEnum.HalfMile)]
    [InlineData(805, RaceDistanceTypeEnum.Mile)]
    public void DistancesHaveTheirClasses(int metres, RaceDistanceTypeEnum distance) =>
        Assert.Equal(distance, RaceDistanceHelper.Calculate(metres));
}
