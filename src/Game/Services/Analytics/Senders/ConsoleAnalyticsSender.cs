using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>Writes events into the log, for a developer who puts it among the senders.</summary>
public sealed class ConsoleAnalyticsSender : AnalyticsEventSender, IAnalyticsPurchaseSender
{
    public override void Init() { }

    public void Purchase(PurchaseEventArgs args)
    {
        if (!Debug.IsDebugMode)
            Logger.Log($"Sending purchase for product: '{args.Info.ShopId}'");
    }

    protected override void Send(string eventName, Dictionary<string, object?> texts) => Logger.Log(
        "Sending custom event named: '{0}' - {1}", eventName, string.Concat(texts.Select(static pair => $"{pair.Key}:{pair.Value} ")));
}
