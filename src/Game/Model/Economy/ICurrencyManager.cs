using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models.TrucksStore;

namespace Drayline.Core;

/// <summary>
/// Tells before a purchase whether the player can pay, and how much is missing: 0 or less when nothing is. Trucks, upgrades and
/// looks cost gold or cash, chests and fuel cost gold.
/// </summary>
public interface ICurrencyManager
{
    bool IsEnoughGold(int gold);
    bool IsEnoughMoneyToBuyTruck(StoreTruck storeTruck, bool forGold);
    bool IsEnoughMoneyToBuyUpgrade(TruckUpgradeStoreConfigServerData prices, int level, bool forGold);
    bool IsEnoughGoldToBuyTruckChest(GlobalConfigServerData globals, bool isGoldChest);
    bool IsEnoughGoldToRefuel(FuelConfigServerData fuel);
    bool IsEnoughFundsToTruckCustomize(ItemCost itemsCost, bool forGold);
    bool IsEnoughGoldToBuyChips(int goldCost);
    int NotEnoughMoneyToBuyTruck(StoreTruck storeTruck, bool forGold);

    /// <param name="level">From 1.</param>
    int NotEnoughMoneyToBuyUpgrade(TruckUpgradeStoreConfigServerData prices, int level, bool forGold);

    int NotEnoughGoldToBuyPartsChest(GlobalConfigServerData globals);
    int NotEnoughGoldToBuyTruckChest(GlobalConfigServerData globals, bool isGoldChest);
    int NotEnoughGoldToRefuel(FuelConfigServerData fuel);
    int NotEnoughMoneyToInstallPart(int cashPrice);
    int NotEnoughMoneyToUninstallPart(int goldPrice);
    int NotEnoughGoldToChangeName();
}
