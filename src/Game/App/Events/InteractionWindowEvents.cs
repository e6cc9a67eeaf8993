using Drayline.Events;
using Velmora.Engine.UI;

namespace Drayline.Core.Events;

/// <summary>What the pointer does over the garage. The event object is used again by the next one: copy what is needed later.</summary>
public abstract class AbstractPointerDataUIEvent(PointerData? pointerEventData) : AbstractUIEvent
{
    public PointerData? PointerEventData { get; set; } = pointerEventData;
}

/// <summary>A short tap has met something in the garage.</summary>
public sealed class ColliderRayCastHit : AbstractEvent
{
    public Collider? Collider { get; set; }
}

public static class InteractionWindowEvents
{
    public sealed class InteractionWindowPointerDownEvent() : AbstractPointerDataUIEvent(null);
    public sealed class InteractionWindowPointerUpEvent() : AbstractPointerDataUIEvent(null);
    public sealed class InteractionWindowScrollEvent() : AbstractPointerDataUIEvent(null);
    public sealed class InteractionWindowDragEvent() : AbstractPointerDataUIEvent(null);
    public sealed class InteractionWindowBeginDragEvent() : AbstractPointerDataUIEvent(null);
    public sealed class InteractionWindowEndDragEvent() : AbstractPointerDataUIEvent(null);
}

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

    static void Raise<T>(PointerData eventData) where T : AbstractPointerDataUIEvent, new()
    {
        Kept<T>.Event.PointerEventData = eventData;
        EventSystem<T>.TriggerEvent(Kept<T>.Event);
    }

    /// <summary>One object a kind for the whole run: these events come in every frame of a drag.</summary>
    static class Kept<T> where T : new()
    {
        public static readonly T Event = new();
    }
}
