using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Probes along both lanes of a track. Each is the light of the open place, dimmed or coloured as the baked light on the road is
/// there, and stronger from the side on which the road is brighter.
/// </summary>
public sealed class LightProbes
{
    // Metres.
    const float Spacing = 3;

    // By day: the share of the open road's light that the sky alone gives, and how much is left of a probe under a roof.
    const float SkyShare = 0.3f, Darkest = 0.28f;

    // At night: how far a probe may leave the usual light, and how much of that is added to every place to calm its colours.
    const float Dimmest = 0.45f, Brightest = 1.8f, Calm = 0.5f;

    // How much a brighter side of the road counts.
    const float Lean = 0.6f;

    readonly LightProbe[] near, far;

    // Of the road between the lanes, in what is usual on the track.
    readonly float[] roadLight;
    readonly float first;

    /// <param name="lightAt">The baked light on the road at x and z.</param>
    public LightProbes(LightProbe open, float from, float to, Func<float, float, Vector3> lightAt, bool isNight)
    {
        first = from;
        var places = Enumerable.Range(0, (int)((to - from) / Spacing) + 2).Select(i => from + i * Spacing).ToList();
        var middle = places.ConvertAll(x => (lightAt(x, -LaneLight.Lane) + lightAt(x, LaneLight.Lane)) / 2);
        var usual = Vector3.Max(new(1e-4f), isNight ? middle.Aggregate(Vector3.Add) / middle.Count : middle.Aggregate(Vector3.Max));
        roadLight = [.. middle.Select(light => Vector3.Sum(light / usual) / 3)];
        (near, far) = ([.. places.Select(x => Probe(x, -LaneLight.Lane))], [.. places.Select(x => Probe(x, LaneLight.Lane))]);

        LightProbe Probe(float x, float z)
        {
            var share = lightAt(x, z) / usual;
            var probe = open;
            // Shade is blue, which the sky in the probe is already: by day only its strength counts.
            probe.Tint = isNight ? NightTint(share)
                : new(Math.Clamp(share.Y * share.Y / (SkyShare * SkyShare), Darkest, 1));
            for (var i = 0; i < LightProbe.Count; i++)
                probe.Coefficients[i] *= probe.Tint;
            var (left, right) = (lightAt(x, z + 2 * LaneLight.Lane), lightAt(x, z - 2 * LaneLight.Lane));
            probe.Coefficients[2] += probe.Coefficients[0] * Lean * (left - right) / (left + right + usual);
            return probe;
        }
    }

    /// <summary>All of the light's colour, but little of its strength: the lamps themselves are the key light.</summary>
    static Vector3 NightTint(Vector3 share)
    {
        var tint = (share + new Vector3(Calm)) / (1 + Calm);
        var strength = Vector3.Sum(tint) / 3;
        return Vector3.Clamp(tint * MathF.Pow(strength, -0.8f), new(Dimmest), new(Brightest));
    }

    /// <summary>The blend of the four probes around a point; beyond the track that of its end.</summary>
    public LightProbe At(Vector3 point)
    {
        var (i, next) = Along(point);
        return LightProbe.Lerp(LightProbe.Lerp(near[i], near[i + 1], next), LightProbe.Lerp(far[i], far[i + 1], next),
            Math.Clamp((point.Z / LaneLight.Lane + 1) / 2, 0, 1));
    }

    /// <summary>How many times as bright as usual the road is there, below floodlights for example.</summary>
    public float RoadLightAt(Vector3 point)
    {
        var (i, next) = Along(point);
        return float.Lerp(roadLight[i], roadLight[i + 1], next);
    }

    (int Index, float Next) Along(Vector3 point)
    {
        var along = Math.Clamp((point.X - first) / Spacing, 0, near.Length - 1);
        var i = Math.Min((int)along, near.Length - 2);
        return (i, along - i);
    }
}
