/*
 * Offers one category's decals and passes the choice to the editor, whether it comes by selection
 * or by click. Init must precede Show, which asks the editor for the entries.
 */
using Drayline.UI.Windows;

namespace Drayline.Customization;

/// <summary>The decals of one category. The selected layer takes the selected one; without a layer a click makes a new one.</summary>
public sealed class UIDecalVariantsScrollView : UIBaseCustomizationWindowScrollView<UIDecalVariantClickableScrollViewCell, DecalVariantFacade>
{
    CarDecalsDataFacade _editor = null!;

    public override IReadOnlyDictionary<MenuState, ScrollState> StatesMap => StatesMapping.DecalVariants;

    public void Init(CarDecalsDataFacade editor) => _editor = editor;

    public void Show(string categoryId, int selectIndex) => ShowEntries(_editor.DecalsOf(categoryId), selectIndex);

    protected override void OnSelect(int index)
    {
        base.OnSelect(index);
        // The index counts within the entries now shown, not the whole catalogue.
        _editor.RetextureSelectedLayer(DataCollection![index]);
    }

    protected override void _OnCellClick(DecalVariantFacade decal)
    {
        base._OnCellClick(decal);
        if (_editor.HasSelection)
            _editor.RetextureSelectedLayer(decal);
        else if (!_editor.TryAddLayer(decal))
            Managers.Windows.GetWindow<HintWindow>().ShowHintAbove(LocalizationTerms.Customization.MaxDecalLayersReached, SelectedCell!);
    }
}
