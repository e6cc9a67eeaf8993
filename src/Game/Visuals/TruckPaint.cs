using System.Globalization;
using System.Numerics;
using Drayline.Config;
using Drayline.Customization;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>What trucks are made of, and the materials of the paint types.</summary>
static class TruckPaint
{
    static readonly Dictionary<string, Texture> _patterns = [];

    public static int SlotOf(string material) => Array.IndexOf(TruckModel.Materials, material);

    public static readonly int Paint = SlotOf("Paint"), SecondPaint = SlotOf("Paint2");

    // Beyond 1 the second colour is reached on the way to the edge.
    const float EarlyShift = 2.6f;

    static readonly Uniform _patternScale = Uniform.Named("patternScale", 1);
    static readonly Shader _plain = Shader.Named("lit", "lit"), _patterned = Shader.Named("lit", "lit", "PATTERN");

    /// <summary>Everything that a player does not paint.</summary>
    public static void SetFixedParts(SurfacePalette palette)
    {
        void Set(string name, uint rgb, float metal, float roughness, float coat = 0, float power = 0) =>
            palette.Set(SlotOf(name), new(Surface.Linear(rgb), metal, roughness) { Coat = coat, Power = power });

        Set("Plain", 0x808080, 0, 0.6f);
        Set("Chrome", 0xe6e8ee, 1, 0.05f);
        Set("Alloy", 0xd2d5da, 1, 0.24f);
        Set("Steel", 0x6c6e72, 0.85f, 0.45f);
        Set("Frame", 0x2a2b2e, 0, 0.5f, 0.25f);
        Set("Trim", 0x1c1d1f, 0, 0.55f);
        Set("Rubber", 0x202022, 0, 0.8f);
        Set("Glass", 0x10181a, 0, 0.02f, 1);
        Set("Interior", 0x3a3c42, 0, 0.8f);
        Set("Seat", 0x7a5638, 0, 0.7f);
        Set("Grille", 0x111214, 0.2f, 0.6f);
        Set("Lens", 0xc8ccd2, 1, 0.12f, 0.6f);
        Set("Soot", 0x0b0b0b, 0, 0.9f);
        Set("HoseA", 0xa01818, 0, 0.5f, 0.3f);
        Set("HoseB", 0x1848a8, 0, 0.5f, 0.3f);
        Set("Mirror", 0xe4eaf0, 1, 0);
        Set("Plate", 0xe4dfc8, 0, 0.5f, 0.4f);
        Set("Tyre", 0x1e1e20, 0, 0.72f, 0, Surface.Tyre);
        Set("Perf", 0xdadde2, 1, 0.1f, 0, Surface.Perforated);
        Set("Carbon", 0x46464a, 0.6f, 0.4f, 1, Surface.CarbonWeave);
        Set("Cloth", 0x8c2c24, 0, 0.9f);
        palette.Set(SlotOf("Dial"), Lamp(0xbfe8d8, 0x70ffd0, 0.9f));
    }

    static Surface Lamp(uint glass, uint light, float power) =>
        new(Surface.Linear(glass), 0, 0.15f) { Coat = 0.7f, Second = Surface.Linear(light), Power = power };

    /// <summary>Brightness of headlights, amber, red and blue lamps.</summary>
    public static void SetLamps(SurfacePalette palette, Vector4 levels)
    {
        palette.Set(SlotOf("LampHead"), Lamp(0xf2f0e8, 0xfff4dc, levels.X));
        palette.Set(SlotOf("LampAmber"), Lamp(0xf09018, 0xff8c10, levels.Y));
        palette.Set(SlotOf("LampRed"), Lamp(0xb01010, 0xff1c10, levels.Z));
        palette.Set(SlotOf("LampBlue"), Lamp(0x1030c0, 0x1850ff, levels.W));
    }

    /// <summary>The factory's paint from the truck's file.</summary>
    public static Surface Factory(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Vector3 Colour(int index) => index < parts.Length
            && uint.TryParse(parts[index], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb) ? Surface.Linear(rgb) : default;
        var colour = parts.Length > 1 ? Colour(1) : Surface.Linear(0x8c1018);
        return (parts.FirstOrDefault() switch
        {
            "metallic" => Metallic(colour) with { Second = Colour(2) },
            "satin" => new(colour, 0.55f, 0.52f),
            "matt" => new(colour, 0, 0.75f),
            "carbon" => new(colour, 0.6f, 0.4f) { Coat = 1, Power = Surface.CarbonWeave },
            _ => new(colour, 0, 0.55f) { Coat = 1 },
        }) with
        { IsPainted = true };
    }

    static Surface Metallic(Vector3 colour) => new(colour, 0.85f, 0.42f) { Coat = 1, Flakes = 0.12f };

