using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI.Dialogs;

namespace Drayline.Debugging;

sealed class ShopSamples : WindowSamples
{
    public const string StarterPack = "starter2";

    const int OfferSeconds = 30 * 3600;

    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["ShopWindow"] = Do(MenuEventHelper.ShowShopChestTab),
        ["InventoryWindow"] = Do(MenuEventHelper.ShowInventory),
        ["LoyaltyRewardDetailsWindow"] = Do(() => MenuEventHelper.ShowLoyaltyRewardDetailsWindow(isGoldChest: false)),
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
            Managers.Player.SaleModel.SetupPeriod(Services.ClientServerTimer.CalculateAdd(0), Services.ClientServerTimer.CalculateAdd(OfferSeconds))),
        ["HighStakesPaidRaceWindow"] = Ask(() => Managers.Dialogs.ShowHighStakesPaidRaceWindow(
            new Message { Term = "Windows/PaidRace/Message", Character = Config.Characters.Type.Seller },
            DisplayTruck.Create(ConfigManager.AdditionalConfig.IAP.Find(static row => row is { OfferId: "", Truck: not null })!.Truck!)!,
            static () => { })),
    };

    /// <summary>As if the backend had made them.</summary>
    static Func<Task> Offer(params string[] offerIds) => Do(() =>
    {
        var profile = Managers.Profiles.Current!;
        profile.Offers =
        [
            .. offerIds.Select(static id => new OfferServerData
            {
                OfferID = id,
                ID = ConfigManager.InAppsConfig.OfferIAP(id)!.ID,
                BannerShow = true,
                Expire = (int)Services.ClientServerTimer.CalculateAdd(OfferSeconds),
            }),
        ];
        profile.RaiseProfileChanged();
    });
}
