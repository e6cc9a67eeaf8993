/*
 * Sells upgrades, parts and chests. An upgrade asked for by car model is sent round as an event,
 * and Upgrade waits for the status that comes back through a callback; the overload that takes
 * server data checks level and money and asks the backend itself. The model's level rises only
 * after success: at once for gold, and at the delivery for cash. Parts and chests change no model
 * here, and their callers get only the outcome.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.Store.Deliveries;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core;

// Upgrades, parts and chests.
partial class StoreManager
{
    public async Task<StoreManagerStatus> BuyUpgrade(CarModel carModel, CarComponentTypeEnum componentType)
    {
        var component = carModel.Components[componentType];
        // Taken before the wait: from a BoughtLevel of 2 the purchase asks for 3, and 3 is what is
        // set afterwards, whatever the model holds by then.
        var level = component.BoughtLevel.Value + 1;
        // The gold is gone before the upgrade is there: that would look like somebody who cannot pay for the nitrous.
        using var lesson = Managers.Tutorial.HoldStep();
        var status = await Upgrade(carModel, componentType, forGold: true);
        if (status == StoreManagerStatus.Successful)
        {
            component.SetBoughtLevel(level);
            carModel.RefreshPerformance();
        }
        return status;
    }

    /// <summary>
    /// Leaves BoughtLevel alone: the paid level becomes a delivery, and Deliver sets it when that
    /// is skipped.
    /// </summary>
    public async Task<(StoreManagerStatus Status, Delivery? Delivery)> OrderUpgrade(CarModel carModel, CarComponentTypeEnum componentType)
    {
        var status = await Upgrade(carModel, componentType, forGold: false);
        return (status, status == StoreManagerStatus.Successful ? deliveriesManager.Order(carModel, componentType) : null);
    }

    /// <summary>
    /// Goes round through the garage's states, of which one makes the purchases: it lets through one at a time, and may have
    /// something to say first.
    /// </summary>
    static async Task<StoreManagerStatus> Upgrade(CarModel carModel, CarComponentTypeEnum componentType, bool forGold)
    {
        var component = carModel.Components[componentType];
        // Three sides may answer: the callback, the cancelled profile token, and the check below
        // that finds no taker. Hence TrySetResult everywhere: the first answer counts and later
        // ones are ignored, where SetResult would throw.
        var answer = new TaskCompletionSource<StoreManagerStatus>();
        // A player who starts anew gets no answer any more.
        await using var restart = Managers.Profiles.CancellationToken.Register(() => answer.TrySetResult(StoreManagerStatus.Fail));
        MenuEventHelper.BuyUpgrade(
            carModel.TruckServerData!, component, component.BoughtLevel.Value + 1, forGold, status => answer.TrySetResult(status));
        if (!await IsTakenUp())
            answer.TrySetResult(StoreManagerStatus.Fail);
        // There is no time limit once the event is taken up, for the player may first have a
        // question to answer.
        return await answer.Task;
    }

    /// <summary>Nobody hears a purchase that comes while the screen is left, and nobody would ever answer it.</summary>
    static async Task<bool> IsTakenUp()
    {
        // With no event on the blackboard the purchase counts as not taken up, and Upgrade ends
        // with Fail unless the callback has already answered.
        if (DraylineBlackboard.BuyUpgradeEvent is not { } waiting)
            return false;
        // As long as a condition remembers its event.
        await Platform.Loop.NextFrame();
        await Platform.Loop.NextFrame();
        // Gone, or replaced by a newer event: somebody has taken this one, and the callback will
        // bring the answer.
        if (DraylineBlackboard.BuyUpgradeEvent != waiting)
            return true;
        // Still there after two frames. It is removed so that it cannot start a purchase later,
        // when the caller has already been told Fail.
        DraylineBlackboard.BuyUpgradeEvent = null;
        return false;
    }

    public async Task<StoreManagerStatus> Deliver(CarModel carModel, CarComponentTypeEnum componentType, bool useBlocker)
    {
        var component = carModel.Components[componentType];
        // The ordered level is the one after the bought one, fixed before the question and the
        // request.
        var level = component.BoughtLevel.Value + 1;
        var key = (carModel, componentType);
        if (!deliveriesManager.ComponentsDeliveries.TryGetValue(key, out var delivery))
            return NothingToDeliver($"{componentType} of {carModel.PrefabName}");
        if (await AgreeToSkip(delivery) is { } refusal)
            return refusal;

        // Another request may still have its waiting window up; this one covers the screen only
        // after that is gone.
        if (useBlocker)
            await Platform.Loop.Until(
                static () => Managers.Windows.FindWindow<ServerWaitingWindow>() is not { IsShowing: true }, token: Managers.Profiles.CancellationToken);
        // A using of null does nothing, so without useBlocker the screen is left to the caller.
        using var blocker = useBlocker ? GlobalWindowBlockerDisposable.SetBlockerWithWaiter(useFade: true) : null;
        // The price is read at the moment of the call, not when the question was put.
        var isDelivered = await Backend
            .ProfileTruckUpgradeDeliver(carModel.TruckServerData!, componentType, level, delivery.SkipGoldPrice.CurrentValue).SuppressThrow();
        if (!isDelivered)
            return StoreManagerStatus.Fail;
        // The delivery may have ended by itself while the backend answered, and then the manager
        // is not asked again. The level is set in either case; being an absolute number, it cannot
        // go up twice.
        if (deliveriesManager.ComponentsDeliveries.ContainsKey(key))
            deliveriesManager.Deliver(carModel, componentType);
        component.SetBoughtLevel(level);
        carModel.RefreshPerformance();
        return StoreManagerStatus.Successful;
    }

    /// <summary>
    /// Levels from 1 to MaxLevel + 1 are let through: with a MaxLevel of 5, level 6 passes and 7 is
    /// logged and fails. Money is checked next, and only then is the backend asked.
    /// </summary>
    public async Task<StoreManagerStatus> BuyUpgrade(
        TruckServerData truck, TruckUpgradeStoreConfigServerData upgradeStoreConfigServerData, int level, bool forGold)
    {
        // Beyond the list everything would be free.
        if (level < 1 || level > upgradeStoreConfigServerData.MaxLevel + 1)
        {
            _logger.LogError($"Level {level} of {upgradeStoreConfigServerData.ComponentType} is not for sale");
            return StoreManagerStatus.Fail;
        }
        if (Managers.Currency.NotEnoughMoneyToBuyUpgrade(upgradeStoreConfigServerData, level, forGold) > 0)
        {
            _ShowNotEnoughWindow(forGold);
            return StoreManagerStatus.NotEnoughMoney;
        }
        UISounds.Play(SoundsEnum.ClickBuy);
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter(useFade: true);
        var isBought = await Backend.ProfileUpgradeBuy(truck, upgradeStoreConfigServerData.ComponentType, level, forGold).SuppressThrow();
        return isBought ? StoreManagerStatus.Successful : StoreManagerStatus.Fail;
    }

    public async Task<bool> PartInstall(
        TruckServerData truckServerData, CarTierEnum truckTier, CarItemSlotModel slotToInstall, int slotToInstallLevel, int silverPrice)
    {
        if (Managers.Currency.NotEnoughMoneyToInstallPart(silverPrice) > 0)
        {
            _ShowNotEnoughWindow(forGold: false);
            return false;
        }
        // A slot without a part gives false before the backend is asked, and without any message.
        // True means only that the backend agreed; the slot is not changed here.
        return slotToInstall.CarItemModel.ItemConfigServerData is { } part && await Backend.ProfileTruckItemInstall(
            truckServerData, truckTier, slotToInstall.ComponentType, slotToInstall.Level, part.ItemId, slotToInstallLevel,
            slotToInstall.RarityType).SuppressThrow();
    }

    /// <summary>
    /// Costs gold where installing costs silver. The backend gets the part, its rarity and the
    /// count, but not the slot's component and level as it does for an install.
    /// </summary>
    public async Task<bool> PartRemove(
        TruckServerData truckServerData, CarTierEnum truckTier, CarItemSlotModel slotToUninstall, int slotToUninstallLevel, int goldPrice)
    {
        if (Managers.Currency.NotEnoughMoneyToUninstallPart(goldPrice) > 0)
        {
            _ShowNotEnoughWindow(forGold: true);
            return false;
        }
        return slotToUninstall.CarItemModel.ItemConfigServerData is { } part && await Backend.ProfileTruckItemUninstall(
            truckServerData, truckTier, part.ItemId, slotToUninstallLevel, slotToUninstall.RarityType).SuppressThrow();
    }

    /// <summary>
    /// The backend call is passed as a function, not as a running task, so nothing is sent before
    /// BuyChest has checked the gold.
    /// </summary>
    public Task<(StoreManagerStatus Status, ChestContains? Contains)> BuyPartsChest(GlobalConfigServerData chestConfigServerData) =>
        BuyChest(Managers.Currency.NotEnoughGoldToBuyPartsChest(chestConfigServerData), Backend.ChestPartsOpen);

    public Task<(StoreManagerStatus Status, ChestContains? Contains)> BuyTruckChest(GlobalConfigServerData chestConfigServerData, bool isGold) =>
        BuyChest(Managers.Currency.NotEnoughGoldToBuyTruckChest(chestConfigServerData, isGold), async () => await Backend.ChestTruckOpen(isGold));

    async Task<(StoreManagerStatus Status, ChestContains? Contains)> BuyChest(
        int missingGold, Func<Task<ProfileAndChestContainsResponse?>> open)
    {
        if (missingGold > 0)
        {
            _ShowNotEnoughWindow(forGold: true);
            return (StoreManagerStatus.NotEnoughMoney, null);
        }
        // Only here does the request start; ContentsOf makes the status and the contents out of
        // it.
        return await ChestsManager.ContentsOf(open());
    }
}
