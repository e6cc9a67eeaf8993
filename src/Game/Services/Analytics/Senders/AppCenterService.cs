using Velmora.Engine.Device;
using Velmora.Services.Analytics;

namespace Drayline.AppCenter;

/// <summary>The events that can go along with crash reports. The game sends none there at present.</summary>
public sealed class AppCenterService : AnalyticsEventSender
{
    public const string Service = "Crash analytics";

    readonly IAnalyticsSink _sink = Platform.AnalyticsSink(Service);

    public override void Init()
    {
        Logger.Log("Init started");
        _sink.SetProperty("user_id", SystemInfoUtils.PublicDeviceId);
        _sink.IsEnabled = true;
    }

    protected override void Send(string eventName, Dictionary<string, object?> texts) => _sink.Send(eventName, texts);
}
