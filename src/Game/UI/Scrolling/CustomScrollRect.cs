using Velmora.Engine.UI;

namespace Drayline.UI.Helpers.ScrollView;

/// <summary>Scrolls with one finger only, and goes on with the other one when the first is lifted.</summary>
public sealed class CustomScrollRect : ScrollRect
{
    readonly OrderedDictionary<int, PointerData> _dragTouches = [];

    public bool DragEnabled
    {
        get;
        set
        {
            field = value;
            if (!value)
                _dragTouches.Clear();
        }
    } = true;

    /// <summary>Somebody else uses the wheel: with a listener it does not move the content.</summary>
    public event Action<PointerData>? WheelTurned;

    public override void OnScroll(PointerData pointer)
    {
        if (WheelTurned is { } listener)
            listener(pointer);
        else
            base.OnScroll(pointer);
    }

    public override void OnBeginDrag(PointerData pointer)
    {
        if (!DragEnabled)
            return;
        _dragTouches[pointer.Id] = pointer;
        if (_dragTouches.Count == 1)
            base.OnBeginDrag(pointer);
    }

    public override void OnDrag(PointerData pointer)
    {
        if (DragEnabled && _dragTouches.Count == 1 && pointer.Over?.GetAbove<CustomScrollRect>() == this)
            base.OnDrag(pointer);
    }

    public override void OnEndDrag(PointerData pointer)
    {
        if (!DragEnabled || !_dragTouches.Remove(pointer.Id))
            return;
        if (_dragTouches.Count == 0)
            base.OnEndDrag(pointer);
        else if (_dragTouches.Count == 1)
            base.OnBeginDrag(_dragTouches.GetAt(0).Value);
    }

    protected override void OnDisable()
    {
        _dragTouches.Clear();
        base.OnDisable();
    }
}
