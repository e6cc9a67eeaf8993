using System.Numerics;
using Drayline.Config;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>A sample of a paint under a lamp, made of the truck's own material: gloss, flakes, weave and the colour at its edges.</summary>
sealed class PaintSwatch(CarPaintTypeEnum type, PaintInfo colour)
{
    static readonly Vector3 _lamp = Vector3.Normalize(new(0.45f, 0.5f, 0.74f)), _halfWay = Vector3.Normalize(_lamp + Vector3.UnitZ);

    readonly Pixels? _pattern = TruckPaint.ReadPattern(type, colour.AlbedoMap);
    readonly Surface _surface = TruckPaint.Of(type, colour, Colour.White);

    /// <summary>A gently bulging plate that leans like the cells. That of the own colour runs through all hues.</summary>
    /// <param name="body">Without what the lean adds.</param>
    public Texture Plate(Vector2 body)
    {
        const float corner = 7;
        return Draw((int)(body.X + body.Y * Image.SlantTangent) + 2, (int)body.Y + 2, at =>
        {
            var upright = at with { X = at.X - at.Y * Image.SlantTangent };
            var outside = Vector2.Max(Vector2.Abs(upright) - body / 2 + new Vector2(corner), Vector2.Zero).Length() - corner;
            return (outside, upright / body * 1.2f);
        });
    }

    public Texture Ball(int size) => Draw(size, size, at => (at.Length() - (size / 2f - 1), at / (size / 2f)));

    /// <param name="shape">For a place from the middle: how far outside it lies, and where the surface there faces.</param>
    Texture Draw(int width, int height, Func<Vector2, (float Outside, Vector2 Slope)> shape)
    {
        var data = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var (outside, slope) = shape(new(x + 0.5f - width / 2f, height / 2f - y - 0.5f));
                var cover = Math.Clamp(0.5f - outside, 0, 1);
                if (cover == 0)
                    continue;
                var shade = Vector3.SquareRoot(Vector3.Min(Shade(slope, x, y), Vector3.One)) * cover * 255;
                var at = (y * width + x) * 4;
                (data[at], data[at + 1], data[at + 2], data[at + 3]) = ((byte)shade.X, (byte)shade.Y, (byte)shade.Z, (byte)(cover * 255));
            }
        return new(new Pixels(width, height, 4, data)) { Wrap = TextureWrap.Clamp };
    }

    /// <summary>In linear light.</summary>
    Vector3 Shade(Vector2 slope, int x, int y)
    {
        var normal = Vector3.Normalize(new(slope, MathF.Sqrt(MathF.Max(0.02f, 1 - slope.LengthSquared()))));
        var paint = colour.ColorName == CarPaintColorEnum.Custom
            ? Surface.Linear(Colour.FromHsv(MathF.Atan2(slope.Y, slope.X) / MathF.Tau + 0.5f, 0.9f, 1))
            : _surface.Colour;
        // A sample bends less than a truck, so a paint that is bought for its second colour shows that sooner.
        if (_surface.Power == 0 && _surface.Second != Vector3.Zero)
            paint = Vector3.Lerp(paint, _surface.Second, type == CarPaintTypeEnum.Polarized ? MathF.Min(1, (1 - normal.Z) * 4) : (1 - normal.Z) * (1 - normal.Z));
        if (_pattern is { } pattern)
            paint *= pattern.Data[(y * 2 % pattern.Height * pattern.Width + x * 2 % pattern.Width) * pattern.Channels] / 127.5f;

        var (lit, mirrored) = (MathF.Max(0, Vector3.Dot(normal, _lamp)), MathF.Max(0, Vector3.Dot(normal, _halfWay)));
        var gloss = 1 - _surface.Roughness;
        var sheen = MathF.Pow(mirrored, 4 + 60 * gloss * gloss * gloss);
        var flake = 1 + _surface.Flakes * 4 * ((uint)HashCode.Combine(x, y) % 256 / 255f - 0.5f);
        var body = float.Lerp(0.25f + 0.8f * lit, (0.15f + 0.6f * lit + 0.6f * sheen) * flake, _surface.Metal);
        var highlight = 0.16f * gloss * sheen * (1 - _surface.Metal) + _surface.Coat * (0.85f * MathF.Pow(mirrored, 260) + 0.05f * MathF.Pow(mirrored, 24));
        return paint * body + _surface.Second * MathF.Max(0, _surface.Power) + new Vector3(highlight);
    }
}
