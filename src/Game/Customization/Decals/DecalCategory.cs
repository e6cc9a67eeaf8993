/*
 * Links the decal editor to the main row, the truck and the cameras. Init runs once per visit and
 * puts the cart's layers on the truck; Open and Close then frame each stay in the decal levels.
 * Selection, zoom and dragging reach the camera through subscriptions that live only between those
 * two calls.
 */
using Drayline.Config;
using Drayline.UI.Dialogs;
using Drayline.Visuals;

namespace Drayline.Customization;

/// <summary>The decals. While it is open the camera follows the selected layer; when it closes, all that is not in the cart comes off.</summary>
public sealed class DecalCategory(UIDecalTypesScrollView decalTypes) : IUICustomizationCategory
{
    /// <summary>
    /// The first lasts from one Init to the next, the second from Open to Close.
    /// </summary>
    readonly CompositeDisposable _bindings = [], _whileOpen = [];
    CarDecalsDataFacade _editor = null!;
    /// <summary>
    /// Tells a newly selected layer from a change to the same one; null while none is selected.
    /// </summary>
    int? _followedLayerId;

    public string Key => "Decal";
    public ReadOnlyReactiveProperty<string> IconKey { get; } = new Value<string>("Decal");
    public bool CanCustomize => _editor.GarageCarView.TryGetLocalBounds(CarVisuals.VehicleLayerEnum.Body, out _);
    public MenuState PreferredState => MenuState.DecalTypes;

    public void Init(CarDecalsDataFacade editor)
    {
        Dispose();
        _editor = editor;
        // Numbers are given out in turn, so this is the order in which the layers were made.
        foreach (var layerId in editor.CartModel.Decals.Keys.Order())
            editor.Restore(layerId);
        // A line taken out of the cart gives its layer back the real version, or takes the layer
        // off when there is none.
        editor.CartModel.Decals.ObserveRemove.Subscribe(line => editor.Restore(line.Key)).AddTo(_bindings);
    }

    /// <summary>A layer goes into the cart by the editor's own button.</summary>
    public Observable<bool> CanAddSelectedToCart() => Observable.Return(false);

    public void AddSelectedToCart() { }

    public void Open()
    {
        _whileOpen.Clear();
        decalTypes.Show(_editor, _editor.CarDecalCategoriesModel.CarDecalCategoryModelDictionary.Keys);
        if (_editor.GarageCarView.CarVisuals is CarVisuals truck)
        {
            truck.IsEditingDecals = true;
            // Tied to the bag, so that Close and Dispose both end the editing state.
            _whileOpen.Add(Disposable.Create(() => truck.IsEditingDecals = false));
        }
        if (GarageCameraManager.Instance is not { } cameras)
            return;
        _editor.Zoom.Subscribe(cameras.DecalLayerCustomizationCamera.SetZoom).AddTo(_whileOpen);
        // The drag flag is combined only to run Follow again when a drag starts or ends; Follow
        // reads its value itself.
        _editor.SelectedDecalLayer.CombineLatest(_editor.IsPositionHandleDragging, static (layer, _) => layer)
            .Subscribe(layer => Follow(cameras, layer)).AddTo(_whileOpen);
    }

    public void Close()
    {
        // Deselecting comes while the subscriptions still live, since that is what sends the
        // camera back to its orbit.
        _editor.SelectedDecalLayerIndex.Value = -1;
        // Works on a copy, because Restore can remove layers from the list.
        foreach (var layer in _editor.DecalsModel.CurrentDecalLayers.ToArray())
            _editor.Restore(layer.Id);
        _whileOpen.Clear();
    }

    public void ShowCantCustomizeMessage(Transform entry) => Managers.Dialogs.ShowCharacterMessageWindow(
        new Message { Term = "Customization/NotPaintable", AnswerPositive = LocalizationTerms.OK, Character = Characters.Type.Durir }).RunLogged();

    public void Dispose()
    {
        // Cleared and not disposed, so that Init can fill both again.
        _whileOpen.Clear();
        _bindings.Clear();
    }

    void Follow(GarageCameraManager cameras, DecalData? selected)
    {
        var isAnother = selected?.Id != _followedLayerId;
        _followedLayerId = selected?.Id;
        var camera = cameras.DecalLayerCustomizationCamera;
        if (selected is not { } layer)
            cameras.ReturnToOrbit();
        else if (_editor.IsPositionHandleDragging.Value)
            camera.Hold();
        else
        {
            // Going from layer 3 to layer 7 jumps at once; a later edit of 7 does not, unless the
            // player is turning the projector.
            camera.LookAt(layer, immediate: isAnother || _editor.IsRotationHandleDragging.Value);
            cameras.SetCameraType(GarageCameraType.DecalLayerCustomization);
        }
    }
}
