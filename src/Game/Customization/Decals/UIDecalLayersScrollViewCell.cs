/*
 * Shows one layer's picture, selection mark and change badge by subscribing to its facade, and
 * drops those subscriptions when it is given another layer or destroyed.
 */
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

public sealed class UIDecalLayersScrollViewCell : AbstractClickableScrollViewCell<DecalLayerModelFacade>
{
    readonly CompositeDisposable _bindings = [];
    UIOwnedPicture _icon = null!;
    SceneObject _selectionIcon = null!;
    Badge _notificationCounter = null!;

    public override void ResetData(DecalLayerModelFacade layer)
    {
        base.ResetData(layer);
        // Without this a reused cell would go on following its former layer too.
        _bindings.Clear();
        layer.DecalData.Select(static decal => decal.DecalTextureId).DistinctUntilChanged().Subscribe(_icon.ShowDecal).AddTo(_bindings);
        layer.IsSelected.Subscribe(isSelected => _selectionIcon.ActiveSelf = isSelected).AddTo(_bindings);
        layer.IsChanged.Subscribe(isChanged => _notificationCounter.Count = isChanged ? 1 : 0).AddTo(_bindings);
        // A layer neither in the cart nor paid for has its cell hidden.
        layer.IsActive.Subscribe(isActive => Object.ActiveSelf = isActive).AddTo(_bindings);
    }

    protected override void OnDestroy()
    {
        _bindings.Dispose();
        base.OnDestroy();
    }
}
