/*
 * Reports how far a dragging pointer is from the middle of the rect, held within a circle of
 * radius Reach. OnDrag goes through Move, which sets the image and the value together. When the
 * last pointer ends its drag, or the control is disabled, LetGo centres both if ResetOnDragEnd is
 * set.
 */
using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A stick that tells how far from its middle the pointer drags it.</summary>
public sealed class UIJoystickView : SteeredControl, IBeginDrag, IDrag, IEndDrag, IScroll
{
    readonly HashSet<int> _dragTouches = [];
    readonly Value<bool> _isDragging = new(false);
    RectTransform? _joystickImage = null;

    /// <summary>Notches of the wheel over it, upwards.</summary>
    public event Action<float>? Scrolled;

    /// <summary>In units of the canvas.</summary>
    public float MaxDragDistance { get; set; } = 60;

    public bool ResetOnDragEnd { get; set; } = true;

    /// <summary>Pixels from the middle.</summary>
    public Value<Vector2> JoystickAxisValue { get; } = new(default);

    public ReadOnlyReactiveProperty<bool> IsDragging => _isDragging;

    /// <summary>The longest value, in pixels.</summary>
    public float Reach => MaxDragDistance * Transform.Scale.X;

    public void OnBeginDrag(PointerData pointer)
    {
        _dragTouches.Add(pointer.Id);
        _isDragging.Value = true;
    }

    public void OnDrag(PointerData pointer)
    {
        // Measured from the middle, not from where the drag began. With MaxDragDistance 60 and
        // scale 2, Reach is 120: a pointer 200 to the right gives (120, 0), and Move shifts the
        // image by 60.
        var offset = pointer.Position - RectTransform.ToWorld(new(RectTransform.Rect.Centre, 0)).AsVector2();
        Move(offset.Length() > Reach ? Vector2.Normalize(offset) * Reach : offset);
    }

    public void OnEndDrag(PointerData pointer)
    {
        // Remove gives false for a pointer that OnDisable has already cleared, so its late end
        // does nothing.
        if (_dragTouches.Remove(pointer.Id) && _dragTouches.Count == 0)
            LetGo();
    }

    public void OnScroll(PointerData pointer) => Scrolled?.Invoke(MathF.Sign(pointer.Scroll.Y));

    protected override void OnDisable()
    {
        _dragTouches.Clear();
        LetGo();
        base.OnDisable();
    }

    void LetGo()
    {
        _isDragging.Value = false;
        if (ResetOnDragEnd)
            Move(default);
    }

    void Move(Vector2 offset)
    {
        _joystickImage?.Shift = offset / Transform.Scale.X;
        JoystickAxisValue.Value = offset;
    }
}
