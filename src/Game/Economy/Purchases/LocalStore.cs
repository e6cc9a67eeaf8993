/*
 * Builds a product store from the in-app configuration. Create hands it functions that describe a
 * product, make its receipt and ask the player through PaymentSheetWindow. RowOf leads from a shop
 * id to its row, from which TitleOf and ContentsOf derive what the player sees. The owner and the
 * fail reason come from the profile that is current at creation.
 */
using Drayline.Config;
using Drayline.StandIns;
using Drayline.UI.Windows;
using Velmora.Engine.Device;
using Velmora.Engine.Device.StandIns;
using Velmora.Services.Store;

namespace Drayline.Store;

/// <summary>Stocks the shop on this computer with the products of the configuration. All of them are free.</summary>
public static class LocalStore
{
    public static LocalProductStore Create() => new(Describe, LocalShop.ReceiptFor, owner: Managers.Profiles.Current?.ID ?? "")
    {
        PaymentSheet = static product => Managers.Windows.GetWindow<PaymentSheetWindow>().Ask(TitleOf(RowOf(product.Id)!), ContentsOf(RowOf(product.Id)!)),
        FailReason = Managers.Profiles.Current is { AcceptsLocalReceipts: true } ? null : Translation.Text("Windows/Shop/Free/NotAccepted"),
        NextFailure = Debug.StoreFailure,
        ApprovalSeconds = Debug.StoreApprovalSeconds,
    };

    static IAPServerData? RowOf(string shopId) => ConfigManager.InAppsConfig.GetIAPServerData(shopId);

    /// <summary>
    /// Null for an id without a row, or for a truck whose ConfigKey the car configuration lacks.
    /// </summary>
    static StoreProduct? Describe(string shopId) =>
        RowOf(shopId) is { } row && (row.Truck is null || ConfigManager.Config.Cars.ContainsKey(row.ConfigKey))
            ? new StoreProduct(shopId, TitleOf(row), Description: "", Price: 0, Currency: "")
            : null;

    static string TitleOf(IAPServerData row)
    {
        if (row.Truck is { } truck)
            return new Rewards.CollectibleTruck(truck).TruckName;
        if (IsSafe(row))
            return Translation.Text("Labels/Safe");
        // Shop ids are not parsed back: each pack's id is derived and compared. A row that matches
        // none is titled as a starter pack.
        var pack = ProductIds.Silver.Concat(ProductIds.Gold).FirstOrDefault(id => ProductIds.ShopIdOf(id) == row.ID);
        return Translation.Text(pack is null ? "Labels/StarterPack" : "Products/" + pack);
    }

    /// <summary>
    /// The safe's gold is what it holds at this moment, so a new row carries it and the configured
    /// one stays unchanged.
    /// </summary>
    static IAPServerData ContentsOf(IAPServerData row) =>
        IsSafe(row) ? new IAPServerData { ID = row.ID, Gold = Managers.Player.SafeModel.CurrentPoints.CurrentValue } : row;

    static bool IsSafe(IAPServerData row) => row.ID == Managers.Player.SafeModel.IapID.CurrentValue;
}
