/*
 * Turns each report about purchases into a log line and keeps no other record. While a restore
 * runs, the start and finish of single purchases are left out; failures and waits for approval are
 * still written.
 */
namespace Velmora.Services.Store;

/// <summary>Writes the course of purchases to the log.</summary>
public sealed class StoreServiceHandler : IStoreServiceHandler
{
    readonly ILogger _logger = LoggingService.GetLogger<StoreServiceHandler>();
    /// <summary>
    /// Only OnRestorePurchasesFinished clears this, so a restore that never reports its end keeps
    /// those lines out.
    /// </summary>
    bool _isRestoring;

    public void OnPurchaseStarted()
    {
        if (!_isRestoring)
            _logger.Log("Purchase started");
    }

    public void OnPurchaseFinished()
    {
        if (!_isRestoring)
            _logger.Log("Purchase finished");
    }

    public void OnRestorePurchasesStarted()
    {
        _isRestoring = true;
        _logger.Log("Restore purchases started");
    }

    public void OnRestorePurchasesFinished()
    {
        _isRestoring = false;
        _logger.Log("Restore purchases finished");
    }

    public void OnTransactionFailed(TransactionFailedEventArgs args) => _logger.Log("Transaction failed with reason: {0}", args.Error);

    public void OnTransactionWaitingForParentsApproval(string storeSpecificId) =>
        _logger.Log("Transaction waiting for parents approval: storeSpecificId " + storeSpecificId);

    public void Dispose() => _logger.Log("Dispose");
}
