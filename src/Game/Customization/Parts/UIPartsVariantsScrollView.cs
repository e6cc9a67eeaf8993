/*
 * Lists the variants of one truck part and has the truck wear the one the player selects. Init
 * must hand over the facade before Show, which makes one PartVariant per index; a selection then
 * goes through OnSelect to the facade.
 */
using Drayline.Config;

namespace Drayline.Customization;

/// <summary>The variants of one part; the truck shows the selected one.</summary>
public sealed class UIPartsVariantsScrollView : UIBaseCustomizationWindowScrollView<UIPartsVariantsScrollViewCell, PartVariant>
{
    CarPartsDataFacade _facade = null!;

    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.PartVariants;

    public void Init(CarPartsDataFacade facade) => _facade = facade;

    /// <summary>
    /// Variants are numbered from 0, so an entry's index is also its variant number, and OnSelect
    /// relies on that.
    /// </summary>
    public void Show(CustomizablePart part, int selectedVariant) => ShowEntries(
        Enumerable.Range(0, _facade.GetCustomizationVariantsCount(part))
            .Select(variant => new PartVariant(
                part, variant, _facade.ObserveCartVariant(part), _facade.ObserveRealVariant(part).Select(real => real == variant))),
        selectedVariant);

    protected override void OnSelect(int index)
    {
        _facade.ShowVariant(DataCollection![index].Part, index);
        base.OnSelect(index);
    }
}
