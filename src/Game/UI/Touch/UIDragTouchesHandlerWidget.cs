/*
 * Keeps the latest data of each pressed pointer by its id and turns pinches and wheel turns into
 * one Zoom value. The pointer events only collect; OnLateUpdate evaluates them once a frame. With
 * fewer than two pointers over the area it applies the wheel's sum; otherwise it adds up how far
 * the pointers part, first against ZoomThreshold and then onto the zoom at which the pinch took
 * hold.
 */
using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>An area that knows the pointers held on it, and turns the wheel, or two pointers that part, into a zoom.</summary>
public sealed class UIDragTouchesHandlerWidget : Component, IScroll, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag
{
    readonly ReactiveMap<int, PointerData> _dragTouches = new();
    float? _startZoomValue;
    float _zoomDelta, _scrollDelta;

    /// <summary>Zoom for an inch by which two pointers part.</summary>
    public float DoubleTouchZoomSensitivity { get; set; } = 250;

    /// <summary>Inches that two pointers move before the zoom follows them.</summary>
    public float ZoomThreshold { get; set; } = 0.5f;

    /// <summary>0 to 1.</summary>
    public Value<float> Zoom { get; } = new(0.5f);

    public IReadOnlyReactiveMap<int, PointerData> DragTouches => _dragTouches;

    public void OnPointerDown(PointerData pointer)
    {
        // Movement from before the press would otherwise count as part of a pinch.
        pointer.Delta = Vector2.Zero;
        _dragTouches[pointer.Id] = pointer;
    }

    public void OnPointerUp(PointerData pointer) => _dragTouches.Remove(pointer.Id);
    public void OnDrag(PointerData pointer) => _dragTouches[pointer.Id] = pointer;
    public void OnScroll(PointerData pointer) => _scrollDelta += pointer.Scroll.Y;

    // Without them the area would not get the drag.
    public void OnBeginDrag(PointerData pointer) { }
    public void OnEndDrag(PointerData pointer) { }

    protected override void OnEnable() => Platform.Application.FocusChanged += OnFocus;

    protected override void OnDisable()
    {
        Platform.Application.FocusChanged -= OnFocus;
        EndPinch();
        _scrollDelta = 0;
        _dragTouches.Clear();
    }

    protected override void OnDestroy() => _dragTouches.Dispose();

    protected override void OnLateUpdate()
    {
        PointerData[] touches = _dragTouches.Count < 2 ? [] : [.. _dragTouches.Values.Where(IsHere)];
        if (touches.Length < 2)
        {
            EndPinch();
            if (_scrollDelta != 0)
                Zoom.Value = Math.Clamp(Zoom.Value + _scrollDelta, 0, 1);
            _scrollDelta = 0;
            return;
        }

        for (var i = 0; i < touches.Length; i++)
            for (var j = i + 1; j < touches.Length; j++)
            {
                // Each pair adds its distance now less that before the latest moves, in inches.
                // Pointers at x 100 and 300 that moved by -5 and 5 give 200 - 190 = 10 pixels, or
                // 0.1 inch at 100 dpi.
                var apart = touches[i].Position - touches[j].Position;
                _zoomDelta += (apart.Length() - (apart - (touches[i].Delta - touches[j].Delta)).Length()) / Platform.Device.Dpi;
            }
        // Crossing the threshold sets the sum back to 0, so the zoom does not jump and follows
        // from the next frame on.
        if (_startZoomValue is { } start)
            Zoom.Value = Math.Clamp(start + _zoomDelta * DoubleTouchZoomSensitivity, 0, 1);
        else if (MathF.Abs(_zoomDelta) > ZoomThreshold)
            (_startZoomValue, _zoomDelta) = (Zoom.Value, 0);
    }

    /// <summary>
    /// A held pointer may have moved off the area since its press; it counts only over this object
    /// or one below it.
    /// </summary>
    bool IsHere(PointerData touch)
    {
        for (var at = touch.Over?.Transform; at != null; at = at.Parent)
            if (at == Transform)
                return true;
        return false;
    }

    void EndPinch() => (_startZoomValue, _zoomDelta) = (null, 0);
    /// <summary>
    /// Runs on losing and on gaining the focus, since a release in between may go unseen and would
    /// leave a pointer held.
    /// </summary>
    void OnFocus(bool hasFocus) => _dragTouches.Clear();
}
