using Drayline.Config;

namespace Drayline.Customization;

/// <param name="Variant">0 is what the truck was built with.</param>
/// <param name="IsFitted">It is the one in the cart or, without one there, the one that is paid for.</param>
public sealed record PartVariant(CustomizablePart Part, int Variant, Observable<bool> IsFitted)
{
    public override string ToString() => LookNames.Of(Part, Variant);
}
