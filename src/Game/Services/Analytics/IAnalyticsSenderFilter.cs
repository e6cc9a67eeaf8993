/*
 * Decides for a sender and an event name; false withholds the event.
 */
namespace Velmora.Services.Analytics;

public interface IAnalyticsSenderFilter
{
    bool IsNeedToBeSent(IAnalyticsEventSender sender, string eventName);
}
