namespace Velmora.Engine.UI;

/// <summary>Children side by side.</summary>
public class Row() : Line(0, Align.Centre);

/// <summary>Children one below the other.</summary>
public class Column() : Line(1, Align.Stretch);

/// <summary>
/// Children that follow each other along one axis. Each has the size it asks for; what is left over goes to those that grow,
/// and what is missing is taken from all down to their smallest size.
/// </summary>
public abstract class Line(int mainAxis, Align crossAlign) : LayoutGroup
{
    Align align = crossAlign;
    Pack pack;
    bool slanted, equal;

    /// <summary>Place of each child across the line. A child with a size of its own is not stretched.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    /// <summary>Where the children stand when there is more room than they need.</summary>
    public Pack Pack { get => pack; set => Set(ref pack, value); }

    /// <summary>All children take the same share of the whole length.</summary>
    public bool Equal { get => equal; set => Set(ref equal, value); }

    /// <summary>Lower children move to the left, so that the edges of slanted pieces stay in one line.</summary>
    public bool Slanted { get => slanted; set => Set(ref slanted, value); }

    /// <summary>Where there is too little room the padding goes first, down to this.</summary>
    const float LeastPadding = 12;
    internal bool YieldsPadding { get; set; }

    protected override void Measure(int axis, out float least, out float wanted, out float growth)
    {
        least = wanted = growth = 0;
        foreach (var child in Members)
        {
            var (min, preferred, grow) = (LayoutSizes.Min(child, axis), LayoutSizes.Preferred(child, axis), Growth(child, axis));
            if (axis == mainAxis)
                (least, wanted, growth) = (least + min, wanted + preferred, growth + grow);
            else
                (least, wanted, growth) = (MathF.Max(least, min), MathF.Max(wanted, preferred), MathF.Max(growth, grow));
        }
        if (axis == mainAxis && Members.Count > 1)
        {
            least += Gap * (Members.Count - 1);
            wanted += Gap * (Members.Count - 1);
        }
    }

    float Growth(RectTransform child, int axis) =>
        axis == mainAxis && child.Grow > 0 ? child.Grow : LayoutSizes.Flexible(child, axis);

    public override void SetLayout(int axis)
    {
        if (axis == mainAxis)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    void PlaceAlong(int axis)
    {
        if (equal)
        {
            PlaceEqually(axis);
            return;
        }
        var room = RectTransform.Size[axis];
        var spare = room - PreferredSize(axis);
        var growth = FlexibleSize(axis);
        var shrinkable = PreferredSize(axis) - MinSize(axis);
        var at = Padding.Near(axis);
        var gap = Gap;
        if (YieldsPadding && spare < 0)
        {
            var yielded = MathF.Min(-spare, MathF.Max(0, Padding.Sum(axis) - LeastPadding * 2));
            at -= yielded / 2;
            spare += yielded;
        }
        var shrink = spare < 0 && shrinkable > 0 ? MathF.Min(1, -spare / shrinkable) : 0;
        if (spare > 0 && growth <= 0)
            switch (pack)
            {
                case Pack.Centre: at += spare / 2; break;
                case Pack.End: at += spare; break;
                case Pack.Spread when Members.Count > 1: gap += spare / (Members.Count - 1); break;
            }
        foreach (var child in Members)
        {
            var size = LayoutSizes.Preferred(child, axis);
            if (spare > 0 && growth > 0)
                size += spare * Growth(child, axis) / growth;
            else if (shrink > 0)
                size -= (size - LayoutSizes.Min(child, axis)) * shrink;
            child.PlaceInLayout(axis, at, size);
            at += size + gap;
        }
        if (slanted && axis == 1)
            Lean();
    }

    void PlaceEqually(int axis)
    {
        var size = (RectTransform.Size[axis] - Padding.Sum(axis) + Gap) / Math.Max(1, Members.Count) - Gap;
        for (var i = 0; i < Members.Count; i++)
            Members[i].PlaceInLayout(axis, Padding.Near(axis) + i * (size + Gap), size);
    }

    void PlaceAcross(int axis)
    {
        var room = RectTransform.Size[axis] - Padding.Sum(axis);
        foreach (var child in Members)
        {
            var wanted = LayoutSizes.Preferred(child, axis);
            var own = child.GivenSize(axis) >= 0;
            var size = align == Align.Stretch && !own || LayoutSizes.Flexible(child, axis) > 0 ? room : MathF.Min(wanted, own ? wanted : room);
            var at = align switch
            {
                Align.Centre => (room - size) / 2,
                Align.End => room - size,
                _ => 0,
            };
            child.PlaceInLayout(axis, Padding.Near(axis) + at, size);
        }
    }

    void Lean()
    {
        // Runs after the widths were set, so it may move the children across.
        var first = Members.Count == 0 ? 0 : Members[0].LocalPosition.Y;
        foreach (var child in Members)
            child.AnchoredPosition += new System.Numerics.Vector2((child.LocalPosition.Y - first) * Image.SlantTangent, 0);
    }
}
