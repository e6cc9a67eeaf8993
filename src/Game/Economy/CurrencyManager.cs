/*
 * Tells whether the current profile can pay a price, and how much is missing. The NotEnough
 * methods return price minus balance: a positive result is the shortfall, zero or less means
 * affordable. Several IsEnough methods just test that result for being below 1. Balances are read
 * anew at each call, and nothing is spent here.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models.TrucksStore;

namespace Drayline.Core;

public sealed class CurrencyManager : ICurrencyManager
{
    /// <summary>
    /// Without a current profile the balance counts as 0, so a positive price is out of reach.
    /// </summary>
    static int Gold => Managers.Profiles.Current?.Gold ?? 0;

    static int Cash => Managers.Profiles.Current?.Silver ?? 0;

    public bool IsEnoughGold(int gold) => Gold >= gold;

    /// <summary>
    /// A price of 0 answers false, however much the player has: 500 gold against a price of 500
    /// gives true, against 0 false.
    /// </summary>
    public bool IsEnoughMoneyToBuyTruck(StoreTruck storeTruck, bool forGold) =>
        (forGold ? storeTruck.Config.Gold : storeTruck.Config.Silver) != 0 && NotEnoughMoneyToBuyTruck(storeTruck, forGold) < 1;

    public bool IsEnoughMoneyToBuyUpgrade(TruckUpgradeStoreConfigServerData prices, int level, bool forGold) =>
        NotEnoughMoneyToBuyUpgrade(prices, level, forGold) < 1;

    public bool IsEnoughGoldToBuyTruckChest(GlobalConfigServerData globals, bool isGoldChest) =>
        NotEnoughGoldToBuyTruckChest(globals, isGoldChest) < 1;

    public bool IsEnoughGoldToRefuel(FuelConfigServerData fuel) => NotEnoughGoldToRefuel(fuel) < 1;

    public bool IsEnoughFundsToTruckCustomize(ItemCost itemsCost, bool forGold) =>
        forGold ? Gold >= itemsCost.Gold : Cash >= itemsCost.Cash;

    public bool IsEnoughGoldToBuyChips(int goldCost) => Gold >= goldCost;

    public int NotEnoughMoneyToBuyTruck(StoreTruck storeTruck, bool forGold) =>
        forGold ? storeTruck.Config.Gold - Gold : storeTruck.Config.Silver - Cash;

    /// <summary>
    /// The price lookup takes the level less one, so level 1 asks for entry 0.
    /// </summary>
    public int NotEnoughMoneyToBuyUpgrade(TruckUpgradeStoreConfigServerData prices, int level, bool forGold) =>
        forGold ? prices.GoldPriceForUpgrade(level - 1) - Gold : prices.SilverPriceForUpgrade(level - 1) - Cash;

    public int NotEnoughGoldToBuyPartsChest(GlobalConfigServerData globals) => globals.ItemsChestPrice - Gold;

    public int NotEnoughGoldToBuyTruckChest(GlobalConfigServerData globals, bool isGoldChest) =>
        (isGoldChest ? globals.GoldChestPrice : globals.SilverChestPrice) - Gold;

    public int NotEnoughGoldToRefuel(FuelConfigServerData fuel) => fuel.FuelRefuelGoldCost - Gold;

    public int NotEnoughMoneyToInstallPart(int cashPrice) => cashPrice - Cash;

    public int NotEnoughMoneyToUninstallPart(int goldPrice) => goldPrice - Gold;

    public int NotEnoughGoldToChangeName() => ConfigManager.AdditionalConfig.Globals.NicknameChangeGold - Gold;
}
