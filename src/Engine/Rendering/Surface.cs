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

/// <summary>Up to 28 surfaces that one mesh can have side by side; each corner carries the number of its own.</summary>
public sealed class SurfacePalette(params Material[] materials)
{
    public const int Size = 28;

    static readonly Uniform First = Uniform.Named("palA"), Second = Uniform.Named("palB"), Third = Uniform.Named("palC");

    readonly Vector4[] colours = new Vector4[Size], coats = new Vector4[Size], glows = new Vector4[Size];

    public void Set(int slot, in Surface surface)
    {
        var colour = new Vector4(surface.Colour, surface.Metal);
        var coat = new Vector4(surface.Roughness, surface.Coat, surface.Flakes, surface.IsPainted ? 1 : 0);
        var glow = new Vector4(surface.Second, surface.Power);
        if (colours[slot] == colour && coats[slot] == coat && glows[slot] == glow)
            return;
        (colours[slot], coats[slot], glows[slot]) = (colour, coat, glow);
        foreach (var material in materials)
        {
            material.Set(First, colours);
            material.Set(Second, coats);
            material.Set(Third, glows);
            material.MarkChanged();
        }
    }
}
