using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Profiles;
using Drayline.Store.Deliveries;

namespace Drayline.Core;

/// <summary>
/// Spends the player's money in the garage. Each action tells how it ended; when money is short it leads to the shop by itself,
/// and whatever the backend refused has been told to the player. Nothing changes here before the backend has agreed.
/// </summary>
public interface IStoreManager
{
    /// <summary>A truck for gold: it is the player's at once, and selected.</summary>
    Task<(StoreManagerStatus Status, CarModel? Truck)> Buy(StoreTruck storeTruck);

    /// <summary>A truck for cash: it arrives later.</summary>
    Task<(StoreManagerStatus Status, (CarModel? Truck, Delivery? Delivery) Order)> Order(StoreTruck storeTruck);

    /// <summary>Ends a truck's delivery; gold pays for what is left of the way.</summary>
    Task<StoreManagerStatus> Deliver(CarModel carModel);

    /// <summary>The next level of a component for gold: it is there at once.</summary>
    Task<StoreManagerStatus> BuyUpgrade(CarModel carModel, CarComponentTypeEnum componentType);

    /// <summary>The next level for cash: it arrives later.</summary>
    Task<(StoreManagerStatus Status, Delivery? Delivery)> OrderUpgrade(CarModel carModel, CarComponentTypeEnum componentType);

    /// <param name="useBlocker">Off when the caller covers the screen itself.</param>
    Task<StoreManagerStatus> Deliver(CarModel carModel, CarComponentTypeEnum componentType, bool useBlocker);

    Task<StoreManagerStatus> SellTruck(CarModel truckModel);

    /// <summary>Only pays: whoever calls it changes the truck.</summary>
    /// <param name="level">From 1.</param>
    Task<StoreManagerStatus> BuyUpgrade(
        TruckServerData truck, TruckUpgradeStoreConfigServerData upgradeStoreConfigServerData, int level, bool forGold);

    /// <param name="slotToInstallLevel">Parts of this rarity in the component, this one included.</param>
    Task<bool> PartInstall(
        TruckServerData truckServerData, CarTierEnum truckTier, CarItemSlotModel slotToInstall, int slotToInstallLevel, int silverPrice);

    /// <param name="slotToUninstallLevel">Parts of this rarity in the component, this one included.</param>
    Task<bool> PartRemove(
        TruckServerData truckServerData, CarTierEnum truckTier, CarItemSlotModel slotToUninstall, int slotToUninstallLevel, int goldPrice);

    Task<(StoreManagerStatus Status, ChestContains? Contains)> BuyPartsChest(GlobalConfigServerData chestConfigServerData);

    /// <summary>Both kinds cost gold.</summary>
    Task<(StoreManagerStatus Status, ChestContains? Contains)> BuyTruckChest(GlobalConfigServerData chestConfigServerData, bool isGold);

    /// <summary>Says what is missing, above everything else, and ends when the player has read it.</summary>
    Task ShowNotEnoughWindowAsync(bool forGold, int amount);
}
