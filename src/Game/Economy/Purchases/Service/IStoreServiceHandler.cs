/*
 * Receives the start and end of purchases and restores, and separately a transaction that failed
 * or waits for parental approval.
 */
namespace Velmora.Services.Store;

/// <summary>Follows the course of purchases.</summary>
public interface IStoreServiceHandler : IDisposable
{
    void OnPurchaseStarted();
    void OnPurchaseFinished();
    void OnRestorePurchasesStarted();
    void OnRestorePurchasesFinished();
    void OnTransactionFailed(TransactionFailedEventArgs args);
    void OnTransactionWaitingForParentsApproval(string storeSpecificId);
}
