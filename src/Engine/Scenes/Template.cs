namespace Velmora.Engine.Scenes;

/// <summary>Makes things from the templates of the content.</summary>
public static class Template
{
    /// <summary>Looks through the component classes, which the first template would else wait for.</summary>
    public static void ReadAhead() => Templates.ComponentTypes.Find("");

    /// <summary>
    /// Creates the window, view or part that is named after its class and returns its component. It wakes when its object is
    /// switched on, so its fields can be filled first.
    /// </summary>
    /// <param name="keepWorld">Stays where the template puts it in the world, wherever the parent is.</param>
    public static T Create<T>(Transform? parent = null, string folder = "windows", bool keepWorld = false) where T : Component
    {
        var made = Platform.Templates.Create($"{folder}/{typeof(T).Name}", keepWorld ? null : parent);
        if (keepWorld && parent != null)
            made.Transform.SetParent(parent, keepWorld: true);
        return made.Get<T>() ?? throw new FormatException($"The template {folder}/{typeof(T).Name} has no {typeof(T).Name} on its first element.");
    }

    /// <summary>Another one like it, beside it or under another parent; such as the rows of a list.</summary>
    public static T Copy<T>(T original, Transform? parent = null) where T : Component =>
        Platform.Templates.Copy(original.Object, parent).Get<T>()!;
}
