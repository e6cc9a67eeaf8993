namespace Drayline.UI;

public static class OfferBannerInstantiator
{
    /// <summary>A copy that knows its product before it wakes. The caller switches it on.</summary>
    public static T Instantiate<T>(T template, string productShopId, Transform parent) where T : ButtonAcceptOffer
    {
        var copy = Template.Copy(template, parent);
        copy.Object.ActiveSelf = false;
        copy.ProductShopId = productShopId;
        return copy;
    }
}
