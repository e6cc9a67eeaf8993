using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Scrolls without end: the children form a ring. Where the content runs out, the child at its far end moves over, and the
/// content is shifted so that nothing jumps.
/// </summary>
public sealed class InfinityScrollRect : ScrollRect
{
    /// <summary>Keeps as many children on the one side as on the other, also before the content runs out.</summary>
    public bool MoveChildrenBeforeNormalizedPositionExcess { get; set; }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateChilds();
    }

    protected override void SetContentAnchoredPosition(Vector2 position)
    {
        base.SetContentAnchoredPosition(position);
        UpdateChilds();
    }

    protected override void SetNormalizedPosition(float value, int axis)
    {
        base.SetNormalizedPosition(value, axis);
        UpdateChilds();
    }

    /// <summary>For code that moves the content itself.</summary>
    public void SetContentPositionDirty() => UpdateChilds();

    void UpdateChilds()
    {
        if (Content is not { Children.Count: > 1 })
            return;
        if (Horizontal)
            Balance(0);
        if (Vertical)
            Balance(1);
    }

    void Balance(int axis)
    {
        // The first child stands at the left, but at the top.
        var (low, high) = axis == 0 ? (true, false) : (false, true);
        for (var moves = Content!.Children.Count; moves > 0 && NormalizedPosition[axis] < 0; moves--)
            MoveChild(lastToFirst: low, axis);
        for (var moves = Content.Children.Count; moves > 0 && NormalizedPosition[axis] > 1; moves--)
            MoveChild(lastToFirst: high, axis);

        if (!MoveChildrenBeforeNormalizedPositionExcess || Content.Children[0] is not RectTransform first || first.Size[axis] <= 0)
            return;
        var (view, shown) = (Viewport.Rect.Centre, Content.RectIn(Viewport));
        var before = MathF.Floor((view[axis] - shown.Min[axis]) / first.Size[axis]);
        var behind = MathF.Floor((shown.Max[axis] - view[axis]) / first.Size[axis]);
        if (before - behind <= -2)
            MoveChild(lastToFirst: low, axis);
        else if (before - behind >= 2)
            MoveChild(lastToFirst: high, axis);
    }

    void MoveChild(bool lastToFirst, int axis)
    {
        var children = Content!.Children;
        var reference = lastToFirst ? children[0] : children[^1];
        var before = Viewport.ToLocal(reference.Position);
        if (lastToFirst)
            children[^1].SiblingIndex = 0;
        else
            children[0].SiblingIndex = children.Count - 1;
        LayoutQueue.Force(Content);
        var jump = before - Viewport.ToLocal(reference.Position);
        var way = axis == 0 ? new Vector2(jump.X, 0) : new Vector2(0, jump.Y);
        base.SetContentAnchoredPosition(Content.AnchoredPosition + way);
        ContentStartPosition += way;
    }
}
