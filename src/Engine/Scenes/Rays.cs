using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Scenes;

/// <summary>Finds what lies in a straight line.</summary>
public static class Rays
{
    /// <param name="layers">A bit for each layer that counts.</param>
    /// <returns>The nearest one; null when nothing is hit.</returns>
    public static RayHit? Cast(Ray ray, float length = float.PositiveInfinity, int layers = ~0, bool hitsTriggers = false)
    {
        RayHit? nearest = null;
        foreach (var collider in Collider.All)
            if ((layers >> collider.Object.Layer & 1) != 0 && (hitsTriggers || !collider.IsTrigger)
                && collider.Hit(ray) is { } distance && distance <= length && !(nearest?.Distance <= distance))
                nearest = new RayHit(collider, distance, ray.At(distance));
        return nearest;
    }

    /// <summary>Whether anything lies between two points.</summary>
    public static bool LineCast(Vector3 from, Vector3 to, int layers = ~0, bool hitsTriggers = false) =>
        from != to && Cast(Ray.Between(from, to), Vector3.Distance(from, to), layers, hitsTriggers) != null;
}
