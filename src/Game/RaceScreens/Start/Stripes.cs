using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Broad leaning stripes over a coloured area.</summary>
public sealed class Stripes : Shape
{
    /// <summary>Units; the gaps are as wide.</summary>
    const float Width = 60;

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        for (var x = rect.MaxX - 2 * Width; x >= rect.MinX; x -= 2 * Width)
            Fill(mesh, new(x, rect.Y, Width, rect.Height), Colour.White);
        Slant(mesh);
    }
}
