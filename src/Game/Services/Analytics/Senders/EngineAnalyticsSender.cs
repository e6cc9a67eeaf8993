/*
 * Sends custom events and purchases to the platform's sink for this service. Init follows the
 * do-not-share preference, and each value that arrives switches the sink on or off. A purchase
 * becomes a "transaction" event and takes the same way through Send.
 */
using Velmora.Engine.Device;
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>The platform's own analytics. It runs only while the player shares.</summary>
public sealed class EngineAnalyticsSender : AnalyticsEventSender, IAnalyticsPurchaseSender
{
    public const string Service = "Platform analytics";

    readonly IAnalyticsSink _sink = Platform.AnalyticsSink(Service);

    public override void Init() => FollowDoNotShare(doNotShare =>
    {
        Logger.Log("Analytics.enabled set to {0}", !doNotShare);
        _sink.IsEnabled = !doNotShare;
    });

    public void Purchase(PurchaseEventArgs args)
    {
        // In debug mode a purchase is neither logged nor sent.
        if (Debug.IsDebugMode)
            return;
        Logger.Log($"Sending purchase for product: '{args.Info.ShopId}'");
        Send("transaction", new() { ["product"] = args.Info.ShopId, ["price"] = (decimal)args.Info.Price, ["currency"] = args.Info.CurrencyCode });
    }

    protected override void Send(string eventName, Dictionary<string, object?> texts) => _sink.Send(eventName, texts);
}
