using Velmora.Engine.Device;

namespace Velmora.Services.Analytics;

/// <summary>The platform's own analytics. It runs only while the player shares.</summary>
public sealed class EngineAnalyticsSender : AnalyticsEventSender
{
    public const string Service = "Platform analytics";

    readonly IAnalyticsSink _sink = Platform.AnalyticsSink(Service);

    public override void Init() => FollowDoNotShare(doNotShare =>
    {
        Logger.Log("Analytics.enabled set to {0}", !doNotShare);
        _sink.IsEnabled = !doNotShare;
    });

    protected override void Send(string eventName, Dictionary<string, object?> texts) => _sink.Send(eventName, texts);
}
