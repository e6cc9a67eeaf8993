using Drayline.Config;
using Drayline.Core.Events;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Lies under the garage's controls and passes on what the pointer does: the camera turns with it.</summary>
public sealed class InteractionWindow : Window, IPointerDown, IPointerUp, IScroll, IBeginDrag, IDrag, IEndDrag
{
    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    // The garage is turned and zoomed with two fingers.
    public override bool DisableMultiTouchOnShow => false;

    public void OnPointerDown(PointerData pointer) => InteractionWindowEventHelper.PointerDown(pointer);
    public void OnPointerUp(PointerData pointer) => InteractionWindowEventHelper.PointerUp(pointer);
    public void OnScroll(PointerData pointer) => InteractionWindowEventHelper.Scroll(pointer);
    public void OnBeginDrag(PointerData pointer) => InteractionWindowEventHelper.BeginDrag(pointer);
    public void OnDrag(PointerData pointer) => InteractionWindowEventHelper.Drag(pointer);
    public void OnEndDrag(PointerData pointer) => InteractionWindowEventHelper.EndDrag(pointer);
}
