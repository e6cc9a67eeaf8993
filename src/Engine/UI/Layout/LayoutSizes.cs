namespace Velmora.Engine.UI;

/// <summary>Reads what a rectangle's components say about its size.</summary>
public static class LayoutSizes
{
    enum Kind { Min, Preferred, Flexible }

    /// <summary>What was given a size keeps it; only what asked for its content's size gives way.</summary>
    public static float Min(RectTransform rect, int axis)
    {
        var min = Ask(rect, axis, Kind.Min);
        return MathF.Max(0, min >= 0 ? min : rect.GivenSize(axis));
    }

    /// <summary>A layout element's word first, then the size that was given, then the content's.</summary>
    public static float Preferred(RectTransform rect, int axis)
    {
        if (rect.Object.Get<LayoutElement>() is { Enabled: true } element && element.PreferredSize(axis) >= 0)
            return MathF.Max(element.PreferredSize(axis), Min(rect, axis));
        var given = rect.GivenSize(axis);
        return MathF.Max(given >= 0 ? given : Content(rect, axis), Min(rect, axis));
    }

    public static float Flexible(RectTransform rect, int axis) => MathF.Max(0, Ask(rect, axis, Kind.Flexible));

    /// <summary>
    /// Groups and mere areas that nobody placed cover what they lie in, while texts, signs and controls are as large as they need
    /// to be. With only a height they are as wide as what is around them; with only a width they are as high as their content.
    /// </summary>
    internal static bool CoversParent(RectTransform rect, int axis)
    {
        if (!rect.IsUnplaced(axis) || axis == 1 && !rect.IsUnplaced(0) || rect.Parent is not RectTransform)
            return false;
        return rect.Object.Get<Control>() == null && (rect.Object.Get<LayoutGroup>() != null || Ask(rect, axis, Kind.Preferred) < 0);
    }

    /// <summary>The size of the content: what a component knows, else what the children need.</summary>
    internal static float Content(RectTransform rect, int axis)
    {
        var size = MathF.Max(Ask(rect, axis, Kind.Preferred), Ask(rect, axis, Kind.Min));
        if (size >= 0)
            return size;
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform { IgnoresLayout: false, Object.ActiveSelf: true } child)
                size = MathF.Max(size, Preferred(child, axis) + child.Margin(axis));
        return MathF.Max(0, size);
    }

    static float Ask(RectTransform rect, int axis, Kind kind)
    {
        var best = -1f;
        var priority = int.MinValue;
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].Enabled || element.LayoutPriority < priority)
                continue;
            var value = kind switch
            {
                Kind.Min => element.MinSize(axis),
                Kind.Preferred => element.PreferredSize(axis),
                _ => element.FlexibleSize(axis),
            };
            if (value < 0)
                continue;
            best = element.LayoutPriority > priority ? value : MathF.Max(best, value);
            priority = element.LayoutPriority;
        }
        return best;
    }
}
