/*
 * Starts the attribution service and brings the conversion data it returns into the player's
 * profile. The data may come before the profile, so it is kept and tried again at each profile
 * change until both are there. It then goes to the backend, unless the profile already holds the
 * same text. Purchases take their own way, as an event sent straight to the attribution service.
 */
using System.Globalization;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Engine.Device;
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>Attribution: keeps in the profile where its player came from. Who does not share is anonymous there.</summary>
public sealed class AppsFlyerAnalytics(IProfilesManager profilesManager, ServiceKeys keys) : AnalyticsEventSender, IAnalyticsPurchaseSender
{
    readonly IAttribution _attribution = Platform.Attribution;
    readonly AppsFlyerAnalyticsDelegate _flyerDelegate = new();

    public string? AppsFlyerConversionData { get; private set; }

    public override void Init()
    {
        _flyerDelegate.ConversionDataReceived += FlyerDelegateOnConversionDataReceived;
        // The present choice is applied at once, so anonymity is settled before Start below.
        FollowDoNotShare(doNotShare =>
        {
            Logger.Log("AppsFlyer.stopTracking set to {0}", doNotShare);
            _attribution.IsAnonymous = doNotShare;
        });
        _attribution.Start(keys.AttributionKey, Platform.Application.Identifier, _flyerDelegate);
    }

    public override void Dispose()
    {
        AppsFlyerConversionData = null;
        profilesManager.ProfileChanged -= ProfilesOnProfileChanged;
        _flyerDelegate.ConversionDataReceived -= FlyerDelegateOnConversionDataReceived;
        base.Dispose();
    }

    public void Purchase(PurchaseEventArgs args)
    {
        // In debug mode no purchase is reported, so tests do not count as revenue.
        if (Debug.IsDebugMode)
            return;
        Logger.Log("Send purchase for product: {0}", args.Info.ShopId);
        // Calls Send directly, without the wait of a frame and the catch in CustomEvent;
        // AnalyticsService catches what fails here. The invariant price keeps its point, as in
        // "4.99".
        Send("af_purchase", new()
        {
            ["af_currency"] = args.Info.CurrencyCode,
            ["af_revenue"] = args.Info.Price.ToString(CultureInfo.InvariantCulture),
            ["af_quantity"] = "1",
            ["af_content_id"] = args.Info.ShopId,
        });
    }

    protected override void Send(string eventName, Dictionary<string, object?> texts) => _attribution.Send(eventName, texts);

    bool IsCanSend() =>
        profilesManager.IsProfileReceived.CurrentValue && AppsFlyerConversionData is not null && profilesManager.Current?.ID is { Length: > 0 };

    void FlyerDelegateOnConversionDataReceived(string conversionData)
    {
        AppsFlyerConversionData = conversionData;
        // This method runs again from each profile change. Removing the handler first keeps it
        // attached at most once, and it stays off as soon as the data can be sent.
        profilesManager.ProfileChanged -= ProfilesOnProfileChanged;
        if (!IsCanSend())
            profilesManager.ProfileChanged += ProfilesOnProfileChanged;
        else if (string.Equals(conversionData, profilesManager.Current!.AppsFlyer, StringComparison.InvariantCultureIgnoreCase))
            Logger.Log($"AppsFlyerData ({conversionData}) received but same as in profile");
        else
            Backend.ProfileAppsFlyer(conversionData).RunLogged();
    }

    void ProfilesOnProfileChanged(Profile profile)
    {
        // A change may come before the login is complete; the handler then stays attached and
        // waits for the next one.
        if (IsCanSend())
            FlyerDelegateOnConversionDataReceived(AppsFlyerConversionData!);
    }
}
