using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// A rectangle on a canvas. Its anchors are two points of the parent, as fractions of the parent's size, and its own edges keep
/// their distance to them. y grows upwards; sizes are canvas units.
/// <para>Templates and code usually place it by its edges: <see cref="Left"/> and <see cref="Width"/> hold on to the left side,
/// <see cref="Left"/> and <see cref="Right"/> stretch, a <see cref="Width"/> alone stays in the middle.</para>
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    Vector2 anchoredPosition, sizeDelta, size;
    Vector2 reference, shift;
    Vector2 givenSize = new(float.NaN);
    float grow;
    bool ignoresLayout;
    Hold across = Hold.Nothing, along = Hold.Nothing;
    Canvas? canvas;
    int canvasVersion = -1;

    /// <summary>What stays in place on one axis when the size changes.</summary>
    [Flags]
    enum Hold { Pivot = 0, Near = 1, Far = 2, Both = Near | Far, Centre = 4, Nothing = 8 }

    public Vector2 AnchorMin { get => anchorMin; set => SetAnchor(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => SetAnchor(ref anchorMax, value); }

    /// <summary>The own point that is held at the anchored position, and about which the rectangle turns and grows.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            var keep = new Vector2(across == Hold.Pivot ? 0 : 1, along == Hold.Pivot ? 0 : 1);
            anchoredPosition += sizeDelta * (value - pivot) * keep;
            pivot = value;
            Refresh(rectChanged: true);
        }
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            MarkPlaced();
            Set(ref anchoredPosition, value);
        }
    }

    /// <summary>Moves it away from its place, whatever layout and anchors make of that: for animations.</summary>
    public Vector2 Shift { get => shift; set => Set(ref shift, value); }

    /// <summary>Own size less the distance between the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            givenSize = value;
            Set(ref sizeDelta, value);
        }
    }

    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            sizeDelta -= change;
            anchoredPosition += change * (Vector2.One - pivot);
            Refresh();
        }
    }

    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            sizeDelta += change;
            anchoredPosition += change * pivot;
            Refresh();
        }
    }

    /// <summary>The size as it is; writing keeps the anchors.</summary>
    public Vector2 Size
    {
        get => size;
        set
        {
            SetSize(0, value.X);
            SetSize(1, value.Y);
        }
    }

    /// <summary>The own rectangle seen from the pivot.</summary>
    public Rect Rect => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    /// <summary>Distance of the left edge from the parent's left edge; so for the other edges.</summary>
    public float Left { get => Near(0); set => HoldNear(0, ref across, value); }
    public new float Right { get => Far(0); set => HoldFar(0, ref across, value); }
    public float Bottom { get => Near(1); set => HoldNear(1, ref along, value); }
    public float Top { get => Far(1); set => HoldFar(1, ref along, value); }
    public float Width { get => size.X; set => SetSize(0, value); }
    public float Height { get => size.Y; set => SetSize(1, value); }

    /// <summary>How far the middle stands to the right of the parent's middle.</summary>
    public float CentreX { get => (Near(0) - Far(0)) / 2; set => HoldCentre(0, ref across, value); }

    /// <summary>How far the middle stands above the parent's middle.</summary>
    public float CentreY { get => (Near(1) - Far(1)) / 2; set => HoldCentre(1, ref along, value); }

    public override Vector3 LocalPosition
    {
        get => base.LocalPosition;
        set
        {
            MarkPlaced();
            anchoredPosition = new Vector2(value.X, value.Y) - reference - shift;
            base.LocalPosition = value;
        }
    }

    /// <summary>Share of the room that is left over in the row or column around it.</summary>
    public float Grow { get => grow; set { grow = value; LayoutQueue.MarkAround(this); } }

    /// <summary>Rows, columns and grids pass over it, so it keeps its own place.</summary>
    public bool IgnoresLayout { get => ignoresLayout; set { LayoutQueue.MarkAround(this); ignoresLayout = value; LayoutQueue.MarkAround(this); } }

    /// <summary>The canvas this rectangle is drawn on: the nearest one on the own object or above it.</summary>
    public Canvas? Canvas
    {
        get
        {
            if (canvasVersion != Canvas.TreeVersion)
            {
                canvas = Object?.GetAbove<Canvas>();
                canvasVersion = Canvas.TreeVersion;
            }
            return canvas;
        }
    }

    /// <summary>Covers the parent, less the given edges.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (across, along) = (Hold.Both, Hold.Both);
        SetOffsets(0, 0, 1, left, -right);
        SetOffsets(1, 0, 1, bottom, -top);
        Refresh();
    }

    /// <summary>Writes the size of one axis (0 across, 1 along); an edge by which it was placed stays where it is.</summary>
    public void SetSize(int axis, float value)
    {
        givenSize[axis] = value;
        ref var hold = ref axis == 0 ? ref across : ref along;
        if (hold == Hold.Nothing)
            HoldCentre(axis, ref hold, 0);
        if (IsInGroup)
            LayoutQueue.MarkAround(this);
        var change = value - ParentSize[axis] * (anchorMax[axis] - anchorMin[axis]) - sizeDelta[axis];
        if (change == 0)
            return;
        sizeDelta[axis] += change;
        anchoredPosition[axis] += change * hold switch
        {
            Hold.Near => pivot[axis],
            Hold.Far => pivot[axis] - 1,
            Hold.Centre => pivot[axis] - 0.5f,
            _ => 0,
        };
        Refresh();
    }

    /// <summary>The size that somebody asked for, or less than 0: then the content decides.</summary>
    internal float GivenSize(int axis) => float.IsNaN(givenSize[axis]) ? -1 : givenSize[axis];

    /// <summary>Nobody said where it is or how large it is on that axis.</summary>
    internal bool IsUnplaced(int axis) =>
        (axis == 0 ? across : along) == Hold.Nothing && float.IsNaN(givenSize[axis]) && !IsInGroup;

    /// <summary>Its content decides how large it is on that axis.</summary>
    internal bool FitsContent(int axis) =>
        float.IsNaN(givenSize[axis]) && anchorMin[axis] == anchorMax[axis] && !IsInGroup;

    internal bool HasGivenSize => !float.IsNaN(givenSize.X) && !float.IsNaN(givenSize.Y);

    /// <summary>A change of the content may change it too.</summary>
    internal bool DependsOnContent =>
        float.IsNaN(givenSize.X) && (anchorMin.X == anchorMax.X || IsInGroup) || float.IsNaN(givenSize.Y) && (anchorMin.Y == anchorMax.Y || IsInGroup);

    internal void CoverParent(int axis)
    {
        SetOffsets(axis, 0, 1, 0, 0);
        Refresh();
    }

    /// <summary>What the edges by which it was placed add to its size, seen from the parent.</summary>
    internal float Margin(int axis) => (axis == 0 ? across : along) switch
    {
        Hold.Near => Near(axis),
        Hold.Far => Far(axis),
        Hold.Both => OffsetMin[axis] - OffsetMax[axis],
        _ => 0,
    };

    internal bool IsInGroup => !ignoresLayout && Parent?.Object.Get<LayoutGroup>() is { Enabled: true };

    /// <summary>Takes the size of the content, as if nobody had given one.</summary>
    internal void TakeContentSize(int axis, float value)
    {
        SetSize(axis, value);
        givenSize[axis] = float.NaN;
    }

    /// <summary>Layout groups place their children with this: the distance of the near edge (left, or top) and the size.</summary>
    internal void PlaceInLayout(int axis, float near, float newSize)
    {
        (axis == 0 ? ref across : ref along) = axis == 0 ? Hold.Near : Hold.Far;
        var anchor = axis == 0 ? 0 : 1;
        var position = axis == 0 ? near + newSize * pivot.X : -near - newSize * (1 - pivot.Y);
        if (anchorMin[axis] == anchor && anchorMax[axis] == anchor && sizeDelta[axis] == newSize && anchoredPosition[axis] == position)
            return;
        anchorMin[axis] = anchorMax[axis] = anchor;
        sizeDelta[axis] = newSize;
        anchoredPosition[axis] = position;
        Refresh();
    }

    /// <summary>Left bottom, left top, right top, right bottom.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new(rect.MinX, rect.MinY, 0));
        corners[1] = ToWorld(new(rect.MinX, rect.MaxY, 0));
        corners[2] = ToWorld(new(rect.MaxX, rect.MaxY, 0));
        corners[3] = ToWorld(new(rect.MaxX, rect.MinY, 0));
    }

    /// <summary>The smallest upright rectangle around this one, in another transform's space.</summary>
    public Rect RectIn(Transform other)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        GetWorldCorners(corners);
        var toOther = other.WorldToLocal;
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (var corner in corners)
        {
            var point = Vector3.Transform(corner, toOther);
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }
        return Rect.FromCorners(new(min.X, min.Y), new(max.X, max.Y));
    }

    /// <summary>True when a point of the world lies over the rectangle, seen along its own z axis.</summary>
    public bool Contains(Vector3 worldPoint)
    {
        var local = ToLocal(worldPoint);
        return Rect.Contains(new(local.X, local.Y));
    }

    Vector2 ParentSize => (Parent as RectTransform)?.size ?? default;
    float Near(int axis) => ParentSize[axis] * anchorMin[axis] + OffsetMin[axis];
    float Far(int axis) => ParentSize[axis] * (1 - anchorMax[axis]) - OffsetMax[axis];

    void SetAnchor(ref Vector2 field, Vector2 value)
    {
        // Who was not placed yet begins as what it would have become: covering what it lies in.
        for (var axis = 0; axis < 2; axis++)
            if ((axis == 0 ? across : along) == Hold.Nothing && float.IsNaN(givenSize[axis]))
                SetOffsets(axis, 0, 1, 0, 0);
        field = value;
        (across, along) = (Hold.Pivot, Hold.Pivot);
        Refresh();
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Refresh();
    }

    void MarkPlaced()
    {
        if (across == Hold.Nothing)
            HoldCentre(0, ref across, 0);
        if (along == Hold.Nothing)
            HoldCentre(1, ref along, 0);
    }

    void HoldNear(int axis, ref Hold hold, float distance)
    {
        if ((hold & Hold.Far) != 0)
            SetOffsets(axis, 0, 1, distance, -Far(axis));
        else
            SetOffsets(axis, 0, 0, distance, distance + size[axis]);
        hold = (hold & Hold.Far) | Hold.Near;
        Refresh();
    }

    void HoldFar(int axis, ref Hold hold, float distance)
    {
        if ((hold & Hold.Near) != 0)
            SetOffsets(axis, 0, 1, Near(axis), -distance);
        else
            SetOffsets(axis, 1, 1, -distance - size[axis], -distance);
        hold = (hold & Hold.Near) | Hold.Far;
        Refresh();
    }

    void HoldCentre(int axis, ref Hold hold, float offset)
    {
        SetOffsets(axis, 0.5f, 0.5f, offset - size[axis] / 2, offset + size[axis] / 2);
        hold = Hold.Centre;
        Refresh();
    }

    void SetOffsets(int axis, float fromAnchor, float toAnchor, float fromOffset, float toOffset)
    {
        anchorMin[axis] = fromAnchor;
        anchorMax[axis] = toAnchor;
        sizeDelta[axis] = toOffset - fromOffset;
        anchoredPosition[axis] = fromOffset + sizeDelta[axis] * pivot[axis];
    }

    /// <summary>Works out place and size from the parent's rectangle, and tells the children when the own one has changed.</summary>
    internal void Refresh(bool rectChanged = false)
    {
        var parent = (Parent as RectTransform)?.Rect ?? default;
        var newSize = parent.Size * (anchorMax - anchorMin) + sizeDelta;
        reference = parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        base.LocalPosition = new(reference + anchoredPosition + shift, base.LocalPosition.Z);
        if (newSize == size && !rectChanged)
            return;
        size = newSize;
        for (var i = 0; i < Children.Count; i++)
            if (Children[i] is RectTransform child)
                child.Refresh();
        Canvas?.MarkChanged();
        if (Object == null)
            return;
        for (var i = 0; i < Object.Components.Count; i++)
            Object.Components[i].TellRectChanged();
    }

    protected override void OnReparented(Transform? from)
    {
        (from as RectTransform)?.Canvas?.MarkChanged();
        Canvas.TreeHasChanged();
        Refresh();
        LayoutQueue.Mark(from);
        LayoutQueue.MarkAround(this);
    }

    protected override void ChildrenReordered()
    {
        Canvas?.MarkChanged();
        LayoutQueue.Mark(this);
    }

    protected internal override void OnActiveChanged()
    {
        Canvas?.MarkChanged();
        LayoutQueue.MarkAround(this);
    }

    protected override void OnMoved() => Canvas?.MarkChanged();
}
