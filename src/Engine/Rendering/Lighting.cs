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
    public ReflectionCubemapData? Reflections { get; set; }
    public bool IsNight { get; set; }
    public bool IsRoom { get; set; }

    /// <summary>Nothing of the place moves with the clock: it has no people, mist or swinging beams.</summary>
    public bool IsStill { get; set; }

    /// <summary>How finely wet ground shows the scene upside down; none where it is dry.</summary>
    public PlanarReflections.ResolutionMultiplier? Mirror { get; set; }

    /// <summary>How far lamps smear upright in the wet ground, by the picture's height.</summary>
    public float MirrorBlur { get; set; } = 0.0135f;

    /// <summary>Share of the sun that reaches the ground at a point, 0 to 1.</summary>
    public Func<Vector3, float> SunAt { get; set; } = static _ => 1;

    /// <summary>None where the light is the same everywhere, as in a room.</summary>
    public LightProbes? Probes { get; set; }

    public LightProbe ProbeAt(Vector3 point) => Probes?.At(point) ?? LightProbe.Of(Reflections?.Cubemap);

    /// <summary>Lamps that light what drives below them; empty by day.</summary>
    public List<(Vector3 Position, Vector3 Colour)> Lamps { get; } = [];

    /// <summary>
    /// The key light at a point. The sun and all lamps pull it their way, the stronger ones much more, so it never jumps while a
    /// vehicle passes from one lamp to the next.
    /// </summary>
    public (Vector3 Direction, Vector3 Colour) At(Vector3 point)
    {
        const float brightest = 1.7f;
        // In the shade of a roof the sun still reaches the sides of a high vehicle.
        if (Lamps.Count == 0)
            return (SunDirection, SunColour * float.Lerp(0.4f, 1, SunAt(point)));
        var total = SunColour.X * SunColour.X;
        var (direction, light) = (SunDirection * total, SunColour * total);
        foreach (var (position, colour) in Lamps)
        {
            var way = position - point;
            var arriving = colour / (way.LengthSquared() + 1.5f);
            var strength = MathF.Max(arriving.X, MathF.Max(arriving.Y, arriving.Z));
            var weight = strength * strength;
            total += weight;
            direction += way * (weight / (way.Length() + 0.01f));
            light += arriving * (weight * brightest / MathF.Max(brightest, strength));
        }
        return total > 0 && direction != Vector3.Zero ? (Vector3.Normalize(direction), light / total) : (SunDirection, SunColour);
    }
}
