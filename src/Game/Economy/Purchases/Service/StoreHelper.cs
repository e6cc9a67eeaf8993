using System.Globalization;
using Velmora.Engine.Device;

namespace Velmora.Services.Store;

public static class StoreHelper
{
    public static StoreError PurchasingErrorToStoreError(StoreFailure reason) => reason switch
    {
        StoreFailure.PurchasingUnavailable => StoreError.PurchasingUnavailable,
        StoreFailure.ExistingPurchasePending => StoreError.ExistingPurchasePending,
        StoreFailure.ProductUnavailable => StoreError.ProductUnavailable,
        StoreFailure.UserCancelled => StoreError.Cancelled,
        StoreFailure.PaymentDeclined => StoreError.PaymentDeclined,
        _ => StoreError.Unknown,
    };

    /// <summary>As it is written where the currency is at home, whatever language the player reads.</summary>
    public static string FormatPrice(decimal price, string currency)
    {
        if (price == 0)
            return Translation.Text("Labels/Free");
        var home = Array.Find(CultureInfo.GetCultures(CultureTypes.SpecificCultures), culture => CurrencyOf(culture) == currency);
        var text = home is null ? string.Create(CultureInfo.InvariantCulture, $"{price:0.00} {currency}") : price.ToString("C", home);
        // The fonts have the yen sign only in its narrow form.
        return text.Replace('\uFFE5', '\u00A5');
    }

    static string? CurrencyOf(CultureInfo culture)
    {
        try
        {
            return new RegionInfo(culture.Name).ISOCurrencySymbol;
        }
        catch (ArgumentException)
        {
            // A culture without a country has no currency.
            return null;
        }
    }
}
