using System.Globalization;

namespace Velmora.Services.Analytics;

/// <summary>A sender that takes events. It sends a frame later, so that the moment of the event stays light, and never fails.</summary>
public abstract class AnalyticsEventSender : AnalyticsSender, IAnalyticsEventSender
{
    public virtual async Task CustomEvent(string eventName, Dictionary<string, object> eventParams)
    {
        await Platform.Loop.NextFrame();
        try
        {
            Logger.Log($"Sending custom event named: '{eventName}'");
            Send(eventName, eventParams.ToDictionary(
                static pair => pair.Key, static object? (pair) => Convert.ToString(pair.Value, CultureInfo.InvariantCulture)));
        }
        catch (Exception error)
        {
            Logger.LogError("Failed to send event, message:" + error.Message);
        }
    }

    /// <param name="texts">The parameters, each as a text.</param>
    protected abstract void Send(string eventName, Dictionary<string, object?> texts);
}
