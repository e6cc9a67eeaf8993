using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A ring about the middle of its area, or a piece of one that points upwards, with smooth edges.</summary>
public sealed class RingSector : Shape
{
    /// <summary>Units over which an edge fades out.</summary>
    const float Feather = 1.6f;

    /// <summary>Units by which a segment may miss the circle.</summary>
    const float Roughness = 0.3f;

    float _inner, _outer = 100, _degrees = 360, _gap;
    Colour _innerTint = Colour.White, _outerTint = Colour.White;

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    /// <summary>Radius.</summary>
    public float Inner { get => _inner; set => Set(ref _inner, value); }

    /// <summary>Radius.</summary>
    public float Outer { get => _outer; set => Set(ref _outer, value); }

    public float Degrees { get => _degrees; set => Set(ref _degrees, value); }

    /// <summary>Units that stay free along each straight edge.</summary>
    public float Gap { get => _gap; set => Set(ref _gap, value); }

    public Colour InnerTint { get => _innerTint; set => Set(ref _innerTint, value); }
    public Colour OuterTint { get => _outerTint; set => Set(ref _outerTint, value); }

    protected override void BuildMesh(UiMesh mesh)
    {
        var middle = RectTransform.Rect.Centre;
        var white = (Platform.Ui.Atlas.White.UvMin + Platform.Ui.Atlas.White.UvMax) / 2;
        var segments = (int)MathF.Ceiling(float.DegreesToRadians(_degrees) / MathF.Sqrt(8 * Roughness / MathF.Max(_outer, 1)));

        // A grid, whose outermost lines are the transparent side of the edges.
        var fringe = _degrees < 360 ? 1 : 0;
        for (var column = -fringe; column < segments + fringe; column++)
        {
            for (var row = _inner > 0 ? -1 : 0; row <= (_outerTint.A > 0 ? 1 : 0); row++)
            {
                var quad = mesh.AddQuad();
                (quad[0], quad[1]) = (Corner(column, row), Corner(column, row + 1));
                (quad[2], quad[3]) = (Corner(column + 1, row + 1), Corner(column + 1, row));
            }
        }

        UiVertex Corner(int column, int row)
        {
            var radius = row switch { < 0 => MathF.Max(_inner - Feather, 0), 0 => _inner, 1 => _outer, _ => _outer + Feather };
            var isBeside = column < 0 || column > segments;
            var half = float.DegreesToRadians(_degrees) / 2 - fringe * (_gap - (isBeside ? Feather : 0)) / MathF.Max(radius, 1);
            var (sin, cos) = MathF.SinCos(half * (2f * Math.Clamp(column, 0, segments) / segments - 1));
            var tint = row < 1 ? _innerTint : _outerTint;
            return new()
            {
                Position = middle + new Vector2(sin, cos) * radius,
                Uv = white,
                Colour = (isBeside || row is < 0 or > 1 ? tint.WithAlpha(0) : tint).ToRgba(),
            };
        }
    }
}
