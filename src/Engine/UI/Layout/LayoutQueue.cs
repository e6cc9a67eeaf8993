using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Remembers which parts of the canvases need a new layout and works them out once a frame, each from its topmost group down:
/// all widths first, then all heights. While nothing changes it does nothing.
/// </summary>
public sealed class LayoutQueue
{
    // A layout that changes its own input would never rest; it continues in the next frame instead.
    const int MaxRounds = 8;

    readonly List<RectTransform> waiting = [];
    readonly HashSet<RectTransform> known = [];
    readonly List<RectTransform> round = [];
    readonly HashSet<RectTransform> inRound = [];
    RectTransform? current;

    /// <summary>Says that what a rectangle asks of its surroundings has changed, or that it came or went.</summary>
    public static void MarkAround(RectTransform changed)
    {
        if (changed.Parent is RectTransform parent && !changed.IgnoresLayout && (changed.IsInGroup || parent.DependsOnContent))
            Mark(parent);
        else
            Mark(changed);
    }

    /// <summary>Says that the content of a rectangle has changed.</summary>
    public static void Mark(Transform? changed)
    {
        // What has just been switched off leaves a gap in the group above it.
        while (changed is RectTransform { Object.IsActive: false })
            changed = changed.Parent;
        if (changed is RectTransform rect)
            Platform.Ui.Layout.Add(rect);
    }

    /// <summary>Lays a rectangle and all below it out now, for code that needs the result in this call.</summary>
    public static void Force(RectTransform root) => Platform.Ui.Layout.Rebuild(root);

    void Add(RectTransform rect)
    {
        var root = rect;
        while (root.Parent is RectTransform parent && Reaches(root, parent))
            root = parent;

        // What lies below the tree that is being laid out has its turn in the same walk.
        for (Transform? at = root; at != null; at = at.Parent)
            if (at == current)
                return;
        if (known.Add(root))
            waiting.Add(root);
    }

    /// <summary>Whether a change inside a rectangle can change what lies around it.</summary>
    static bool Reaches(RectTransform rect, RectTransform parent) =>
        !rect.IgnoresLayout && !rect.HasGivenSize &&
        (parent.Object.Get<LayoutGroup>() is { Enabled: true } group ? group.DependsOnChildren : parent.DependsOnContent);

    public void Run()
    {
        for (var i = 0; i < MaxRounds && waiting.Count > 0; i++)
        {
            round.AddRange(waiting);
            foreach (var root in round)
                inRound.Add(root);
            waiting.Clear();
            known.Clear();
            foreach (var root in round)
                if (root.Object is { IsDestroyed: false, IsActive: true } && !IsBelowAnother(root))
                    Rebuild(root);
            inRound.Clear();
            round.Clear();
        }
    }

    /// <summary>A layout works through all that lies below its root.</summary>
    bool IsBelowAnother(RectTransform root)
    {
        for (var above = root.Parent as RectTransform; above != null; above = above.Parent as RectTransform)
            if (inRound.Contains(above))
                return true;
        return false;
    }

    void Rebuild(RectTransform root)
    {
        var outer = current;
        current = root;
        for (var axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Place(root, axis);
        }
        current = outer;
    }

    static void Measure(RectTransform rect, int axis)
    {
        if (!rect.Object.IsActive)
            return;
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform child)
                Measure(child, axis);
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutElement element && components[i].Enabled)
                element.CalculateLayoutInput(axis);
    }

    static void Place(RectTransform rect, int axis)
    {
        if (!rect.Object.IsActive)
            return;
        if (LayoutSizes.CoversParent(rect, axis))
            rect.CoverParent(axis);
        else if (rect.FitsContent(axis))
            rect.TakeContentSize(axis, LayoutSizes.Content(rect, axis));
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController controller && components[i].Enabled)
                controller.SetLayout(axis);
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform child)
                Place(child, axis);
    }
}
