/*
 * Builds the senders, runs them from Initialize to Dispose and spreads events and purchases among
 * them. An event is copied, given the player's ID, the API and the version, and then offered to
 * each event sender that the filter allows. Purchases arrive from the store through the handler,
 * which calls Purchase here, and go to a separate list of senders. A sender that fails is logged
 * and does not stop the next.
 */
using Drayline.AppCenter;
using Drayline.Facebook;
using Drayline.Profiles;
using Velmora.ObjectPool;
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>Owns all senders. Events go to the game's own backend only; outside services hear of purchases.</summary>
public sealed class AnalyticsService : IAnalyticsService
{
    readonly ILogger _logger = LoggingService.GetLogger<AnalyticsService>();
    readonly IProfilesManager _profilesManager;
    /// <summary>
    /// Decides who is started and disposed. The two lists below hold some of the same objects, so a
    /// sender added there must be added here too.
    /// </summary>
    readonly AnalyticsSender[] _senders;
    readonly IAnalyticsEventSender[] _eventSenders;
    readonly IAnalyticsPurchaseSender[] _purchaseSenders;
    readonly AnalyticsHandler _handler;
    readonly BaseAnalyticsSenderFilter _analyticsServiceFilter;

    public AnalyticsService(IApplicationHandler appHandler, IProfilesManager profilesManager)
    {
        _profilesManager = profilesManager;
        var keys = ServiceKeys.Read();
        var engine = new EngineAnalyticsSender();
        var backend = new GraphQlAnalyticsSender(profilesManager);
        var attribution = new AppsFlyerAnalytics(profilesManager, keys);
        FacebookService = new FacebookService(appHandler);
        var publisher = new OstrelAnalytics(profilesManager, keys);
        var purchases = new FirebaseAnalyticsSender(profilesManager);

        // The publisher first: it may know of a refusal to share, which the others must hear before they start.
        _senders = [publisher, engine, backend, attribution, FacebookService, new AppCenterService(), purchases];
        _eventSenders = [backend];
        _purchaseSenders = [engine, attribution, FacebookService, publisher, purchases];
        // The handler only keeps the reference now; it starts to listen in Initialize.
        _handler = new(this);
        // The backend hears of races by their own requests.
        _analyticsServiceFilter = new((backend, AnalyticsEventNames.RaceStart), (backend, AnalyticsEventNames.RaceFinish));
    }

    public FacebookService FacebookService { get; }

    public void Initialize()
    {
        _logger.Log("Initialize");
        _handler.Initialize();
        foreach (var sender in _senders)
            sender.Init();
    }

    /// <summary>The caller may use its parameters again as soon as the call returns.</summary>
    public async Task CustomEvent(string eventName, Dictionary<string, object> eventParams)
    {
        // The copy is made before the first await. Senders may read it frames later, when the
        // caller's dictionary is already back in use.
        var values = DictionaryPool<string, object>.Get();
        try
        {
            foreach (var (key, value) in eventParams)
                values.Add(key, value);
            // Add throws on a key that is already there, so an event must not bring its own "ID",
            // "api" or "version": it would fail before reaching a sender. Before a login, or with
            // an empty ID, the event still goes out, as "unknown".
            values.Add("ID", _profilesManager.Current?.ID is { Length: > 0 } id ? id : "unknown");
            values.Add("api", AWS.BackendSettings.AppSyncIdForAnalytics);
            values.Add("version", Platform.Application.Version);
            _logger.Log(() => $"Send event named: {eventName} with params:\n{values.ToTableString()}");
            foreach (var sender in _eventSenders)
                try
                {
                    // Awaited one by one, so that the shared values are released below only after
                    // the last sender has finished with them.
                    if (_analyticsServiceFilter.IsNeedToBeSent(sender, eventName))
                        await sender.CustomEvent(eventName, values);
                }
                catch (Exception error)
                {
                    _logger.LogException(error);
                }
        }
        finally
        {
            DictionaryPool<string, object>.Release(values);
        }
    }

    public void Purchase(PurchaseEventArgs args)
    {
        _logger.Log($"Sending purchase for product with id: '{args.Info.ProductId}'");
        foreach (var sender in _purchaseSenders)
            try
            {
                sender.Purchase(args);
            }
            catch (Exception error)
            {
                // Caught for each sender, so that one failure does not hide the purchase from
                // those after it.
                _logger.LogException(error);
            }
    }

    public void Dispose()
    {
        _logger.Log("Dispose");
        // The handler goes first, so that the store cannot bring a purchase to senders already
        // disposed.
        _handler.Dispose();
        foreach (var sender in _senders)
            sender.Dispose();
    }
}
