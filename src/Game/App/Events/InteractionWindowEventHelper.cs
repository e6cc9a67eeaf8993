/*
 * Passes pointer input on as events, one event type for each gesture. The public methods differ
 * only in the type they give to Raise, which writes the PointerData into the one kept object of
 * that type and triggers it.
 */
using Drayline.Events;
using Velmora.Engine.UI;

namespace Drayline.Core.Events;

public static class InteractionWindowEventHelper
{
    public static void PointerDown(PointerData eventData) =>
        Raise<InteractionWindowEvents.InteractionWindowPointerDownEvent>(eventData);
    public static void PointerUp(PointerData eventData) =>
        Raise<InteractionWindowEvents.InteractionWindowPointerUpEvent>(eventData);
    public static void Scroll(PointerData eventData) => Raise<InteractionWindowEvents.InteractionWindowScrollEvent>(eventData);
    public static void Drag(PointerData eventData) => Raise<InteractionWindowEvents.InteractionWindowDragEvent>(eventData);
    public static void BeginDrag(PointerData eventData) =>
        Raise<InteractionWindowEvents.InteractionWindowBeginDragEvent>(eventData);
    public static void EndDrag(PointerData eventData) => Raise<InteractionWindowEvents.InteractionWindowEndDragEvent>(eventData);

    /// <summary>
    /// SetPointerEventData returns the object it has filled, still typed as T, so the trigger gets
    /// the kept instance and nothing is allocated. A handler that raises the same kind again
    /// replaces the data its caller is still reading.
    /// </summary>
    static void Raise<T>(PointerData eventData) where T : AbstractPointerDataUIEvent, new() =>
        EventSystem<T>.TriggerEvent(Kept<T>.Event.SetPointerEventData(eventData));

    /// <summary>One object a kind for the whole run: these events come in every frame of a drag.</summary>
    static class Kept<T> where T : new()
    {
        /// <summary>
        /// A static field of a generic class exists once for each type argument, so a drag never
        /// overwrites the data of a scroll.
        /// </summary>
        public static readonly T Event = new();
    }
}