    /// <summary>The material of a paint type; the colour comes from the player's choice.</summary>
    static Surface MaterialOf(CarPaintTypeEnum type) => type switch
    {
        CarPaintTypeEnum.Atlas => new(default, 0.35f, 0.38f) { Coat = 0.45f },
        CarPaintTypeEnum.AtlasGray => new(default, 0.5f, 0.42f) { Coat = 0.25f },
        CarPaintTypeEnum.Metallic => Metallic(default),
        CarPaintTypeEnum.GrayMetallic => new(default, 0.92f, 0.34f) { Coat = 0.9f, Flakes = 0.18f },
        CarPaintTypeEnum.Satin => new(default, 0.2f, 0.74f),
        CarPaintTypeEnum.Fluorescent => new(default, 0, 0.6f) { Coat = 0.5f },
        CarPaintTypeEnum.Military => new(default, 0, 0.82f),
        CarPaintTypeEnum.Polarized => new(default, 0.9f, 0.3f) { Coat = 1, Flakes = 0.05f },
        CarPaintTypeEnum.Pastel => new(default, 0, 0.5f) { Coat = 0.7f },
        CarPaintTypeEnum.Steel => new(default, 1, 0.3f),
        CarPaintTypeEnum.Carbon => new(default, 0.5f, 0.5f),
        CarPaintTypeEnum.CarbonVarnished => new(default, 0.55f, 0.35f) { Coat = 1 },
        _ => new(default, 0, 0.55f) { Coat = 1 },
    };

    /// <summary>The look of one colour of a paint type.</summary>
    /// <param name="ownColour">For the entry that takes one.</param>
    public static Surface Of(CarPaintTypeEnum type, PaintInfo colour, Colour ownColour)
    {
        var main = colour.ColorName == CarPaintColorEnum.Custom ? ownColour : colour.AlbedoColor;
        var material = MaterialOf(type) with { IsPainted = true };
        // Metal shows its colour only by what it mirrors, and most of that is darker than white.
        material = material with { Colour = Vector3.Min(Surface.Linear(main) * (1 + 0.8f * material.Metal), Vector3.One) };
        var emission = Surface.Linear(colour.EmissionColor);
        if (type == CarPaintTypeEnum.Fluorescent && emission == Vector3.Zero)
            emission = material.Colour;
        if (emission != Vector3.Zero)
            return material with { Second = emission, Power = 0.45f };
        // On metal the edge's colour would reach over the whole bonnet, and metal mirrors enough by itself.
        if (!colour.IsFresnelEnabled || type is CarPaintTypeEnum.Metallic or CarPaintTypeEnum.GrayMetallic or CarPaintTypeEnum.Steel)
            return material;
        // The shader always fades it in with the power of 2. A higher one would leave less of it, in proportion to these areas.
        // A colour shift is there to be seen, so it has changed before the surface turns away.
        var share = type == CarPaintTypeEnum.Polarized ? EarlyShift : MathF.Min(1, 3 / (colour.FresnelPower + 1)) * 0.2f;
        var second = Vector3.Lerp(material.Colour, Surface.Linear(colour.FresnelColor), share);
        return material with { Second = Vector3.Max(second, new(0.002f)) };
    }

    public static void Apply(SurfacePalette palette, Surface first, Surface second)
    {
        palette.Set(Paint, first);
        palette.Set(SecondPaint, second);
    }

    /// <summary>Lays the paint's pattern over the truck, as large as the paint type asks for.</summary>
    public static void SetPattern(Material material, CarPaintTypeEnum type, string? albedoMap)
    {
        var pattern = albedoMap is null || !HasPattern(type) ? null : PatternOf(type, albedoMap);
        material.Shader = pattern == null ? _plain : _patterned;
        material[2] = pattern;
        material.Set(_patternScale, type switch
        {
            CarPaintTypeEnum.Military => 0.4f,
            CarPaintTypeEnum.Carbon or CarPaintTypeEnum.CarbonVarnished => 0.7f,
            _ => 0.8f,
        });
    }

    // The others are even, and a shader without a pattern is faster.
    static bool HasPattern(CarPaintTypeEnum type) => type is CarPaintTypeEnum.Atlas or CarPaintTypeEnum.AtlasGray or CarPaintTypeEnum.Military
        or CarPaintTypeEnum.Steel or CarPaintTypeEnum.Carbon or CarPaintTypeEnum.CarbonVarnished;

    /// <summary>None for a paint that is even.</summary>
    public static Pixels? ReadPattern(CarPaintTypeEnum type, string? name) =>
        HasPattern(type) && Platform.Content.Find($"trucks/paints/{name}", ".png") != null ? PictureFiles.Load(Platform.Content, $"trucks/paints/{name}") : null;

    static Texture? PatternOf(CarPaintTypeEnum type, string name) =>
        _patterns.GetValueOrDefault(name) ?? (ReadPattern(type, name) is { } pixels ? _patterns[name] = new Texture(pixels) : null);
}
