using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

public enum ScrollMovement
{
    /// <summary>Goes on without end.</summary>
    Free,

    /// <summary>Gives way at the ends and springs back.</summary>
    Elastic,

    /// <summary>Stops at the ends.</summary>
    Clamped,
}

/// <summary>
/// Moves a content that is larger than what can be seen of it. The viewport is its own rectangle, or a part of it, and should carry
/// a <see cref="RectMask"/>. Switched off it takes no drags and drops its speed.
/// </summary>
public class ScrollRect : Component, IBeginDrag, IDrag, IEndDrag, IScroll
{
    const float SpringTime = 0.1f, PartLeftAfterASecond = 0.135f, WheelDistance = 400;

    RectTransform? content, viewport;
    Vector2 pointerStart, lastPosition;
    bool isDragging;

    /// <summary>The first child of the viewport unless it is set.</summary>
    public RectTransform? Content
    {
        get => content ??= Viewport.Children.Count > 0 ? Viewport.Children[0] as RectTransform : null;
        set => content = value;
    }

    public RectTransform Viewport { get => viewport ?? RectTransform; set => viewport = value; }
    public RectTransform RectTransform => (RectTransform)Transform;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Glides on after a release.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Where the content stood when the drag began. Code that moves the content meanwhile moves this too.</summary>
    public Vector2 ContentStartPosition { get; set; }

    /// <summary>The content moved; tells the normalised position.</summary>
    public event Action<Vector2>? ValueChanged;

    public float HorizontalNormalizedPosition { get => Normalized(0); set => SetNormalizedPosition(value, 0); }

    /// <summary>0 is the lower end, 1 the upper one.</summary>
    public float VerticalNormalizedPosition { get => Normalized(1); set => SetNormalizedPosition(value, 1); }
    public Vector2 NormalizedPosition => new(Normalized(0), Normalized(1));

    Rect View => Viewport.Rect;
    Rect Shown => Content?.RectIn(Viewport) ?? View;

    float Normalized(int axis)
    {
        var (view, shown) = (View, Shown);
        var hidden = shown.Size[axis] - view.Size[axis];

        // A content that fits rests at an end, or endless lists would never stop to sort themselves.
        if (hidden <= 0.01f)
            return view.Min[axis] > shown.Min[axis] ? 1 : 0;
        return (view.Min[axis] - shown.Min[axis]) / hidden;
    }

    protected virtual void SetNormalizedPosition(float value, int axis)
    {
        if (Content is not { } moved)
            return;
        LayoutQueue.Force(moved);
        var (view, shown) = (View, Shown);
        var target = view.Min[axis] - value * (shown.Size[axis] - view.Size[axis]);
        var position = moved.AnchoredPosition;
        position[axis] += target - shown.Min[axis];
        var speed = Velocity;
        speed[axis] = 0;
        Velocity = speed;
        SetContentAnchoredPosition(position);
    }

