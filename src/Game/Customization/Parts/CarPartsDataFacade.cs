using Drayline.Config;
using Drayline.Visuals;

namespace Drayline.Customization;

/// <summary>What the part menus work on.</summary>
public sealed record CarPartsDataFacade(IPartsModel PartsModel, ICustomizationCart CartModel, GarageCarView GarageCarView)
{
    /// <summary>A truck that is still being read offers none.</summary>
    public int GetCustomizationVariantsCount(CustomizablePart part) => (GarageCarView.CarVisuals as CarVisuals)?.GetCustomizationVariantsCount(part) ?? 0;

    /// <summary>The one that it shows already costs no new shadow.</summary>
    public void ShowVariant(CustomizablePart part, int variant)
    {
        if (PartsModel.VisualParts[part] != variant)
            PartsModel.SetVisualPart(part, variant);
    }

    public int? CartVariant(CustomizablePart part) => CartModel.Parts.FirstOrDefault(line => line.PartType == part)?.Variant;

    /// <summary>What the truck will wear once the cart is paid.</summary>
    public int ChosenVariant(CustomizablePart part) => CartVariant(part) ?? PartsModel.RealParts[part];

    // These speak at once.

    public Observable<int?> ObserveCartVariant(CustomizablePart part) => CartModel.ObserveCartPartVariant(part).Prepend(() => CartVariant(part));

    public Observable<int> ObserveRealVariant(CustomizablePart part) => PartsModel.RealParts.ObserveReplace
        .Where(change => change.Key == part).Select(static change => change.NewValue).Prepend(() => PartsModel.RealParts[part]);

    public Observable<int> ObserveChosenVariant(CustomizablePart part) =>
        ObserveCartVariant(part).CombineLatest(ObserveRealVariant(part), static (inCart, real) => inCart ?? real);
}
