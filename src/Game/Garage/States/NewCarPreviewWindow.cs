/*
 * Shows the card of the truck in DraylineBlackboard.PreviewCarModel, and turns the go-on input, a
 * press and the back key alike into MenuEventHelper.FinishNewCarPreview. It does not hide itself:
 * NewCarPreviewFinishState does that.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Names the new truck while it drives in; a press anywhere ends that.</summary>
public sealed class NewCarPreviewWindow : Window, IPointerDown
{
    UITruckCard _truckCard = null!;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    protected override void OnActivate()
    {
        base.OnActivate();
        Bind(InputManager.GoOnPressed, static _ => MenuEventHelper.FinishNewCarPreview());
        // With no truck to preview the card is left as it was, and the window can still be ended.
        if (DraylineBlackboard.PreviewCarModel is { } truck)
            _truckCard.UpdateValues(new TruckData(truck));
    }

    public void OnPointerDown(PointerData pointer) => MenuEventHelper.FinishNewCarPreview();

    public override bool OnBackKey()
    {
        MenuEventHelper.FinishNewCarPreview();
        return true;
    }
}
