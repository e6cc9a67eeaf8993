using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// A handle that the player drags, on the screen or in the world. Its place can be read and written in the world and on the screen;
/// either follows the other. On the canvases of the screen both are pixels.
/// </summary>
public sealed class UIPositionHandleView : Component, IPointerDown, IPointerUp
{
    readonly ReactiveMap<int, PointerData> _pressedTouchCollection = new();
    readonly Value<bool> _isDragging = new(false);
    readonly CompositeDisposable _bindings = [];

    public ReadOnlyReactiveProperty<bool> IsDragging => _isDragging;

    /// <summary>The nearest one that is switched on.</summary>
    public Value<Canvas?> Canvas { get; } = new(null);
    public Value<Vector3> Position { get; } = new(default);
    public Value<Vector2> ScreenPosition { get; } = new(default);

    protected override void OnWake()
    {
        Position.Value = Transform.Position;
        _bindings.Add(Position.Subscribe(place => Transform.Position = place));
        _bindings.Add(Canvas.Subscribe(_ => ScreenPosition.Value = ToScreen(Position.Value)));
        _bindings.Add(Position.TwoWayBinding(ScreenPosition, ToScreen, ToWorld));
        _bindings.Add(_pressedTouchCollection.ObserveCount.Subscribe(count => _isDragging.Value = count > 0));
    }

    public void OnPointerDown(PointerData pointer)
    {
        if (pointer.Button != PointerButton.Left)
            return;
        // The camera may have moved since.
        ScreenPosition.Value = ToScreen(Position.Value);
        // The way that the pointer came in this frame is no drag yet.
        pointer.Delta = Vector2.Zero;
        _pressedTouchCollection[pointer.Id] = pointer;
    }

    public void OnPointerUp(PointerData pointer) => _pressedTouchCollection.Remove(pointer.Id);

    protected override void OnEnable() => FindCanvas();
    protected override void OnParentChanged() => FindCanvas();
    protected override void OnDisable() => _pressedTouchCollection.Clear();

    protected override void OnDestroy()
    {
        _bindings.Dispose();
        _pressedTouchCollection.Dispose();
    }

    protected override void OnLateUpdate()
    {
        // Of several pointers the first one moves it. Left alone, it tells where its owner has put it.
        if (_pressedTouchCollection.Count > 0)
            ScreenPosition.Value += _pressedTouchCollection.MinBy(static touch => touch.Key).Value.Delta;
        else if (Position.Value != Transform.Position)
            Position.Value = Transform.Position;
    }

    void FindCanvas()
    {
        var canvas = Object.GetAbove<Canvas>();
        while (canvas is { IsRunning: false })
            canvas = canvas.Transform.Parent?.Object.GetAbove<Canvas>();
        Canvas.Value = canvas;
    }

    Vector2 ToScreen(Vector3 place) => RectTransformUtils.ToScreen(Canvas.Value, place) ?? Vector2.Zero;

    Vector3 ToWorld(Vector2 place) => Canvas.Value is { Space: CanvasSpace.World } canvas
        ? Platform.Ui.ToWorld(canvas, place) ?? Vector3.Zero
        : new(place, Transform.Position.Z);
}
