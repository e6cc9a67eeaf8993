/*
 * Fills the width of its rectangle with dashes as high as the rectangle, then leans them. Dim
 * changes both the colour and the natural height.
 */
using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>Road dashes: the divider of the design. Dim ones stand beside a heading.</summary>
public sealed class Dash : Shape
{
    bool isDim;
    public bool Dim { get => isDim; set => Set(ref isDim, value); }

    protected override Vector2 NaturalSize => new(-1, isDim ? 4 : 6);

    protected override void BuildMesh(UiMesh mesh)
    {
        const float dash = 44, step = 70;
        var rect = RectTransform.Rect;
        var colour = isDim ? Named("chrome200").WithAlpha(0.28f) : Named("marker");
        var white = Platform.Ui.Atlas.White;
        // The last dash is cut at the right edge: a width of 100 gives 0 to 44 and 70 to 100.
        for (var x = 0f; x < rect.Width; x += step)
            mesh.AddQuad(new(rect.X + x, rect.Y), new(MathF.Min(rect.X + x + dash, rect.MaxX), rect.MaxY), white.UvMin, white.UvMax, colour.ToRgba());
        Slant(mesh);
    }
}