    /// <summary>All movement goes through here.</summary>
    protected virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (Content is not { } moved)
            return;
        var before = moved.AnchoredPosition;
        if (!Horizontal)
            position.X = before.X;
        if (!Vertical)
            position.Y = before.Y;
        if (position == before)
            return;
        moved.AnchoredPosition = position;
        ValueChanged?.Invoke(NormalizedPosition);
    }

    /// <summary>How far the content, moved by so much, has to go back to cover the viewport.</summary>
    Vector2 Overshoot(Vector2 moved)
    {
        var (view, shown) = (View, Shown);
        var back = Vector2.Zero;
        for (var axis = 0; axis < 2; axis++)
        {
            var (min, max) = (shown.Min[axis] + moved[axis], shown.Max[axis] + moved[axis]);
            if (shown.Size[axis] <= view.Size[axis])
                // A short content keeps to the beginning: left, or above.
                back[axis] = axis == 0 ? view.Min[axis] - min : view.Max[axis] - max;
            else if (min > view.Min[axis])
                back[axis] = view.Min[axis] - min;
            else if (max < view.Max[axis])
                back[axis] = view.Max[axis] - max;
        }
        return back * new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
    }

    Vector2? ToView(PointerData pointer)
    {
        if (Viewport.Canvas is not { } canvas || Platform.Ui.ToWorld(canvas, pointer.Position) is not { } point)
            return null;
        var local = Viewport.ToLocal(point);
        return new(local.X, local.Y);
    }

    public virtual void OnBeginDrag(PointerData pointer)
    {
        if (pointer.Button != Input.PointerButton.Left || !IsRunning || Content == null || ToView(pointer) is not { } start)
            return;
        pointerStart = start;
        ContentStartPosition = Content.AnchoredPosition;
        lastPosition = ContentStartPosition;
        Velocity = default;
        isDragging = true;
    }

    public virtual void OnDrag(PointerData pointer)
    {
        if (!isDragging || Content == null || ToView(pointer) is not { } now)
            return;
        var position = ContentStartPosition + now - pointerStart;
        if (Movement != ScrollMovement.Free)
        {
            var back = Overshoot(position - Content.AnchoredPosition);
            position += back;
            if (Movement == ScrollMovement.Elastic)
                position -= new Vector2(Rubber(back.X, View.Width), Rubber(back.Y, View.Height));
        }
        SetContentAnchoredPosition(position);
    }

    /// <summary>The further it is pulled the less it gives way, and never more than the size of the view.</summary>
    static float Rubber(float distance, float size) =>
        size <= 0 ? 0 : (1 - 1 / (MathF.Abs(distance) * 0.55f / size + 1)) * size * MathF.Sign(distance);

    public virtual void OnEndDrag(PointerData pointer) => isDragging = false;

    public virtual void OnScroll(PointerData pointer)
    {
        if (!IsRunning || Content == null)
            return;
        var way = -pointer.Scroll * WheelDistance;
        if (!Vertical)
            way = new(way.X - way.Y, 0);
        else if (!Horizontal)
            way = new(0, way.Y);
        SetContentAnchoredPosition(Content.AnchoredPosition + way + (Movement == ScrollMovement.Free ? default : Overshoot(way)));
        Velocity = default;
    }

    protected internal override void OnLateUpdate()
    {
        if (Content == null)
            return;
        var time = Platform.Clock.UnscaledDeltaTime;
        if (time <= 0)
            return;
        var position = Content.AnchoredPosition;
        if (isDragging)
        {
            // Smoothed, so that the last short step of a finger does not decide alone.
            Velocity = Vector2.Lerp(Velocity, (position - lastPosition) / time, MathF.Min(1, time * 10));
            lastPosition = position;
            return;
        }
        var back = Movement == ScrollMovement.Free ? default : Overshoot(default);
        if (Velocity == default && back.LengthSquared() < 0.01f)
            return;
        for (var axis = 0; axis < 2; axis++)
            Glide(axis, back[axis], time, ref position);
        if (Movement == ScrollMovement.Clamped)
            position += Overshoot(position - Content.AnchoredPosition);
        SetContentAnchoredPosition(position);
    }

    void Glide(int axis, float back, float time, ref Vector2 position)
    {
        var speed = Velocity;
        if (Movement == ScrollMovement.Elastic && MathF.Abs(back) > 0.05f)
        {
            position[axis] = Spring(position[axis], position[axis] + back, ref speed, axis, time);
            if (MathF.Abs(speed[axis]) < 1)
                speed[axis] = 0;
        }
        else if (Inertia)
        {
            speed[axis] *= MathF.Pow(PartLeftAfterASecond, time);
            if (MathF.Abs(speed[axis]) < 1)
                speed[axis] = 0;
            position[axis] += speed[axis] * time;
        }
        else
            speed[axis] = 0;
        Velocity = speed;
    }

    /// <summary>A critically damped spring: arrives without swinging.</summary>
    static float Spring(float from, float to, ref Vector2 speed, int axis, float time)
    {
        var omega = 2 / SpringTime;
        var decay = MathF.Exp(-omega * time);
        var change = from - to;
        var pull = (speed[axis] + omega * change) * time;
        speed[axis] = (speed[axis] - omega * pull) * decay;
        return to + (change + pull) * decay;
    }

    protected internal override void OnDisable()
    {
        isDragging = false;
        Velocity = default;
    }

    /// <summary>Moves the content so that a child is seen whole, or its beginning where it is too large.</summary>
    public void Show(RectTransform child)
    {
        if (Content == null)
            return;
        LayoutQueue.Force(Content);
        var (view, rect) = (View, child.RectIn(Viewport));
        var way = new Vector2(
            rect.MinX < view.MinX ? view.MinX - rect.MinX : MathF.Min(0, view.MaxX - rect.MaxX),
            rect.MaxY > view.MaxY ? view.MaxY - rect.MaxY : MathF.Max(0, view.MinY - rect.MinY));
        SetContentAnchoredPosition(Content.AnchoredPosition + way);
    }
}
