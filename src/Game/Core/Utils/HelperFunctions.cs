using System.Numerics;
using Velmora.Engine.Audio;
using Velmora.Engine.Debugging;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

public static class HelperFunctions
{
    /// <summary>Moves an object and all below it to another layer.</summary>
    /// <param name="fromLayer">Given: only objects of this layer are moved.</param>
    /// <param name="result">Gets those that were moved.</param>
    public static void SetLayerRecursive(SceneObject o, int toLayer, int? fromLayer = null, ICollection<SceneObject>? result = null)
    {
        result?.Clear();
        Move(o);

        void Move(SceneObject at)
        {
            if (fromLayer == null || at.Layer == fromLayer)
            {
                at.Layer = toLayer;
                result?.Add(at);
            }
            foreach (var child in at.Transform.Children)
                Move(child.Object);
        }
    }

    /// <summary>
    /// The box around all that is drawn of an object; where there is nothing, its position.
    /// Nothing in the game uses it today.
    /// </summary>
    public static Box GetRendererBounds(SceneObject o, int layerMask = ~0, bool includeChild = true) =>
        Around(o, layerMask, includeChild, static part => (part as MeshRenderer)?.Bounds);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Box GetColliderBounds3D(SceneObject o, int layerMask = ~0, bool includeChild = true, bool includeTrigger = true) =>
        Around(o, layerMask, includeChild, part => OfCollider(part, includeTrigger));

    /// <summary>Around both. Nothing in the game uses it today.</summary>
    public static Box GetBounds3D(SceneObject o, int layerMask = ~0, bool includeChild = true, bool includeTrigger = true) =>
        Around(o, layerMask, includeChild, part => (part as MeshRenderer)?.Bounds ?? OfCollider(part, includeTrigger));

    /// <summary>Smaller by so much on each axis, around the same centre.</summary>
    public static Box Trim(this Box bounds, float value) => new(bounds.Min + new Vector3(value / 2), bounds.Max - new Vector3(value / 2));

    /// <summary>Shows which way something points. Nothing in the game uses it today.</summary>
    /// <param name="arrowHeadAngle">Degrees of the head's strokes from the ray, in the plane of the ground.</param>
    public static void DrawRayWithArrow(
        this DebugLines lines, Vector3 pos, Vector3 direction, Colour colour, float arrowHeadLength = 0.25f, float arrowHeadAngle = 20)
    {
        var end = pos + direction;
        lines.Show([(pos, end), (end, end + Stroke(arrowHeadAngle)), (end, end + Stroke(-arrowHeadAngle))], colour);

        Vector3 Stroke(float degrees) => arrowHeadLength
            * Vector3.Transform(-Vector3.Normalize(direction), Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees)));
    }

    /// <summary>Does nothing on a source that is switched off. Nothing in the game uses it today.</summary>
    public static void SafePlay(this AudioSource audioSource)
    {
        if (audioSource.IsRunning)
            audioSource.Play();
    }

    static Box? OfCollider(Component part, bool includeTrigger) => part is Collider box && (includeTrigger || !box.IsTrigger)
        ? new Box(box.Centre - box.Size / 2, box.Centre + box.Size / 2).Transform(box.Transform.LocalToWorld)
        : null;

    static Box Around(SceneObject o, int layerMask, bool includeChild, Func<Component, Box?> boundsOf) =>
        (includeChild ? o.GetAllBelow<Component>(alsoInactive: true) : o.Components)
        .Where(part => (layerMask >> part.Object.Layer & 1) != 0).Select(boundsOf).OfType<Box>()
        .Aggregate(new Box(o.Transform.Position, o.Transform.Position),
            static (all, box) => all.IsEmpty ? box : box.IsEmpty ? all : all.Union(box));
}
