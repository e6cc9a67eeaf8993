namespace Drayline.Store.Deliveries;

/// <summary>Something that is bought with gold or cash and may be on its way for a while.</summary>
public interface IProduct
{
    int Gold { get; }

    int Silver { get; }

    bool CanBuyForGold { get; }

    bool CanBuyForSilver { get; }

    /// <summary>None while nothing is on its way.</summary>
    Value<Delivery?> Delivery { get; }
}
