/*
 * Leads to the windows for shop, inventory, offers and payment. Many open by a menu event or a
 * direct call. The banners have no such call: Offer puts offers into the profile and lets the game
 * greet the player with them, and the sale is likewise set up as a running period.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;

namespace Drayline.Debugging;

sealed class ShopSamples : WindowSamples
{
    /// <summary>
    /// Must be an offer that InAppsConfig knows. TakeWhatWaits reports this same id as shown, so
    /// that its banner does not interrupt the home screen.
    /// </summary>
    public const string StarterPack = "starter2";

    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["ShopWindow"] = Do(MenuEventHelper.ShowShopChestTab),
        ["InventoryWindow"] = Do(MenuEventHelper.ShowInventory),
        ["LoyaltyRewardDetailsWindow"] = Do(() => MenuEventHelper.ShowLoyaltyRewardDetailsWindow(isGoldChest: false)),
        ["DropChanceWindow"] = Do(() => Managers.Windows.GetWindow<UI.Windows.DropChanceWindow>()
            .ShowMessage(Translation.Text("Labels/PartsChest"), "CarItemsRarity/Rare", "Labels/PartsChestText", countItems: 3)),
        ["OpenSafeWindow"] = Do(MenuEventHelper.ShowGoldSafe),
        ["NotEnoughGoldWindow"] = Ask(() => Managers.Store.ShowNotEnoughWindowAsync(forGold: true, 75)),
        ["NotEnoughMoneyWindow"] = Ask(() => Managers.Store.ShowNotEnoughWindowAsync(forGold: false, 52_000)),
        ["PaymentSheetWindow"] = Do(() =>
            MenuEventHelper.BuyIAP(ConfigManager.InAppsConfig.OfferIAP(StarterPack)!.ID, null, null, returnToPreviousState: true)),
        ["BannerStarterPackWindow"] = Offer(StarterPack),
        ["BannerTruckWindow"] = Offer("longrider"),
        ["BannerTruckWithPurchaseWindow"] = Offer("coldfront"),
        ["TripleFiveWindow"] = Offer("warhead", "anvil", "needle"),
        ["SalePopupWindow"] = Do(() =>
        {
            // The mark for a popup already seen is taken back first, since it would keep the sale
            // from greeting in this visit. The period then runs from now for 30 * 3600 = 108000
            // seconds.
            SampleOffers.BeginVisit();
            Managers.Player.SaleModel.SetupPeriod(Services.ClientServerTimer.CalculateAdd(0), Services.ClientServerTimer.CalculateAdd(SampleOffers.Seconds));
        }),
        ["HighStakesPaidRaceWindow"] = Ask(() => Managers.Dialogs.ShowHighStakesPaidRaceWindow(
            new Message { Term = "Windows/PaidRace/Message", Character = Config.Characters.Type.Seller },
            DisplayTruck.Create(ConfigManager.AdditionalConfig.IAP.Find(static row => row is { OfferId: "", Truck: not null })!.Truck!)!,
            static () => { })),
    };

    /// <summary>
    /// Make replaces all offers in the profile, so only those named here can greet.
    /// TripleFiveWindow takes three at once, the banners one each.
    /// </summary>
    static Func<Task> Offer(params string[] offerIds) => Do(() => SampleOffers.Make(offerIds));
}
