/*
 * Checks rewards and prices on the models alone, without opening a window. Chests and possible
 * rewards are turned into lists of collectibles, a part is asked for its texts, and
 * CurrencyManager is asked about sums right at a price. Parts and prices are taken from
 * PlayerStage's economy, so most expectations follow the config.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Game.Tests.Model;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Utils.Extensions;

namespace Drayline.Game.Tests.Economy;

public sealed class RewardTests : IDisposable
{
    readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Reduces each reward to type and amount, so that whole lists can be compared, order included.
    /// </summary>
    static IEnumerable<(RewardType, int)> Told(IEnumerable<Collectible> rewards) => rewards.Select(reward => (reward.Type, reward.Amount));

    [Fact]
    public void AChestIsShownInTheOrderOfItsWindow()
    {
        var part = PlayerStage.Economy.Items.First(row => row.Rarity == CarItemRarityEnum.Rare);
        // The negative gold must give no entry at all, just like an amount of zero. A part or
        // truck named by its id has the amount 0.
        var chest = new ChestContains { Silver = 100, Gold = -3, Fuel = 5, Exp = 20, Items = [part.ItemId], Trucks = [PlayerStage.Truck("T1_Grendal_G63", "a")] };
        Assert.Equal(
            [(RewardType.Cash, 100), (RewardType.Fuel, 5), (RewardType.Respect, 20), (RewardType.ItemRare, 0), (RewardType.Truck, 0)],
            Told(chest.ToCollectibles()));
        // This list leaves out fuel and experience as well as trucks.
        Assert.Equal([(RewardType.Cash, 100), (RewardType.ItemRare, 0)], Told(chest.ToCollectiblesExcludingTrucks()));
        Assert.Equal([(ResourceTypeEnum.Silver, 100), (ResourceTypeEnum.Fuel, 5)], chest.ToResourceTypes().Select(pair => (pair.Key, pair.Value)));
        // An empty chest gives a single Nothing entry, not an empty list.
        Assert.Equal([(ResourceTypeEnum.Nothing, 0)], new ChestContains().ToResourceTypes().Select(pair => (pair.Key, pair.Value)));

        Assert.Equal(
            [(RewardType.Gold, 5), (RewardType.Cash, 100), (RewardType.ItemRare, 2)],
            Told(new PossibleReward { Gold = 5, Silver = 100, rare = 2 }.ToCollectibles()));
    }

    [Fact]
    public void APartSaysWhatItIs()
    {
        var row = PlayerStage.Economy.Items.First(row => row.Component == CarComponentTypeEnum.ENGINE && row.Rarity == CarItemRarityEnum.Epic);
        var part = new CollectibleItem(row.ItemId, randomComponent: true);
        // The random flag changes only the component to show; name and brand still come from the
        // row.
        Assert.Equal(("ENGINE", row.Brand, CarComponentTypeEnum.RANDOM), (part.Name, part.Brand, part.ComponentToShow));
        Assert.Equal(["CarItemsRarity/Epic", "UpgradeNames/Engine"], part.CollectMessage.TermParamsNamed.Values);

        var parts = new CollectibleItem(0, 2, 5);
        Assert.Equal((RewardType.ItemRare, 5), (parts.Type, parts.Amount));
        Assert.Throws<KeyNotFoundException>(() => new CollectibleItem("nobody makes this", false));
    }

    [Fact]
    public void ThePlayerCanPayExactlyThePrice()
    {
        stage.Apply();
        var money = new CurrencyManager();
        var truck = stage.Player.TrucksStoreModel.Trucks.SelectMany(tier => tier.Value).First(truck => truck.Silver > 0);
        stage.Profile.Silver = truck.Silver;
        Assert.True(money.IsEnoughMoneyToBuyTruck(truck, forGold: false));
        // One below the price is too little, and the missing amount is exactly 1.
        stage.Profile.Silver--;
        Assert.Equal((false, 1), (money.IsEnoughMoneyToBuyTruck(truck, false), money.NotEnoughMoneyToBuyTruck(truck, false)));

        var prices = PlayerStage.Economy.TruckUpgrades[0];
        // Levels count from 1 and the price list from 0, so level 2 costs Silver[1]. A level above
        // MaxLevel has no price and is refused without an exception.
        stage.Profile.Silver = prices.Silver[1];
        Assert.Equal((true, 0), (money.IsEnoughMoneyToBuyUpgrade(prices, 2, false), money.NotEnoughMoneyToBuyUpgrade(prices, 2, false)));
        Assert.False(money.IsEnoughMoneyToBuyUpgrade(prices, prices.MaxLevel + 1, false));
    }
}
