using System.Numerics;
using System.Text;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Hosts;

/// <summary>Finds what a player could see and touch, by the names that templates and code give.</summary>
public static class ScreenReader
{
    /// <param name="path">Names from the outside to the inside, such as "MainWindow/_buttonRace"; what lies between them may be left out.</param>
    public static SceneObject? Find(string path)
    {
        var names = path.Split('/');
        foreach (var scene in Platform.Scenes.Loaded)
            foreach (var root in scene.Roots)
                if (Find(root, names) is { } found)
                    return found;
        return null;
    }

    static SceneObject? Find(SceneObject at, ReadOnlySpan<string> names)
    {
        if (!at.IsActive)
            return null;
        if (at.Id == names[0] || at.Name == names[0])
        {
            if (names.Length == 1)
                return at;
            names = names[1..];
        }
        foreach (var child in at.Transform.Children)
            if (Find(child.Object, names) is { } found)
                return found;
        return null;
    }

    /// <summary>The middle of a rectangle, in pixels of the window.</summary>
    public static Vector2 PlaceOf(SceneObject target)
    {
        if (target.Transform is not RectTransform { Canvas: { } canvas } rect)
            throw new InvalidOperationException($"{target} is not on a canvas.");
        var middle = rect.ToWorld(new(rect.Rect.Centre, 0));
        if (canvas.Space != CanvasSpace.World)
            return new(middle.X, middle.Y);
        throw new InvalidOperationException($"{target} lies in the scene and not on the screen.");
    }

    /// <summary>Where an object is, as a path.</summary>
    public static string PathOf(SceneObject target)
    {
        var path = target.Id ?? target.Name;
        for (var above = target.Transform.Parent; above != null; above = above.Parent)
            path = $"{above.Object.Id ?? above.Object.Name}/{path}";
        return path;
    }

    /// <summary>The active objects as an indented list, with texts, places and dead controls.</summary>
    public static string Tree()
    {
        var text = new StringBuilder();
        foreach (var scene in Platform.Scenes.Loaded)
        {
            text.AppendLine($"scene {scene.Name}");
            foreach (var root in scene.Roots)
                Append(text, root, 1);
        }
        return text.ToString();
    }

    static void Append(StringBuilder text, SceneObject at, int depth)
    {
        if (!at.IsActive)
            return;
        text.Append(' ', depth * 2).Append(at.Id ?? at.Name);
        foreach (var component in at.Components)
            text.Append(' ').Append(component.GetType().Name).Append(component switch
            {
                { Enabled: false } => " (off)",
                Control { IsInteractable: false } => " (dead)",
                TextGraphic { Text.Length: > 0 } written => $" \"{written.Text}\"",
                _ => "",
            });
        if (at.Transform is RectTransform { Canvas: { Space: not CanvasSpace.World } } rect)
        {
            var place = rect.ToWorld(new(rect.Rect.Centre, 0));
            text.Append($" at {place.X:0} {place.Y:0}");
        }
        text.AppendLine();
        foreach (var child in at.Transform.Children)
            Append(text, child.Object, depth + 1);
    }
}
