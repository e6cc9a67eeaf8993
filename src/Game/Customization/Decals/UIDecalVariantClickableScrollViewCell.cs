/*
 * Shows one decal of the catalogue with its picture and readable name, and a mark while the
 * selected layer is saved with that decal.
 */
namespace Drayline.Customization;

public sealed class UIDecalVariantClickableScrollViewCell : UICustomizationCell<DecalVariantFacade>
{
    UIOwnedPicture _icon = null!;
    SceneObject _fittedMark = null!;

    public override string Name => LookNames.OfDecal(Data.DecalTextureId);

    public override void ResetData(DecalVariantFacade decal)
    {
        base.ResetData(decal);
        _icon.ShowDecal(decal.DecalTextureId);
        decal.IsSelected.Subscribe(isSelected => _fittedMark.ActiveSelf = isSelected).AddTo(Bindings);
    }
}
