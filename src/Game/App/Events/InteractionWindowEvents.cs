using Velmora.Engine.UI;

namespace Drayline.Core.Events;

/// <summary>What the pointer does over the garage. The event object is used again by the next one: copy what is needed later.</summary>
public abstract class AbstractPointerDataUIEvent(PointerData? pointerEventData) : AbstractUIEvent
{
    public PointerData? PointerEventData { get; set; } = pointerEventData;
}

/// <summary>A short tap has met something in the garage.</summary>
public sealed class ColliderRayCastHit : AbstractUIEvent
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
