/*
 * Fills in the settings of a particle system for each kind of smoke, flame or dust that a truck
 * gives off. Each method writes a fixed set of numbers straight into the system passed in and
 * keeps nothing itself. Settings that a method does not name stay as they were, so a system that
 * changes its role carries them along. The smokes pass their daylight colours through SetColours,
 * while flames keep theirs at night and road dust takes its colour from the track.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>How the truck's smoke and flames look. Colours are linear light, by day and by night.</summary>
static class TruckEffects
{
    // So much of the day's light falls on smoke at night.
    const float NightLight = 0.3f;

    static void SetColours(ParticleSystem system, bool isNight, Colour start, Colour end)
    {
        var light = isNight ? NightLight : 1;
        // Only the colour darkens; alpha is put back from the input, so smoke is as opaque at
        // night as by day. Throttle smoke's red of 0.05 becomes 0.015 at night, its alpha stays
        // 0.7.
        system.StartColour = (start * light).WithAlpha(start.A);
        system.EndColour = (end * light).WithAlpha(end.A);
    }

    /// <summary>Black puffs while the engine pulls.</summary>
    public static void ThrottleSmoke(ParticleSystem system, bool isNight)
    {
        (system.Rate, system.Life, system.StartSize, system.EndSize, system.Speed, system.Spread) = (42, 1, 0.35f, 1.9f, 5.5f, 0.12f);
        (system.Inheritance, system.IsDense) = (0.7f, true);
        SetColours(system, isNight, new(0.05f, 0.05f, 0.055f, 0.7f), new(0.16f, 0.16f, 0.17f, 0.3f));
    }

    public static void IdleSmoke(ParticleSystem system, bool isNight)
    {
        (system.Rate, system.Life, system.StartSize, system.EndSize, system.Speed, system.Spread) = (7, 1.6f, 0.14f, 0.8f, 1.1f, 0.15f);
        SetColours(system, isNight, new(0.34f, 0.34f, 0.36f, 0.28f), new(0.45f, 0.45f, 0.47f, 0.08f));
    }

    public static void FinishSmoke(ParticleSystem system, bool isNight)
    {
        (system.Rate, system.Life, system.StartSize, system.EndSize, system.Speed, system.Spread) = (12, 1.8f, 0.2f, 1.4f, 1.6f, 0.2f);
        SetColours(system, isNight, new(0.2f, 0.2f, 0.21f, 0.4f), new(0.4f, 0.4f, 0.42f, 0.12f));
    }

    /// <summary>Nitrous burns out of the stacks.</summary>
    public static void Flame(ParticleSystem system, bool isNight)
    {
        (system.Rate, system.Life, system.StartSize, system.EndSize, system.Speed, system.Spread) = (190, 0.24f, 0.3f, 0.62f, 6.5f, 0.05f);
        (system.IsLight, system.Rise, system.Inheritance, system.Drag) = (true, 2, 0.93f, 0.3f);
        (system.StartColour, system.EndColour) = (new(1.5f, 0.62f, 0.1f, 1), new(1.3f, 0, 0, 0.45f));
    }

    /// <summary>The same out of a turbine.</summary>
    public static void Jet(ParticleSystem system, bool isNight)
    {
        // Has to come first: the lines below replace size, speed, rise and start colour, and the
        // rest, such as rate, life and end colour, stays the flame's.
        Flame(system, isNight);
        (system.StartSize, system.EndSize, system.Speed, system.Rise) = (1, 0.7f, 14, 0);
        system.StartColour = new(0.3f, 0.5f, 1.6f);
    }

    public static void TyreSmoke(ParticleSystem system, bool isNight)
    {
        (system.Rate, system.Life, system.StartSize, system.EndSize, system.Speed, system.Spread) = (22, 1.7f, 0.7f, 3.2f, 2.4f, 0.7f);
        (system.Rise, system.IsDense) = (0.35f, true);
        SetColours(system, isNight, new(1.2f, 1.2f, 1.25f, 0.85f), new(1.1f, 1.1f, 1.15f, 0.3f));
    }

    /// <summary>What the tyres throw up at speed: the track's own dust, or spray where it is wet.</summary>
    public static void RoadDust(ParticleSystem system, Place track)
    {
        (system.Rate, system.Life, system.StartSize, system.EndSize, system.Speed, system.Spread) = (36, 0.8f, 0.6f, 2.8f, 2.5f, 0.45f);
        (system.Rise, system.Inheritance, system.IsDense) = (0.6f, 0.9f, true);
        var dust = track.Dust;
        // Squaring roughly turns the track's display colour into linear light: 0.5 becomes 0.25,
        // then 0.275 by day or 0.1125 at night. W scales only the opacity, so 0 hides the dust.
        var light = new Colour(dust.X * dust.X, dust.Y * dust.Y, dust.Z * dust.Z) * (track.Lighting.IsNight ? 0.45f : 1.1f);
        (system.StartColour, system.EndColour) = (light.WithAlpha(0.42f * dust.W), light.WithAlpha(0.16f * dust.W));
    }
}
