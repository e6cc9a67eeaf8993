using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>What a surface is made of. Colours are linear light.</summary>
public readonly record struct Surface(Vector3 Colour, float Metal = 0, float Roughness = 0.5f)
{
    /// <summary>Clear lacquer on top, 0 to 1.</summary>
    public float Coat { get; init; }

    /// <summary>Metal flakes that catch the light one by one.</summary>
    public float Flakes { get; init; }

    /// <summary>Takes the decals and the pattern of the paint.</summary>
    public bool IsPainted { get; init; }

    /// <summary>The colour at grazing angles, or of the light it gives by itself.</summary>
    public Vector3 Second { get; init; }

    /// <summary>Above 0 it shines by itself; else one of the patterns below.</summary>
    public float Power { get; init; }

    public const float CarbonWeave = -1, Perforated = -2, Tyre = -3;

    /// <summary>Reads a colour as written on the screen into linear light.</summary>
    public static Vector3 Linear(uint rgb)
    {
        static float Part(uint value) => (value & 255) * (value & 255) / (255f * 255f);
        return new(Part(rgb >> 16), Part(rgb >> 8), Part(rgb));
    }

    public static Vector3 Linear(Maths.Colour colour) => new(colour.R * colour.R, colour.G * colour.G, colour.B * colour.B);
}
