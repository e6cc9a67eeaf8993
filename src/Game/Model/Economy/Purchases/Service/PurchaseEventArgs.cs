using Velmora.Engine.Device;

namespace Velmora.Services.Store;

/// <param name="PurchasingProduct">None when the store no longer lists what was bought.</param>
public sealed record PurchaseEventArgs(ProductInfo Info, string TransactionId, string Receipt, StoreProduct? PurchasingProduct)
{
    // A receipt pays, so it stays out of every log.
    public override string ToString() => $"{Info.ShopId} ({TransactionId})";
}
