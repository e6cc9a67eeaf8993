using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>What the road has left on wheels and sills.</summary>
public enum WheelRendererTypeEnum
{
    /// <summary>Clean.</summary>
    Glance,
    Sand,
    Dirt,
    Dust,
    Snow,
    SnowNight,
}

static class WheelSurface
{
    static readonly Uniform _dust = Uniform.Named("dust");

    /// <summary>Colour in linear light, and how much of the lowest parts it covers.</summary>
    static Vector4 Of(WheelRendererTypeEnum type) => type switch
    {
        WheelRendererTypeEnum.Sand => new(0.30f, 0.20f, 0.12f, 0.17f),
        WheelRendererTypeEnum.Dirt => new(0.16f, 0.105f, 0.065f, 0.3f),
        WheelRendererTypeEnum.Dust => new(0.24f, 0.20f, 0.16f, 0.2f),
        WheelRendererTypeEnum.Snow => new(0.80f, 0.84f, 0.92f, 0.55f),
        WheelRendererTypeEnum.SnowNight => new(0.26f, 0.30f, 0.38f, 0.55f),
        _ => Vector4.Zero,
    };

    public static void Apply(Material? material, WheelRendererTypeEnum type) => material?.Set(_dust, Of(type));

    /// <summary>Trucks come to a track over its own roads.</summary>
    public static WheelRendererTypeEnum On(Place? place) => place is not { IsRoom: false } ? WheelRendererTypeEnum.Glance
        : place.Name.Split('_')[0] switch
        {
            "Arizona" => WheelRendererTypeEnum.Sand,
            "Farm" => WheelRendererTypeEnum.Dirt,
            "Scrapyard" => WheelRendererTypeEnum.Dust,
            _ => WheelRendererTypeEnum.Glance,
        };
}
