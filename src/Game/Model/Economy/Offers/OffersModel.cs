/*
 * Joins the offers of the profile with the product rows of the configuration and the products of
 * the store. Refresh rebuilds both the list and the banner from these; it runs when offers,
 * prices, the store or the tutorial state change, and when a banner is closed. SetupData starts
 * following the store and the tutorial, and disposing its result ends that.
 */
using Drayline.Config;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Services;
using Velmora.Services.Store;

namespace Drayline.MVVM.Models;

/// <summary>The offers that the backend has made, the configuration knows and the store sells.</summary>
public sealed class OffersModel(IPlayerModelService player) : IModel
{
    readonly Value<IReadOnlyList<OfferData>> _availableOffers = new([]);
    readonly Value<OfferData?> _availableBanner = new(null);

    /// <summary>Their banners were closed in this run, whether or not the backend has heard of it.</summary>
    readonly HashSet<(string? OfferId, int Expire)> _closedBanners = [];

    List<OfferServerData> _serverOffers = [];
    List<IAPServerData> _products = [];
    IStoreService? _store;

    /// <summary>The weightiest first. Ended ones stay in the list: ask <see cref="OfferData.IsEnded"/>.</summary>
    public ReadOnlyReactiveProperty<IReadOnlyList<OfferData>> AvailableOffers => _availableOffers;

    /// <summary>The offer that has yet to greet the player.</summary>
    public ReadOnlyReactiveProperty<OfferData?> AvailableBanner => _availableBanner;

    public bool HasRunningOffer => _availableOffers.Value.Any(static offer => !offer.IsEnded);

    /// <summary>
    /// Only stores the rows; they take effect at the next Refresh.
    /// </summary>
    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) =>
        _products = additionalConfig.IAP.FindAll(static row => !string.IsNullOrEmpty(row.OfferId));

    public IDisposable SetupData()
    {
        var container = ServiceContainer.Default!;
        container.ServiceRegistered += Follow;
        container.ServiceUnregistered += Forget;
        // A store registered earlier raises no event any more, so it is fetched here; Follow
        // ignores null.
        Follow(container.TryResolve<IStoreService>());
        return Disposable.Combine(player.IsTutorialFinished.Subscribe(_ => Refresh()), Disposable.Create(() =>
        {
            container.ServiceRegistered -= Follow;
            container.ServiceUnregistered -= Forget;
            Forget(_store);
        }));
    }

    public void ApplyProfileChanges(Profile profile)
    {
        // Compared as sets, since Refresh sorts the offers anyway and a new order alone changes
        // nothing.
        if (_serverOffers.ToHashSet().SetEquals(profile.Offers))
            return;
        _serverOffers = [.. profile.Offers];
        Refresh();
    }

    /// <summary>
    /// The result keeps the order of the available offers, not that of the banner's ids.
    /// </summary>
    public List<OfferData> GetAvailableOffersOfSharedBanner(OfferData offerData) =>
        [.. _availableOffers.Value.Where(offer => offerData.BannerOfferIds.Contains(offer.OfferId))];

    /// <summary>The banner stays away from now on, also when the backend cannot be told.</summary>
    public async Task AfterShownBanner(OfferData offerData)
    {
        // The expiry is part of the key: once (x, 100) is closed, the same offer renewed as (x,
        // 200) can greet the player again.
        foreach (var offer in GetAvailableOffersOfSharedBanner(offerData))
            _closedBanners.Add((offer.OfferId, offer.ServerData.Expire));
        // Comes before the calls to the backend, so that the banner goes without waiting for them.
        Refresh();
        foreach (var id in offerData.BannerOfferIds)
            await Backend.OfferShown(id);
    }

    void Follow(IService? service)
    {
        // The container reports services of other kinds here too.
        if (service is not IStoreService registered)
            return;
        // Detaches the handler from the previous store, which would otherwise go on triggering
        // refreshes.
        Forget(_store);
        _store = registered;
        _store.PricesReceived += Refresh;
        Refresh();
    }

    void Forget(IService? service)
    {
        // The departure of a store that is not the followed one must not end the following.
        if (_store is null || service != _store)
            return;
        _store.PricesReceived -= Refresh;
        _store = null;
    }

    void Refresh()
    {
        // Without a store, its prices or a finished tutorial there are no offers. Ties are broken
        // by id to keep the order steady: b with 5, a with 5 and c with 9 give c, a, b.
        _availableOffers.Value = _store is { PricesRequestSucceeded: true } && player.IsTutorialFinished.CurrentValue
            ? [.. _serverOffers.OrderByDescending(static offer => offer.Appearance).ThenBy(static offer => offer.OfferID, StringComparer.Ordinal)
                .Select(Join).OfType<OfferData>()]
            : [];
        _availableBanner.Value = _availableOffers.Value
            .FirstOrDefault(offer => offer.ServerData.BannerShow && !_closedBanners.Contains((offer.OfferId, offer.ServerData.Expire)));
    }

    /// <summary>
    /// Both ids must match, and the store must sell the product, or the offer is left out. The
    /// store cannot be null here, as Refresh checks it before joining.
    /// </summary>
    OfferData? Join(OfferServerData offer) =>
        _products.Find(row => row.ID == offer.ID && row.OfferId == offer.OfferID) is { } row && _store!.IsProductAvailableForPurchase(row.ID)
            ? new OfferData(row, offer, OffersClientDataContainer.GetData(row.OfferId))
            : null;
}
