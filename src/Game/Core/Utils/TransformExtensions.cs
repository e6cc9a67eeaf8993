using Velmora.Engine.Tweens;
using Velmora.ObjectPool;

namespace Drayline.Core;

public static class TransformExtensions
{
    /// <summary>The first object of that name below this one, a parent before its children.</summary>
    /// <param name="equals">Off: the name only has to contain the text.</param>
    public static Transform? FindRecursively(this Transform node, string name, bool equals = true)
    {
        var pending = StackPool<Transform>.Get();
        try
        {
            pending.Push(node);
            while (pending.TryPop(out var next))
            {
                if (next != node && (equals ? next.Object.Name == name : next.Object.Name.Contains(name)))
                    return next;
                for (var i = next.Children.Count - 1; i >= 0; i--)
                    pending.Push(next.Children[i]);
            }
            return null;
        }
        finally
        {
            StackPool<Transform>.Release(pending);
        }
    }

    /// <summary>A short pulse: larger and back. Nothing in the game uses it today.</summary>
    public static void ScaleAnimation(this Transform node, float scaleIncrease = 1.1f, float seconds = 0.5f)
    {
        var rest = node.LocalScale;
        node.ScaleTo(rest * scaleIncrease, seconds / 2).OnEnd(() => node.ScaleTo(rest, seconds / 2));
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public static void PlaceChildrenToList(this Transform node, ICollection<SceneObject> list)
    {
        list.Clear();
        foreach (var child in node.Children)
            list.Add(child.Object);
    }
}
