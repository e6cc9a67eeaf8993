using Drayline.Config;

namespace Drayline.Customization;

/// <param name="Variant">0 is what the truck was built with.</param>
/// <param name="CartVariant">The part's variant in the cart, if any.</param>
/// <param name="IsVariantReal">It is the one that is paid for.</param>
public sealed record PartVariant(CustomizablePart Part, int Variant, Observable<int?> CartVariant, Observable<bool> IsVariantReal)
{
    /// <summary>The truck will wear it once the cart is paid.</summary>
    public Observable<bool> IsFitted => CartVariant.CombineLatest(IsVariantReal, (inCart, isReal) => inCart is { } chosen ? chosen == Variant : isReal);

    public override string ToString() => LookNames.Of(Part, Variant);
}
