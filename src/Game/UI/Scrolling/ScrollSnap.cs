/*
 * Moves the content of a scroll area until a chosen page, or a free point of the content, lies on
 * the viewport's pivot. Focus calls and the end of a drag lead to StartSnap, which switches the
 * ScrollRect off; OnLateUpdate then carries the content towards Goal frame by frame, and EndSnap
 * hands control back. The goal is worked out anew from _contentPoint, or else from _target, so
 * either may move during a glide. SnapCompleted is raised for a glide that is cut short too.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

public enum ScrollSnapFocusType
{
    /// <summary>Glides there.</summary>
    Lerp,

    /// <summary>Is there at once.</summary>
    Immediate,
}

/// <summary>
/// Lets a scroll area come to rest on one of its pages: after a drag on the nearest, after a flick on the next one.
/// </summary>
public class ScrollSnap : Component, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>Part of the way that is done in a second.</summary>
    const float GlideSpeed = 5;
    /// <summary>
    /// Compared with the squared distance, so a glide ends about 0.03 units from its goal, and a
    /// last step then sets the exact place.
    /// </summary>
    const float EndPoint = 0.001f;

    ScrollRect? _scrollRect;
    Transform? _childsTransform, _target;
    Vector2 _prevViewportSize;
    bool _wasEnabled;

    /// <summary>The point that shall lie on the viewport's pivot, in the content's own space; none: the target.</summary>
    Vector3? _contentPoint;
    float _speedFactor, _endPoint;

    public float SnapMultiplier { get; set; } = 1;
    public bool AutoSnap { get; set; } = true;
    public bool UseFastSwipe { get; set; }

    /// <summary>Seconds and pixels within which a drag is a flick.</summary>
    public float FastSwipeTime { get; set; } = 0.25f;
    public float FastSwipeDistance { get; set; } = 25;

    public bool IsSnap { get; private set; }

    public event Action<Transform?>? TargetChange;
    public event Action<ScrollSnap>? SnapStarted;
    public event Action<ScrollSnap>? SnapCompleted;

    public ScrollRect ScrollRect => _scrollRect ??= Get<ScrollRect>()
        ?? throw new InvalidOperationException("A ScrollSnap needs a ScrollRect on its object.");

    /// <summary>Holds the pages.</summary>
    public Transform ChildsTransform { get => _childsTransform ?? Content; set => _childsTransform = value; }

    public Vector2 ScrollRectAxis => new(ScrollRect.Horizontal ? 1 : 0, ScrollRect.Vertical ? 1 : 0);

    /// <summary>The page on which the content rests.</summary>
    public Transform? Target
    {
        get => _target;
        // Null is allowed and means no page. Setting a page moves nothing by itself, but a running
        // glide to the old page turns to the new one, since Goal reads _target each frame.
        set
        {
            if (value != null && value.Parent != ChildsTransform)
                throw new ArgumentException($"target must be a child of {ChildsTransform.Object.Name}");
            if (_target == value)
                return;
            _target = value;
            TargetChange?.Invoke(value);
        }
    }

    RectTransform Content => ScrollRect.Content ?? throw new InvalidOperationException("The scroll area has no content.");
    RectTransform Viewport => ScrollRect.Viewport;
    IEnumerable<Transform> Pages => ChildsTransform.Children.Where(static child => child.Object.ActiveSelf);

    public void FocusTarget(Transform target, ScrollSnapFocusType focusType)
    {
        Target = target;
        Focus(focusType);
    }

    public void Focus(ScrollSnapFocusType focusType)
    {
        if (_target != null)
            StartSnap(null, focusType, 1, EndPoint);
    }

    public void Next() => Step(1);
    public void Previous() => Step(-1);

    /// <summary>Brings a point of the content to the viewport's pivot.</summary>
    public void FocusPoint(Vector2 worldPoint, ScrollSnapFocusType focusType, float speedFactor = 1, float endPoint = EndPoint)
    {
        // Without a target, a resize does not pull the content back to a page. The point is kept
        // in the content's space, so that it travels with the content while the glide runs.
        Target = null;
        StartSnap(Content.ToLocal(new Vector3(worldPoint, 0)), focusType, speedFactor, endPoint);
    }

    void Step(int by)
    {
        // Counts by sibling index and stops at both ends: from index 0 a step of -1 gives -1, and
        // nothing happens.
        if (_target != null && ChildsTransform.Children.ElementAtOrDefault(_target.SiblingIndex + by) is { } page && _target.SiblingIndex + by >= 0)
            FocusTarget(page, ScrollSnapFocusType.Lerp);
    }

    void StartSnap(Vector3? contentPoint, ScrollSnapFocusType focusType, float speedFactor, float endPoint)
    {
        // Ends a running glide first, which enables the ScrollRect again. Otherwise _wasEnabled
        // would take over the false that the earlier glide has set, and the area would stay off
        // after arriving.
        StopSnap();
        (_contentPoint, _speedFactor, _endPoint) = (contentPoint, speedFactor, endPoint);
        IsSnap = true;
        SnapStarted?.Invoke(this);
        _wasEnabled = ScrollRect.Enabled;
        ScrollRect.Enabled = false;
        if (focusType != ScrollSnapFocusType.Immediate)
            return;
        // Goal measures positions and sizes, so the layout has to be settled before it. An
        // immediate snap raises both events within this one call.
        LayoutQueue.Force(Content);
        MoveTo(Goal());
        EndSnap(_wasEnabled);
    }

    /// <summary>
    /// A glide that is cut off leaves the ScrollRect enabled, whereas one that arrives restores the
    /// state from before it.
    /// </summary>
    void StopSnap()
    {
        if (IsSnap)
            EndSnap(enableScrollRect: true);
    }

    void EndSnap(bool enableScrollRect)
    {
        // Falls before the event, so that a listener finds the snap over and can start another.
        IsSnap = false;
        ScrollRect.Enabled = enableScrollRect;
        SnapCompleted?.Invoke(this);
    }

    protected override void OnLateUpdate()
    {
        if (!IsSnap)
        {
            // Gliding on after a release: the page below changes with it.
            if (ScrollRect.Velocity.X != 0)
                UpdateTarget();
            FollowViewport();
            return;
        }
        // The page can be destroyed or set to null on the way, and Goal would then have nothing to
        // aim at. A free point needs no page.
        if (_contentPoint == null && _target is null or { Object.IsDestroyed: true })
        {
            StopSnap();
            return;
        }
        var way = Goal() - Content.AnchoredPosition;
        if (way.LengthSquared() > _endPoint)
        {
            // A share of the way still left, so the content slows down as it nears: with factor
            // and multiplier at 1, a frame of 0.02 s covers 5 * 0.02, a tenth of it. The clamp
            // keeps a frame longer than 0.2 s from overshooting.
            var part = Math.Clamp(_speedFactor * GlideSpeed * SnapMultiplier * Platform.Clock.UnscaledDeltaTime, 0, 1);
            MoveTo(Content.AnchoredPosition + way * part);
            return;
        }
        MoveTo(Goal());
        EndSnap(_wasEnabled);
    }

    /// <summary>Another size of the window puts the page back in its place.</summary>
    void FollowViewport()
    {
        // The remembered size starts at zero, so the first real size brings the target into place
        // as well. A change during a glide is noticed only after it.
        var size = Viewport.Size;
        if (size == _prevViewportSize)
            return;
        _prevViewportSize = size;
        if (AutoSnap)
            Focus(ScrollSnapFocusType.Lerp);
    }

    void MoveTo(Vector2 position)
    {
        Content.AnchoredPosition = position;
        (ScrollRect as InfinityScrollRect)?.SetContentPositionDirty();
    }

    /// <summary>Where the content has to stand, without leaving a gap at its ends.</summary>
    Vector2 Goal()
    {
        var point = Viewport.ToLocal(_contentPoint is { } inContent ? Content.ToWorld(inContent) : _target!.Position);
        var way = -new Vector2(point.X, point.Y);
        if (ScrollRect.Movement != ScrollMovement.Free)
        {
            var (view, shown) = (Viewport.Rect, Content.RectIn(Viewport));
            for (var axis = 0; axis < 2; axis++)
            {
                // Where both ends of the content would lie after the move. With a view from 0 to
                // 100 and content from 20 to 320, the gap of 20 is taken off the way, and the
                // content lands on 0 to 300. Content that fits into the view is set against the
                // view's minimum in X and its maximum in Y.
                var (min, max) = (shown.Min[axis] + way[axis], shown.Max[axis] + way[axis]);
                if (shown.Size[axis] <= view.Size[axis])
                    way[axis] += axis == 0 ? view.Min[axis] - min : view.Max[axis] - max;
                else if (min > view.Min[axis])
                    way[axis] += view.Min[axis] - min;
                else if (max < view.Max[axis])
                    way[axis] += view.Max[axis] - max;
            }
        }
        // The axis vector holds 1 or 0, so a direction in which the area does not scroll keeps its
        // position.
        return Content.AnchoredPosition + way * ScrollRectAxis;
    }

    /// <summary>
    /// Without an active page MinBy gives null, which clears the target.
    /// </summary>
    void UpdateTarget() => Target = Pages.MinBy(page => Vector3.DistanceSquared(page.Position, Viewport.Position));

    protected override void OnEnable()
    {
        if (AutoSnap)
            Focus(ScrollSnapFocusType.Lerp);
    }

    protected override void OnDisable() => StopSnap();

    public void OnBeginDrag(PointerData pointer)
    {
        if (!IsSnap)
            return;
        // The ScrollRect was off during the glide, so it is enabled first and then given the begin
        // of this drag by hand.
        StopSnap();
        ScrollRect.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerData pointer) { }

    public void OnEndDrag(PointerData pointer)
    {
        if (!AutoSnap)
            return;
        // The nearest page is the fallback; Flick replaces it only when it finds a page ahead.
        UpdateTarget();
        if (UseFastSwipe)
            Flick(pointer);
        Focus(ScrollSnapFocusType.Lerp);
    }

    void Flick(PointerData pointer)
    {
        // Points against the drag, towards the pages that it pulls in. A zero way has no direction
        // to normalize, and a long or slow drag keeps the nearest page.
        var way = pointer.PressPosition - pointer.Position;
        if (way == Vector2.Zero || MathF.Abs(Vector2.Dot(ScrollRectAxis, way)) >= FastSwipeDistance
            || Platform.Clock.UnscaledTime - pointer.PressTime >= FastSwipeTime)
            return;
        var side = Vector2.Normalize(way);
        float Ahead(Transform page)
        {
            var distance = page.Position - Viewport.Position;
            return Vector2.Dot(side, new(distance.X, distance.Y));
        }
        // After a drag to the left side is (1, 0); with pages at -20, 280 and 580 from the
        // viewport, the first is not ahead and the one at 280 wins.
        if (Pages.Where(page => Ahead(page) > 0).MinBy(Ahead) is { } next)
            Target = next;
        UISounds.Play(SoundsEnum.UiSwipe);
    }
}
