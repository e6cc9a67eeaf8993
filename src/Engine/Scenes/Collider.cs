using System.Numerics;
using System.Runtime.CompilerServices;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Scenes;

/// <summary>A box that rays meet. It turns and grows with its object; nothing bounces off it.</summary>
public class Collider : Component
{
    // Those of one world: a game that was broken off leaves nothing in the way of the next.
    static readonly ConditionalWeakTable<SceneWorld, List<Collider>> Worlds = [];

    internal static List<Collider> All => Worlds.GetValue(Platform.World, static _ => []);

    public Vector3 Centre { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Rays pass through it, unless they ask for triggers too.</summary>
    public bool IsTrigger { get; set; }

    protected internal override void OnEnable() => All.Add(this);
    protected internal override void OnDisable() => All.Remove(this);

    /// <summary>The distance along the ray, in metres of the world.</summary>
    internal float? Hit(Ray ray)
    {
        var toLocal = Transform.WorldToLocal;
        var origin = Vector3.Transform(ray.Origin, toLocal);
        var direction = Vector3.TransformNormal(ray.Direction, toLocal);
        // The box stands upright in its own space, where a metre of the world has another length.
        var length = direction.Length();
        return length > 0 ? new Ray(origin, direction / length).Hit(Centre - Size / 2, Centre + Size / 2) / length : null;
    }
}

public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point);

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
