/*
 * Takes named events; callers may reuse the parameters once the task has ended.
 */
namespace Velmora.Services.Analytics;

public interface IAnalyticsEventSender
{
    Task CustomEvent(string eventName, Dictionary<string, object> eventParams);
}
