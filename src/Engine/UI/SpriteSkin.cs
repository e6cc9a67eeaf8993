using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// The skin of a picture over its bones, which are the objects below it: what lies near a bone goes along when that is moved, turned
/// or scaled from the place that the template gives it.
/// </summary>
public sealed class SpriteSkin : Component
{
    // So near to a bone, in units, nothing else pulls.
    const float Core = 1;

    /// <summary>Where a point of the resting picture is now; both in the object's own space.</summary>
    public Vector2 Deform(Vector2 point)
    {
        var (sum, weights) = (Vector2.Zero, 0f);
        for (var i = 0; i < Transform.Children.Count; i++)
            if (Transform.Children[i] is RectTransform { Object.ActiveSelf: true } bone)
            {
                var way = point - (bone.LocalPosition.AsVector2() - bone.Shift);
                var weight = 1 / (way.LengthSquared() + Core);
                sum += weight * (point - way + bone.Shift + Vector3.Transform(new Vector3(way, 0) * bone.LocalScale, bone.LocalRotation).AsVector2());
                weights += weight;
            }
        return weights > 0 ? sum / weights : point;
    }
}
