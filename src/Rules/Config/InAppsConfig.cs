namespace Drayline.Config;

/// <summary>Finds products by the ids of the shop and of offers.</summary>
public sealed class InAppsConfig(List<IAPServerData> inApps)
{
    public IAPServerData? GetIAPServerData(string productShopId) => inApps.Find(row => row.ID == productShopId);

    public int SilverForIAP(string productShopId) => GetIAPServerData(productShopId)?.Silver ?? 0;

    public int GoldForIAP(string productShopId) => GetIAPServerData(productShopId)?.Gold ?? 0;

    public IAPServerData? OfferIAP(string offerId) => inApps.Find(row => row.OfferId == offerId);
}
