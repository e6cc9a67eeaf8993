using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Darkness with a soft hole in it, around what the player shall look at.</summary>
public sealed class Spotlight : Shape
{
    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    const int Lines = 10;

    RectTransform? hole, secondHole;
    Rect lastHole, lastSecondHole;
    float softness = 75;

    public Spotlight() => Colour = Colour.Black.WithAlpha(0.7f);

    /// <summary>Its own or another rectangle; none: all is dark. It is followed when it moves.</summary>
    public RectTransform? Hole { get => hole; set => Set(ref hole, value); }

    /// <summary>One more.</summary>
    public RectTransform? SecondHole { get => secondHole; set => Set(ref secondHole, value); }

    /// <summary>Width of the edge, inside the hole.</summary>
    public float Softness { get => softness; set => Set(ref softness, value); }

    protected internal override void OnLateUpdate()
    {
        if (RectOf(hole) != lastHole || RectOf(secondHole) != lastSecondHole)
            MarkMeshChanged();
    }

    /// <summary>Empty for a hole that is switched off.</summary>
    Rect RectOf(RectTransform? hole) => hole?.Object is { IsDestroyed: false, IsActive: true } ? hole.RectIn(Transform) : default;

    protected override void BuildMesh(UiMesh mesh)
    {
        var all = RectTransform.Rect;
        (lastHole, lastSecondHole) = (RectOf(hole), RectOf(secondHole));
        Span<Rect> holes = [lastHole.Intersect(all), lastSecondHole.Intersect(all)];

        // All edges of both holes divide the whole into a grid.
        Span<float> x = stackalloc float[Lines], y = stackalloc float[Lines];
        (x[0], x[1], y[0], y[1]) = (all.MinX, all.MaxX, all.MinY, all.MaxY);
        for (var i = 0; i < 2; i++)
        {
            var inner = holes[i].Grow(-Edge(holes[i]));
            float[] across = [holes[i].MinX, inner.MinX, inner.MaxX, holes[i].MaxX], along = [holes[i].MinY, inner.MinY, inner.MaxY, holes[i].MaxY];
            across.CopyTo(x[(2 + i * 4)..]);
            along.CopyTo(y[(2 + i * 4)..]);
        }
        x.Sort();
        y.Sort();

        var white = Platform.Ui.Atlas.White;
        for (var row = 0; row < Lines - 1; row++)
            for (var column = 0; column < Lines - 1; column++)
            {
                var (low, high) = (new Vector2(x[column], y[row]), new Vector2(x[column + 1], y[row + 1]));
                if (high.X <= low.X || high.Y <= low.Y || low.X < all.MinX || low.Y < all.MinY || high.X > all.MaxX || high.Y > all.MaxY)
                    continue;
                mesh.AddQuad(low, high, white.UvMin, white.UvMax, 0);
                var quad = mesh.Vertices[^4..];
                (quad[0].Colour, quad[1].Colour) = (Dark(low, holes), Dark(new(low.X, high.Y), holes));
                (quad[2].Colour, quad[3].Colour) = (Dark(high, holes), Dark(new(high.X, low.Y), holes));
            }
    }

    float Edge(Rect hole) => MathF.Min(softness, MathF.Min(hole.Width, hole.Height) / 2);

    /// <summary>Clear in the inner part of a hole, dark from its edge on.</summary>
    uint Dark(Vector2 at, Span<Rect> holes)
    {
        var darkness = 1f;
        foreach (var hole in holes)
        {
            if (hole.Width <= 0 || hole.Height <= 0)
                continue;
            var inside = MathF.Min(MathF.Min(at.X - hole.MinX, hole.MaxX - at.X), MathF.Min(at.Y - hole.MinY, hole.MaxY - at.Y));
            darkness = MathF.Min(darkness, 1 - Math.Clamp(inside / MathF.Max(Edge(hole), 0.01f), 0, 1));
        }
        return 0x00ffffff | (uint)(darkness * 255) << 24;
    }
}
