/*
 * Draws three arrow heads pointing right, each made of an upper and a lower quad that meet at the
 * middle height. All measures are shares of size, so the rectangle only gives the left edge and
 * the centre line.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Three arrow heads that get stronger: go on.</summary>
public sealed class Chevrons : Shape
{
    float size = 34;
    public float Size { get => size; set => Set(ref size, value, true); }

    protected override Vector2 NaturalSize => new(size * 1.25f, size);

    protected override void BuildMesh(UiMesh mesh)
    {
        // At size 34 a head is 12.92 wide and the next starts 14.96 further on.
        var (width, step) = (size * 0.38f, size * 0.44f);
        var rect = RectTransform.Rect;
        for (var i = 0; i < 3; i++)
        {
            var (x, middle) = (rect.X + i * step, rect.Centre.Y);
            // Opacity rises from a third through two thirds to full.
            var colour = Colour.White.WithAlpha((i + 1) / 3f).ToRgba();
            foreach (var half in new[] { size / 2, -size / 2 })
                Put(mesh, colour, new(x, middle + half), new(x + width * 0.4f, middle + half), new(x + width, middle), new(x + width * 0.6f, middle));
        }
    }

    static void Put(UiMesh mesh, uint colour, params ReadOnlySpan<Vector2> corners)
    {
        // All corners take the middle of the white sprite, so only the vertex colour shows.
        var white = Platform.Ui.Atlas.White;
        var quad = mesh.AddQuad();
        for (var i = 0; i < 4; i++)
            quad[i] = new() { Position = corners[i], Uv = (white.UvMin + white.UvMax) / 2, Colour = colour };
    }
}
