/*
 * Runs the panel of the selected decal layer. Init ties toggles, labels and buttons to the editor,
 * and disposing its result unties them. Data goes both ways: a changed layer refreshes the
 * toggles, and a toggle sends an altered copy of the layer back through
 * TrySetSelectedLayerDecalData. Removal waits for the player's answer and, for a paid layer, for
 * its deletion. Init must come first, since the handlers read _editor.
 */
using Drayline.UI;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>The panel of the selected layer: flip and mirror, and what becomes of the layer.</summary>
public sealed class UIDecalLayerHandleView : Component
{
    UIToggle _flipEnabledToggle = null!, _mirrorEnabledToggle = null!;
    UIButton _removeLayerButton = null!, _revertLayerButton = null!, _applyLayerButton = null!;
    Text _layerName = null!, _layerPrice = null!;
    CarDecalsDataFacade _editor = null!;
    bool _isRemoving;

    /// <summary>The decal menus are open.</summary>
    public Value<bool> Active { get; } = new(false);

    UIDecalLayerTransformHandle TransformHandle => Get<UIDecalLayerTransformHandle>()!;

    /// <summary>Follows the editor until the result is disposed.</summary>
    public IDisposable Init(CarDecalsDataFacade editor, ICustomizationCostProvider prices)
    {
        _editor = editor;
        // While nothing is selected this stays quiet, so the toggles, name and price keep their
        // last values behind the hidden panel.
        var layers = editor.SelectedDecalLayer.Where(static layer => layer is not null).Select(static layer => layer!.Value);
        _flipEnabledToggle.ValueChanged += OnFlip;
        _mirrorEnabledToggle.ValueChanged += OnMirror;
        return Disposable.Combine(
            Disposable.Create(() =>
            {
                _flipEnabledToggle.ValueChanged -= OnFlip;
                _mirrorEnabledToggle.ValueChanged -= OnMirror;
            }),
            TransformHandle.Init(editor),
            Active.CombineLatest(editor.SelectedDecalLayer, static (isActive, layer) => isActive ? layer?.Id : null).DistinctUntilChanged().Subscribe(Show),
            layers.Subscribe(layer =>
            {
                // Set without notice, or merely showing a layer would run OnFlip and OnMirror as
                // if the player had pressed.
                _flipEnabledToggle.SetWithoutNotice(DecalPose.Of(layer.Transform).IsFlipped);
                _mirrorEnabledToggle.SetWithoutNotice(layer.Mirrored);
            }),
            layers.DistinctUntilChangedBy(static layer => layer.DecalTextureId).Subscribe(layer =>
                (_layerName.Text, _layerPrice.Text) = (LookNames.OfDecal(layer.DecalTextureId), LookNames.Of(prices.GetDecalVariantCost(layer)))),
            editor.CanAddSelectedLayerToCart.Subscribe(costs => _layerPrice.Object.ActiveSelf = costs),
            editor.CanSelectedLayerBeReverted.Subscribe(canRevert =>
                (_revertLayerButton.Object.ActiveSelf, _removeLayerButton.Object.ActiveSelf) = (canRevert, !canRevert)),
            _applyLayerButton.WhenClicked(editor.ApplySelectedLayer),
            _revertLayerButton.WhenClicked(editor.RevertSelectedLayer),
            _removeLayerButton.WhenClicked(RemoveLayer));
    }

    /// <summary>The arrow keys move the layer.</summary>
    public void TakeFocus() => TransformHandle.TakeFocus();

    /// <summary>
    /// Runs when Active or the layer's id changes, not when the same layer is edited, so a move
    /// doesn't pull the focus back to the handle.
    /// </summary>
    void Show(int? layerId)
    {
        Object.ActiveSelf = layerId is not null;
        if (layerId is not null)
            TakeFocus();
    }

    void OnFlip(bool isOn)
    {
        // Flipped() works relative to the present pose, so it is applied only when pose and toggle
        // differ; a pose already flipped, with the toggle on, would otherwise be turned back.
        if (_editor.SelectedDecalLayer.CurrentValue is { } layer && DecalPose.Of(layer.Transform) is var pose && pose.IsFlipped != isOn)
            _editor.TrySetSelectedLayerDecalData(layer with { Transform = pose.Flipped().Matrix });
    }

    void OnMirror(bool isOn)
    {
        if (_editor.SelectedDecalLayer.CurrentValue is { } layer)
            _editor.TrySetSelectedLayerDecalData(layer with { Mirrored = isOn });
    }

    async Task RemoveLayer()
    {
        var editor = _editor;
        // The id is taken before the first wait, so a later change of selection can't redirect the
        // removal. A second click meanwhile ends here.
        if (_isRemoving || editor.SelectedDecalLayer.CurrentValue is not { Id: var layerId })
            return;
        _isRemoving = true;
        try
        {
            if (!await Managers.Dialogs.ShowCharacterQuestionWindow(new DeleteDecalLayerMessage()))
                return;
            // Only a paid layer needs the request; if that fails, the method ends before the cart
            // and the truck's layer are touched.
            if (editor.VersionsOf(layerId).Real is not null)
            {
                using var waiting = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
                if (!await editor.CartModel.DeleteDecalLayerAsync(layerId))
                    return;
            }
            editor.CartModel.RemoveDecal(layerId);
            editor.Restore(layerId);
        }
        finally
        {
            _isRemoving = false;
        }
    }
}
