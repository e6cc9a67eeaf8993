using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Cuts what lies below its object at the edges of its rectangle, and fades it out towards them when they are soft. What is cut
/// off is not hit either. The rectangle has to stand upright on its canvas.
/// </summary>
public class RectMask : Component
{
    Edges softness;

    /// <summary>
    /// Width of the faded stripe at each edge, inside the rectangle. On a scrolling list an end is soft only while it goes on there.
    /// </summary>
    public Edges Softness
    {
        get => softness;
        set
        {
            softness = value;
            MarkChanged();
        }
    }

    internal Edges ShownSoftness
    {
        get
        {
            if (softness == default || Object.Get<ScrollRect>() is not { Content: { } content } scroll)
                return softness;
            var (view, all) = (scroll.Viewport.Rect, content.RectIn(scroll.Viewport));
            return new(
                Math.Clamp(view.MinX - all.MinX, 0, softness.Left), Math.Clamp(all.MaxY - view.MaxY, 0, softness.Top),
                Math.Clamp(all.MaxX - view.MaxX, 0, softness.Right), Math.Clamp(view.MinY - all.MinY, 0, softness.Bottom));
        }
    }

    protected internal override void OnEnable() => MarkChanged();
    protected internal override void OnDisable() => MarkChanged();

    void MarkChanged()
    {
        if (Object != null)
            (Transform as RectTransform)?.Canvas?.MarkChanged();
    }
}
