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
        return MathF.Max(given >= 0 ? given : Ask(rect, axis, Kind.Preferred), Min(rect, axis));
    }

    public static float Flexible(RectTransform rect, int axis) => MathF.Max(0, Ask(rect, axis, Kind.Flexible));

    /// <summary>The size of the content itself, when there is something that knows it.</summary>
    internal static bool Content(RectTransform rect, int axis, out float size)
    {
        size = MathF.Max(Ask(rect, axis, Kind.Preferred), Ask(rect, axis, Kind.Min));
        return size >= 0;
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
