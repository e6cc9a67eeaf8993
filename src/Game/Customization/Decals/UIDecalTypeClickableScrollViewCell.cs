/*
 * Shows a decal category by its translated name and a picture, with a mark while the selected
 * layer's saved decal belongs to it.
 */
using Velmora.Engine.UI;

namespace Drayline.Customization;

public sealed class UIDecalTypeClickableScrollViewCell : UICustomizationCell<DecalTypeFacade>
{
    Text _name = null!;
    UIOwnedPicture _icon = null!;
    SceneObject _fittedMark = null!;

    public override string Name => Translation.Text(ProjectConstants.DecalCategoryTerm(Data.CategoryId));

    public override void ResetData(DecalTypeFacade type)
    {
        base.ResetData(type);
        _name.Term = ProjectConstants.DecalCategoryTerm(type.CategoryId);
        // The first decal stands for the category, which therefore must not be empty.
        _icon.ShowDecal(type.DecalTextureIds[0]);
        type.IsSelected.Subscribe(isSelected => _fittedMark.ActiveSelf = isSelected).AddTo(Bindings);
    }
}
