using Drayline.Config;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Services;
using Velmora.Services.Store;

namespace Drayline.MVVM.Models;

/// <summary>The offers that the backend has made, the configuration knows and the store sells.</summary>
public sealed class OffersModel(IPlayerModelService player) : IModel
{
    readonly Value<IReadOnlyList<OfferData>> availableOffers = new([]);
    readonly Value<OfferData?> availableBanner = new(null);

    /// <summary>Their banners were closed in this run, whether or not the backend has heard of it.</summary>
    readonly HashSet<(string? OfferId, int Expire)> closedBanners = [];

    List<OfferServerData> serverOffers = [];
    List<IAPServerData> products = [];
    IStoreService? store;

    /// <summary>The weightiest first. Ended ones stay in the list: ask <see cref="OfferData.IsEnded"/>.</summary>
    public ReadOnlyReactiveProperty<IReadOnlyList<OfferData>> AvailableOffers => availableOffers;

    /// <summary>The offer that has yet to greet the player.</summary>
    public ReadOnlyReactiveProperty<OfferData?> AvailableBanner => availableBanner;

    public bool HasRunningOffer => availableOffers.Value.Any(static offer => !offer.IsEnded);

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) =>
        products = additionalConfig.IAP.FindAll(static row => !string.IsNullOrEmpty(row.OfferId));

    public IDisposable SetupData()
    {
        var container = ServiceContainer.Default!;
        container.ServiceRegistered += Follow;
        container.ServiceUnregistered += Forget;
        Follow(container.TryResolve<IStoreService>());
        return Disposable.Combine(player.IsTutorialFinished.Subscribe(_ => Refresh()), Disposable.Create(() =>
        {
            container.ServiceRegistered -= Follow;
            container.ServiceUnregistered -= Forget;
            Forget(store);
        }));
    }

    public void ApplyProfileChanges(Profile profile)
    {
        if (serverOffers.ToHashSet().SetEquals(profile.Offers))
            return;
        serverOffers = [.. profile.Offers];
        Refresh();
    }

    public List<OfferData> GetAvailableOffersOfSharedBanner(OfferData offerData) =>
        [.. availableOffers.Value.Where(offer => offerData.BannerOfferIds.Contains(offer.OfferId))];

    /// <summary>The banner stays away from now on, also when the backend cannot be told.</summary>
    public async Task AfterShownBanner(OfferData offerData)
    {
        foreach (var offer in GetAvailableOffersOfSharedBanner(offerData))
            closedBanners.Add((offer.OfferId, offer.ServerData.Expire));
        Refresh();
        foreach (var id in offerData.BannerOfferIds)
            await Backend.OfferShown(id);
    }

    void Follow(IService? service)
    {
        if (service is not IStoreService registered)
            return;
        Forget(store);
        store = registered;
        store.PricesReceived += Refresh;
        Refresh();
    }

    void Forget(IService? service)
    {
        if (store is null || service != store)
            return;
        store.PricesReceived -= Refresh;
        store = null;
    }

    void Refresh()
    {
        availableOffers.Value = store is { PricesRequestSucceeded: true } && player.IsTutorialFinished.CurrentValue
            ? [.. serverOffers.OrderByDescending(static offer => offer.Appearance).ThenBy(static offer => offer.OfferID, StringComparer.Ordinal)
                .Select(Join).OfType<OfferData>()]
            : [];
        availableBanner.Value = availableOffers.Value
            .FirstOrDefault(offer => offer.ServerData.BannerShow && !closedBanners.Contains((offer.OfferId, offer.ServerData.Expire)));
    }

    OfferData? Join(OfferServerData offer) =>
        products.Find(row => row.ID == offer.ID && row.OfferId == offer.OfferID) is { } row && store!.IsProductAvailableForPurchase(row.ID)
            ? new OfferData(row, offer, OffersClientDataContainer.GetData(row.OfferId))
            : null;
}
