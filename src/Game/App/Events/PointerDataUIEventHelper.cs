using Velmora.Engine.UI;

namespace Drayline.Core.Events;

public static class PointerDataUIEventHelper
{
    /// <summary>Fills an event that is used again.</summary>
    public static T SetPointerEventData<T>(this T pointerEvent, PointerData? eventData) where T : AbstractPointerDataUIEvent
    {
        pointerEvent.PointerEventData = eventData;
        return pointerEvent;
    }
}
