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
}
