using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A plain area whose colours run from one side to the other: a scrim below a text, a range of a slider.</summary>
public sealed class Shade : Shape
{
    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    Colour[] colours = [Colour.Clear, Colour.Black.WithAlpha(0.8f)];
    bool runsDown = true, slanted;
    float softTop;

    /// <summary>Names or numbers, with spaces between.</summary>
    public string Colours
    {
        get => string.Join(' ', colours);
        set => Run([.. value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Colour.Parse)]);
    }

    /// <summary>From above to below, else from left to right.</summary>
    public bool RunsDown { get => runsDown; set => Set(ref runsDown, value); }
    public bool Slanted { get => slanted; set => Set(ref slanted, value); }

    /// <summary>Units below the upper edge within which it fades out, while it runs to the right.</summary>
    public float SoftTop { get => softTop; set => Set(ref softTop, value); }

    public void Run(params Colour[] along)
    {
        colours = along;
        if (Object != null)
            MarkMeshChanged();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var white = Platform.Ui.Atlas.White;
        if (colours.Length == 1)
            mesh.AddQuad(rect.Min, rect.Max, white.UvMin, white.UvMax, colours[0].ToRgba());
        for (var i = 0; i + 1 < colours.Length; i++)
        {
            var (from, to) = ((float)i / (colours.Length - 1), (float)(i + 1) / (colours.Length - 1));
            var part = runsDown
                ? new Rect(rect.X, rect.MaxY - rect.Height * to, rect.Width, rect.Height * (to - from))
                : new Rect(rect.X + rect.Width * from, rect.Y, rect.Width * (to - from), rect.Height);
            var (here, next) = (colours[i], colours[i + 1]);
            if (runsDown)
                Add(part, next, here, here, next);
            else
            {
                Add(part with { Height = part.Height - softTop }, here, here, next, next);
                if (softTop > 0)
                    Add(part with { Y = part.MaxY - softTop, Height = softTop }, here, here.WithAlpha(0), next.WithAlpha(0), next);
            }
        }
        if (!slanted)
            return;
        SoftenSides(mesh, rect);
        Slant(mesh);

        // Round the corners, as the quad has them: from the lower left one upwards.
        void Add(Rect part, params ReadOnlySpan<Colour> corners)
        {
            mesh.AddQuad(part.Min, part.Max, white.UvMin, white.UvMax, 0);
            var quad = mesh.Vertices[^4..];
            for (var i = 0; i < corners.Length; i++)
                quad[i].Colour = corners[i].ToRgba();
        }
    }

    /// <summary>A leaning edge would show its steps: a thin stripe at both sides fades out.</summary>
    static void SoftenSides(UiMesh mesh, Rect rect)
    {
        const float width = 1.5f;
        for (int i = 0, count = mesh.Count; i < count; i += 4)
        {
            AddStripe(mesh.Vertices[i], mesh.Vertices[i + 1], rect.MinX, -width);
            AddStripe(mesh.Vertices[i + 3], mesh.Vertices[i + 2], rect.MaxX, width);
        }

        void AddStripe(UiVertex below, UiVertex above, float edge, float outwards)
        {
            if (MathF.Abs(below.Position.X - edge) > 0.01f)
                return;
            var quad = mesh.AddQuad();
            (quad[0], quad[1]) = (below, above);
            quad[2] = above with { Position = above.Position + new Vector2(outwards, 0), Colour = 0 };
            quad[3] = below with { Position = below.Position + new Vector2(outwards, 0), Colour = 0 };
        }
    }
}
