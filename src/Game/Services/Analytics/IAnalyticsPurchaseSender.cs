/*
 * Takes a purchase from the store and returns no word of success.
 */
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

public interface IAnalyticsPurchaseSender
{
    void Purchase(PurchaseEventArgs args);
}
