/*
 * Lists the decal categories it is given, wrapping each id in a facade on the editor and passing 0
 * as the index to select.
 */
namespace Drayline.Customization;

public sealed class UIDecalTypesScrollView : UIBaseCustomizationWindowScrollView<UIDecalTypeClickableScrollViewCell, DecalTypeFacade>
{
    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.DecalTypes;

    public void Show(CarDecalsDataFacade editor, IEnumerable<string> categoryIds) => ShowEntries(categoryIds.Select(id => new DecalTypeFacade(editor, id)), 0);
}
