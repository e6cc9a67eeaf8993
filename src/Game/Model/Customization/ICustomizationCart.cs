using Drayline.Config;
using Drayline.Economy;

namespace Drayline.Customization;

/// <summary>The changes of one truck's look that wait to be paid.</summary>
public interface ICustomizationCart
{
    ReadOnlyReactiveProperty<ItemCost> Cost { get; }

    ReadOnlyReactiveProperty<bool> IsEmpty { get; }

    /// <summary>All lines in the order in which they came.</summary>
    IEnumerable<ICartItem> Items { get; }

    Observable<ICartItem> ObserveAdd { get; }

    Observable<ICartItem> ObserveRemove { get; }

    Observable<(ICartItem Old, ICartItem New)> ObserveReplace { get; }

    Observable<Unit> ObserveReset { get; }

    /// <summary>One line for each part at most.</summary>
    IReadOnlyReactiveList<ICartItemPart> Parts { get; }

    ReadOnlyReactiveProperty<ICartItemPaint?> Paint { get; }

    /// <summary>By the layer's id.</summary>
    IReadOnlyReactiveMap<int, ICartItemDecal> Decals { get; }

    void Add(CustomizablePart part, int variant);

    void Remove(CustomizablePart part);

    /// <summary>Each variant that enters the cart, and nothing when the part's line leaves it. Silent at the start.</summary>
    Observable<int?> ObserveCartPartVariant(CustomizablePart part);

    void Add(PaintData paint);

    void RemovePaint();

    void AddDecal(DecalData layer);

    /// <summary>False when the cart had no such layer.</summary>
    bool RemoveDecal(int layerId);

    /// <summary>Takes a decal that was paid for off the truck.</summary>
    Task<bool> DeleteDecalLayerAsync(int layerId);

    Task<BuyResult> BuyAsync();

    void Clear();
}
