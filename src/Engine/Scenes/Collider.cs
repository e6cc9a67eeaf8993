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
