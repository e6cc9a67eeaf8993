/*
 * Buys, orders, delivers and sells trucks, and leads to the shop when money is short. Buy and
 * Order share one private method, in which forGold decides the currency and whether the new truck
 * is selected; Order then hands the truck to the deliveries manager. Skipping a delivery goes
 * through AgreeToSkip, for trucks and components alike. Most blockers are held until their method
 * returns, so the screen is freed on failure too.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.Store.Deliveries;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;

namespace Drayline.Core;

/// <summary>
/// Every action goes the same way: is there enough money, does the player mean it, cover the screen, ask the backend, and only
/// then change the models.
/// </summary>
public sealed partial class StoreManager(IDeliveriesManager deliveriesManager) : IStoreManager
{
    static readonly ILogger _logger = LoggingService.GetLogger<StoreManager>();

    public Task<(StoreManagerStatus Status, CarModel? Truck)> Buy(StoreTruck storeTruck) => Buy(storeTruck, forGold: true);

    public async Task<(StoreManagerStatus Status, (CarModel? Truck, Delivery? Delivery) Order)> Order(StoreTruck storeTruck)
    {
        var (status, truck) = await Buy(storeTruck, forGold: false);
        // The truck alone decides, for the private Buy returns one only together with Successful.
        return truck is null ? (status, default) : (status, (truck, deliveriesManager.Order(truck)));
    }

    async Task<(StoreManagerStatus Status, CarModel? Truck)> Buy(StoreTruck storeTruck, bool forGold)
    {
        if (!Managers.Currency.IsEnoughMoneyToBuyTruck(storeTruck, forGold))
        {
            _ShowNotEnoughWindow(forGold);
            return (StoreManagerStatus.NotEnoughMoney, null);
        }
        var offer = storeTruck.Config;
        var price = forGold ? TextMeshStyles.GoldStyle(offer.Gold) : TextMeshStyles.CashStyle(offer.Silver);
        if (!await Managers.Dialogs.ShowCharacterQuestionWindow(new ConfirmBuyTruckMessage(storeTruck.Name, price, WarningFor(storeTruck))))
            return (StoreManagerStatus.PlayerCancelled, null);

        UISounds.Play(SoundsEnum.ClickBuy);
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        // The blocker is set after the question, so that it does not cover the dialog, and stays
        // until the truck is in the player's models.
        var (isBought, answer) = await Backend.ProfileTruckBuy(offer.ShopId, forGold).SuppressThrow(caller: nameof(Buy));
        if (!isBought)
            return (StoreManagerStatus.Fail, null);
        // Takes the first truck of the answer. Missing contents, an empty list or an AddCar that
        // returns null all lead to the message below. A truck for cash is not selected, since it
        // has yet to arrive.
        if (answer?.Contains?.Trucks is [var record, ..] && Managers.Player.AddCar(record, selectCar: forGold) is { } truck)
        {
            if (Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.TruckBuy))
                Managers.Tutorial.ServerProfileAppliedToPlayerModel();
            return (StoreManagerStatus.Successful, truck);
        }
        // It is paid for, so the next login brings it.
        await Managers.Dialogs.ShowCharacterMessageWindow(
            new ErrorMessageWithParams("Windows/MessageBox/PurchasedTruck", [offer.ShopId, offer.ConfigKey, offer.PrefabName]),
            WindowPriority.BackendMessages);
        MainEventsHelper.RestartGame();
        // Fail says here that there is no truck to hand over, not that nothing was paid.
        return (StoreManagerStatus.Fail, null);
    }

    /// <summary>Nobody shall buy by mistake what is of no use yet, or a second one.</summary>
    static string WarningFor(StoreTruck truck) =>
        Managers.Player.Trucks.Any(truck.Equals) ? Translation.Text("Windows/Character/ConfirmBuyTruck/Owned")
        : truck.Tier > Managers.Player.MaxUnlockedTierModel.CurrentValue?.Tier ? Translation.Text("Windows/Character/ConfirmBuyTruck/TierLocked", [(int)truck.Tier])
        : "";

    public async Task<StoreManagerStatus> Deliver(CarModel carModel)
    {
        if (!deliveriesManager.TruckDeliveries.TryGetValue(carModel, out var delivery))
            return NothingToDeliver(carModel.PrefabName);
        // Null means go on; a status, NotEnoughMoney or PlayerCancelled, ends the delivery before
        // anything is sent.
        if (await AgreeToSkip(delivery) is { } refusal)
            return refusal;

        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        // The price may have fallen while the player thought about it.
        if (!await Backend.ProfileTruckDeliver(carModel.TruckServerData!.TUID, delivery.SkipGoldPrice.CurrentValue).SuppressThrow())
            return StoreManagerStatus.Fail;
        // The truck may have arrived by itself while the backend answered. Its delivery is then no
        // longer listed, and the result is still a success.
        if (deliveriesManager.TruckDeliveries.ContainsKey(carModel))
            deliveriesManager.Deliver(carModel);
        return StoreManagerStatus.Successful;
    }

    public async Task<StoreManagerStatus> SellTruck(CarModel truckModel)
    {
        var config = ConfigManager.AdditionalConfig;
        // The key is the prefab name with the config key right behind it. A truck without a row
        // counts as not special and can be sold.
        if (config.TrucksDataMap.TryGetValue(truckModel.PrefabName + truckModel.ConfigKey, out var row) && row.isSpecial)
        {
            await Managers.Dialogs.ShowCharacterMessageWindow(new UniqueTruckMessage());
            return StoreManagerStatus.Fail;
        }
        // A truck without a config is priced as one of TIER_1.
        var price = Prices.SellTruck(config.Globals, truckModel.TruckConfigServerData?.Tier ?? CarTierEnum.TIER_1, truckModel.Stars);
        // One fitted part in any component is enough for the extra warning; the price does not
        // depend on it.
        var hasParts = truckModel.Components.Values.Any(static component => component.CarItemSlotModelList.Any(static slot => slot.IsFitted.Value));
        if (!await Managers.Dialogs.ShowCharacterQuestionWindow(
                new ConfirmSellTruckMessage(price, hasParts ? Translation.Text("Windows/Message/ConfirmSellTruck/WithParts") : "")
                {
                    TextParamsNamed = { ["Truck"] = truckModel.CarName },
                }))
            return StoreManagerStatus.Fail;

        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        // Must come before the request, so that the profile change the sale brings is the one
        // passed over. If the sale fails, the animation is started by hand below.
        topPanel.SetIgnoreNextProfileChange();
        // This blocker has a scope of its own: it is gone before the reward opens, where one held
        // to the end of the method would still cover the screen.
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            if (!await Backend.ProfileTruckSell(truckModel.TruckServerData!).SuppressThrow())
            {
                topPanel.PlayProfileChangedAnimation();
                return StoreManagerStatus.Fail;
            }
        // The reward is made from the price that the player agreed to, not read from the backend's
        // answer.
        await new RewardOpener(Managers.Windows).Open(new ChestContains { Silver = price }, false, false, true, true);
        return StoreManagerStatus.Successful;
    }

    public async Task ShowNotEnoughWindowAsync(bool forGold, int amount)
    {
        // The two windows differ in their type of pack button, so Offer needs both types; for the
        // wait a plain Window is enough.
        Window window = forGold ? Offer<NotEnoughGoldWindow, ButtonGold>() : Offer<NotEnoughMoneyWindow, ButtonSilver>();
        // Alive is asked first, so that IsShowing is not read from a window that is gone.
        await Platform.Loop.Until(() => !window.Alive() || !window.IsShowing);

        TWindow Offer<TWindow, TPack>() where TWindow : NotEnoughWindow<TPack> where TPack : UIStoreButton
        {
            var packs = Managers.Windows.Show<TWindow>(WindowPriority.Dialogs);
            packs.NotEnoughAmount = amount;
            return packs;
        }
    }

    /// <summary>Leads to the packs of the shop.</summary>
    static void _ShowNotEnoughWindow(bool forGold)
    {
        // Only raises the event and does not wait: callers return NotEnoughMoney at once, unlike
        // with ShowNotEnoughWindowAsync.
        if (forGold)
            MenuEventHelper.ShowShopGoldTab(showNotEnoughMessage: true);
        else
            MenuEventHelper.ShowShopCashTab(showNotEnoughMessage: true);
    }

    /// <returns>None when the player can pay for the rest of the way, and wants to.</returns>
    async Task<StoreManagerStatus?> AgreeToSkip(Delivery delivery)
    {
        // Keeps the changing value rather than a number, since the price can fall while the
        // question is open; the message gets the same object.
        var price = delivery.SkipGoldPrice;
        if (!Managers.Currency.IsEnoughGold(price.CurrentValue))
        {
            _ShowNotEnoughWindow(forGold: true);
            return StoreManagerStatus.NotEnoughMoney;
        }
        // Below 1 there is nothing to pay and no question: 0 goes straight on, while 1 asks.
        var isAgreed = price.CurrentValue < 1 || await Managers.Dialogs.ShowCharacterQuestionWindow(new DeliveryMessage(price));
        return isAgreed ? null : StoreManagerStatus.PlayerCancelled;
    }

    /// <summary>
    /// Only a warning, for a delivery may end by itself before the player's request gets here.
    /// </summary>
    static StoreManagerStatus NothingToDeliver(string what)
    {
        _logger.LogWarning($"{what} is not on its way any more");
        return StoreManagerStatus.Fail;
    }
}
