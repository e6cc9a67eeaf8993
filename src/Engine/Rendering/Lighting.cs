using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>The light of a place. All colours are linear; white paper in the sun is about 1.</summary>
public sealed class Lighting
{
    /// <summary>Towards the sun, or towards the strongest lamp.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new(0.6f, 0.5f, -0.6f));
    public Vector3 SunColour { get; set; } = new(3, 2.7f, 2.2f);

    /// <summary>Colour, and density a metre.</summary>
    public Vector4 Fog { get; set; }
    public float Exposure { get; set; } = 1;

    /// <summary>What baked light was divided by, to fit into a byte.</summary>
    public float BakedRange { get; set; } = 4;
    public Surroundings? Surroundings { get; set; }

    /// <summary>Radians by which the surroundings seem to have turned round whoever mirrors them.</summary>
    public float SurroundingsTurn { get; set; }
    public bool IsNight { get; set; }

    /// <summary>Wet ground shows the scene upside down.</summary>
    public bool HasMirror { get; set; }

    /// <summary>How far lamps smear upright in the wet ground, by the picture's height.</summary>
    public float MirrorBlur { get; set; } = 0.0135f;

    /// <summary>Lamps that light what drives below them; empty by day.</summary>
    public List<(Vector3 Position, Vector3 Colour)> Lamps { get; } = [];

    /// <summary>The key light at a point: the strongest lamp near it, or else the sun.</summary>
    public (Vector3 Direction, Vector3 Colour) At(Vector3 point)
    {
        const float faintest = 0.01f, brightest = 1.7f;
        var best = faintest;
        var result = (SunDirection, SunColour);
        foreach (var (position, colour) in Lamps)
        {
            var strength = colour.X / (Vector3.DistanceSquared(position, point) + 1.5f);
            if (strength <= best)
                continue;
            best = strength;
            result = (Vector3.Normalize(position - point), colour / colour.X * MathF.Min(brightest, strength));
        }
        return result;
    }
}
