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
        var floor = Band(height, -30, -9, 9);
        return light * 1.25f + new Vector3(0.97f, 0.98f, 1.04f) * (panels * 0.62f + strip * 4 + skylight * 0.3f + floor * 0.2f);
    }

    /// <summary>Masts with floodlights, their haze, and the road that they light.</summary>
    public static Vector3 AtNight(Vector3 direction, Vector3 light)
    {
        var (height, compass) = Angles(direction);
        var masts = Band(height, 19, 23, 0.8f) * Step(0.55f, 0.7f, MathF.Cos(compass * 9));
        var haze = Band(height, 3, 24, 9) * (0.7f + 0.3f * MathF.Cos(compass * 9));
        var road = Band(height, -32, -8, 8);
        return light * 1.8f + new Vector3(1, 0.93f, 0.8f) * (masts * 9 + haze * 0.2f + road * 0.08f)
            + new Vector3(0.05f, 0.07f, 0.12f) * Step(10, 50, height);
    }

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
