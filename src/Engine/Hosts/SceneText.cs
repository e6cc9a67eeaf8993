/*
 * Walks each scene from its roots, depth first, and writes one line per active object with its
 * components, children two spaces deeper than their parent.
 */
using System.Text;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Hosts;

/// <summary>Writes the active objects as an indented list, for the reader of a failed test.</summary>
static class SceneText
{
    public static string Of(IEnumerable<Scene> scenes)
    {
        var text = new StringBuilder();
        foreach (var scene in scenes)
        {
            text.AppendLine($"scene {scene.Name}");
            foreach (var root in scene.Roots)
                Append(text, root, 1);
        }
        return text.ToString();
    }

    static void Append(StringBuilder text, SceneObject at, int depth)
    {
        // Returning before the children are visited leaves out the whole branch below an inactive
        // object.
        if (!at.IsActive)
            return;
        text.Append(' ', depth * 2).Append(at.Name);
        // An object "Button" with id "race" gives "Button #race"; an id equal to the name is not
        // repeated.
        if (at.Id != null && at.Id != at.Name)
            text.Append(" #").Append(at.Id);
        foreach (var component in at.Components)
            text.Append(' ').Append(component.GetType().Name).Append(component.Enabled ? "" : " (off)");
        text.AppendLine();
        foreach (var child in at.Transform.Children)
            Append(text, child.Object, depth + 1);
    }
}
