using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Beams of light from the middle outwards, fading to nothing: behind what the player has won.</summary>
public sealed class Beams : Shape
{
    int count = 12;

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    /// <summary>Beams, with gaps of the same width between them.</summary>
    public int Count { get => count; set => Set(ref count, value); }

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var radius = rect.Width / 2;
        var white = (Platform.Ui.Atlas.White.UvMin + Platform.Ui.Atlas.White.UvMax) / 2;
        var step = MathF.PI / count;
        for (var i = 0; i < count; i++)
        {
            var quad = mesh.AddQuad();
            for (var corner = 0; corner < 4; corner++)
            {
                var (sin, cos) = MathF.SinCos((2 * i + corner / 2f) * step);
                quad[corner] = new()
                {
                    Position = corner == 0 ? rect.Centre : rect.Centre + new Vector2(cos, sin) * radius,
                    Uv = white,
                    Colour = (corner == 0 ? Colour.White : Colour.White.WithAlpha(0)).ToRgba(),
                };
            }
        }
    }
}
