using Drayline.Server;

namespace Velmora.Services.Store;

/// <summary>What an <see cref="AStore"/> reports. Each purchase ends in exactly one of purchased, failed and waiting.</summary>
public interface IStoreListener
{
    void OnInitialized();

    /// <summary>Comes before the report of a success or a failure.</summary>
    void OnPurchaseFinished();

    void OnPricesReceived();
    void OnProductInfoReceived(ProductInfo info);
    void OnProductPurchased(PurchaseEventArgs purchase, ProfileAndChestContainsResponse? response);
    void OnTransactionFailed(StoreError error, string? productTitle);
    void OnTransactionWaitingForParentsApproval(string storeSpecificId);
    void OnRestorePurchasesFinished();
}
