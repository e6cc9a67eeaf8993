using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A town at night as seen from far above: a glow, with lamps that thin out towards its edge.</summary>
public sealed class TownLights : Graphic
{
    const int Lamps = 90, GlowSides = 20, LampSides = 6;

    static readonly Colour _glow = Colour.Parse("#FFBE668C"), _warm = Colour.Parse("#FFC873"), _white = Colour.Parse("#FFF4DA");

    /// <summary>Towns of the same number look the same.</summary>
    public int Seed
    {
        get;
        set
        {
            field = value;
            MarkMeshChanged();
        }
    }

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var chance = new Random(Seed);
        AddSpot(mesh, rect.Centre, rect.Size / 2, _glow, GlowSides);
        for (var i = 0; i < Lamps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * chance.NextSingle());
            var place = rect.Centre + new Vector2(cos, sin) * rect.Size * (0.08f + 0.36f * chance.NextSingle());
            AddSpot(mesh, place, new(2.2f + 3 * chance.NextSingle()), chance.Next(3) == 0 ? _white : _warm, LampSides);
        }
    }

    /// <summary>Bright in the middle, nothing at its edge. Each quad is two sides of it.</summary>
    static void AddSpot(UiMesh mesh, Vector2 middle, Vector2 radius, Colour colour, int sides)
    {
        for (var side = 0; side < sides; side += 2)
        {
            var quad = mesh.AddQuad();
            quad[0] = new() { Position = middle, Colour = colour.ToRgba() };
            for (var corner = 1; corner < 4; corner++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (side + corner - 1) / sides);
                quad[corner] = new() { Position = middle + new Vector2(cos, sin) * radius, Colour = colour.WithAlpha(0).ToRgba() };
            }
        }
    }
}
