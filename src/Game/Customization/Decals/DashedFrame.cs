/*
 * Draws the outline as plain quads in the shape's own coordinates. SetCorner turns window pixels
 * into local points, and BuildMesh lays two passes of AddFrame over each other, each made of
 * AddStroke quads. Corners must be given in order round the frame, since each is joined to the
 * next and the last to the first.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>A dashed line through four corners, with a mark on each.</summary>
public sealed class DashedFrame : Shape
{
    /// <summary>
    /// Step counts from one dash's start to the next, so the gap is 36 - 20 = 16.
    /// </summary>
    const float Dash = 20, Step = 36, Thickness = 3, Mark = 16;

    /// <summary>Units. The edge of a huge decal has most of its dashes outside the screen.</summary>
    const float LongestEdge = 8000;

    readonly Vector2[] _corners = new Vector2[4];

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    /// <param name="screenPoint">Pixels of the window.</param>
    public void SetCorner(int index, Vector2 screenPoint) => Set(ref _corners[index], Transform.ToLocal(new(screenPoint, 0)).AsVector2());

    protected override void BuildMesh(UiMesh mesh)
    {
        // Dark below light, so that it shows on every paint.
        AddFrame(mesh, Named("headlightInk").WithAlpha(0.55f), 2);
        AddFrame(mesh, Named("headlight"), 0);
    }

    void AddFrame(UiMesh mesh, Colour colour, float grow)
    {
        for (var i = 0; i < _corners.Length; i++)
        {
            var (from, way) = (_corners[i], _corners[(i + 1) % _corners.Length] - _corners[i]);
            var length = way.Length();
            // Also keeps the division below away from zero. A skipped edge loses the mark at its
            // first corner too.
            if (length is not (> 1 and < LongestEdge))
                continue;
            var along = way / length;
            // An edge of 80 gets dashes at 0, 36 and 72, the last cut to 8 so that it ends at the
            // corner.
            for (var start = 0f; start < length; start += Step)
                AddStroke(mesh, from + along * start, along, MathF.Min(Dash, length - start), Thickness + grow, colour);
            // Starts half a mark before the corner to centre on it: with grow 2, a square of 20
            // from -10 to 10.
            AddStroke(mesh, from - along * (Mark / 2 + grow), along, Mark + 2 * grow, Mark + 2 * grow, colour);
        }
    }

    static void AddStroke(UiMesh mesh, Vector2 from, Vector2 along, float length, float thickness, Colour colour)
    {
        var (to, side, rgba) = (from + along * length, new Vector2(-along.Y, along.X) * thickness / 2, colour.ToRgba());
        var quad = mesh.AddQuad();
        quad[0] = new() { Position = from - side, Colour = rgba };
        quad[1] = new() { Position = from + side, Colour = rgba };
        quad[2] = new() { Position = to + side, Colour = rgba };
        quad[3] = new() { Position = to - side, Colour = rgba };
    }
}
