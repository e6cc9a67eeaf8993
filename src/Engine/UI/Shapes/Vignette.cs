/*
 * Lays a grid of 16 by 9 quads over the rectangle, clear around the middle and more opaque towards
 * the corners. BuildMesh computes an alpha at each grid corner with Dark, and the colours between
 * are blended across the quad.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Darkens a picture towards its corners, so that what stands there can be read.</summary>
public sealed class Vignette : Shape
{
    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    const int Columns = 16, Rows = 9;

    public Vignette() => (Colour, CatchesPointer) = (new(3 / 255f, 4 / 255f, 6 / 255f, 0.62f), false);

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var white = Platform.Ui.Atlas.White;
        uint Dark(float x, float y)
        {
            // Clear up to half of the way to the corners.
            var distance = new Vector2(x * 2 - 1, y * 2 - 0.9f).Length() / MathF.Sqrt(2);
            // The vertices are white and carry only the alpha; the dark colour from the
            // constructor is not written here. Distances up to 0.52 give 0, and 0.76 gives 0.5.
            return Colour.White.WithAlpha(Math.Clamp((distance - 0.52f) / 0.48f, 0, 1)).ToRgba();
        }
        for (var row = 0; row < Rows; row++)
            for (var column = 0; column < Columns; column++)
            {
                var (x0, x1) = ((float)column / Columns, (column + 1f) / Columns);
                var (y0, y1) = ((float)row / Rows, (row + 1f) / Rows);
                mesh.AddQuad(rect.Min + rect.Size * new Vector2(x0, y0), rect.Min + rect.Size * new Vector2(x1, y1), white.UvMin, white.UvMax, 0);
                var quad = mesh.Vertices[^4..];
                (quad[0].Colour, quad[1].Colour, quad[2].Colour, quad[3].Colour) = (Dark(x0, y0), Dark(x0, y1), Dark(x1, y1), Dark(x1, y0));
            }
    }
}
