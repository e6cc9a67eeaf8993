/*
 * Names how a purchase can end; None comes first, so an Error that nobody sets reads as success.
 */
namespace Velmora.Services.Store;

public enum StoreError
{
    None,
    Unknown,
    Cancelled,
    WaitingForParentsApproval,
    ExistingPurchasePending,
    PaymentDeclined,
    ProductUnavailable,
    PurchasingUnavailable,

    /// <summary>The game restarted during the purchase.</summary>
    StoreDisposed,
    StoreNotInitialized,
}
