/*
 * Tells whether a sender may get an event by looking up the pair in a set filled at construction;
 * unlisted pairs pass.
 */
namespace Velmora.Services.Analytics;

/// <param name="withheld">Each sender with an event that it must not get.</param>
public sealed class BaseAnalyticsSenderFilter(params IEnumerable<(IAnalyticsEventSender Sender, string EventName)> withheld) : IAnalyticsSenderFilter
{
    readonly ILogger _logger = LoggingService.GetLogger<BaseAnalyticsSenderFilter>();
    /// <summary>
    /// Sender and name must both match, so an event withheld from one sender still reaches another.
    /// </summary>
    readonly HashSet<(IAnalyticsEventSender, string)> _withheld = [.. withheld];

    public bool IsNeedToBeSent(IAnalyticsEventSender sender, string eventName)
    {
        if (!_withheld.Contains((sender, eventName)))
            return true;
        _logger.Log(() => $"Filtered: event named: {eventName} sender:{sender.GetType().Name}");
        return false;
    }
}
