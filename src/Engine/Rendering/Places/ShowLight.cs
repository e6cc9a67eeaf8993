using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// The lamps that a photographer would bring: only vehicles see them. Lacquer and chrome show nothing but what they mirror, and
/// real walls and night skies are too dark and too even for that.
/// </summary>
static class ShowLight
{
    /// <summary>Soft panels and a bright strip round the room, above a dark skirting and a light floor.</summary>
    public static Vector3 InRoom(Vector3 direction, Vector3 light)
    {
        var (height, compass) = Angles(direction);
        var panels = Band(height, 3, 34, 5) * Step(-0.75f, -0.45f, MathF.Cos(compass * 6));
        var strip = Band(height, 15, 18.5f, 0.8f) * Step(-0.95f, -0.85f, MathF.Cos(compass * 6));
        var skylight = Band(height, 52, 100, 10);
        return light * (1.25f * Ground(height, compass))
            + new Vector3(0.97f, 0.98f, 1.04f) * (panels * 0.8f + strip * 4 + skylight * 0.3f + Sheen(height, compass) * 0.6f);
    }

    /// <summary>The photo corner has its own lamps, but between its white walls paint would look pale and tyres grey.</summary>
    public static Vector3 InStudio(Vector3 direction, Vector3 light) => InRoom(direction, light * 0.3f) * 0.85f;

    /// <summary>Masts with floodlights, their haze, and the road that they light.</summary>
    public static Vector3 AtNight(Vector3 direction, Vector3 light)
    {
        var (height, compass) = Angles(direction);
        var masts = Band(height, 19, 23, 0.8f) * Step(0.55f, 0.7f, MathF.Cos(compass * 9));
        var haze = Band(height, 3, 24, 9) * (0.7f + 0.3f * MathF.Cos(compass * 9));
        return light * (1.8f * Ground(height, compass)) + new Vector3(1, 0.93f, 0.8f) * (masts * 9 + haze * 0.22f + Sheen(height, compass) * 0.2f)
            + new Vector3(0.05f, 0.07f, 0.12f) * Step(10, 50, height);
    }

    /// <summary>A brighter sky over a darker road.</summary>
    public static Vector3 ByDay(Vector3 direction, Vector3 light)
    {
        var (height, compass) = Angles(direction);
        return light * (Ground(height, compass) * (1 + 0.45f * Step(0, 8, height)))
            + new Vector3(0.75f, 0.85f, 1) * (Sheen(height, compass) * 0.5f + Band(height, 7, 22, 8) * 0.4f);
    }

    /// <summary>How much of the ground's light is left: little at the horizon and below the vehicle, all of it above the ground.</summary>
    static float Ground(float height, float compass) =>
        float.Lerp(0.3f + Sheen(height, compass) * 0.6f, 1, Step(-3, -1, height));

    /// <summary>Patches where the ground itself mirrors. Bumpers and tanks look at nothing else.</summary>
    static float Sheen(float height, float compass) =>
        Band(height, -22, -9, 9) * (0.25f + 0.75f * Step(-0.7f, 0.6f, MathF.Cos(compass * 9 + height * 0.12f)));

    /// <summary>Degrees above the horizon, and radians round the compass.</summary>
    static (float Height, float Compass) Angles(Vector3 direction) =>
        (float.RadiansToDegrees(MathF.Asin(direction.Y)), MathF.Atan2(direction.X, direction.Z));

    static float Band(float value, float from, float to, float soft) =>
        Step(from - soft / 2, from + soft / 2, value) * (1 - Step(to - soft / 2, to + soft / 2, value));

    static float Step(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
