namespace Velmora.Engine.Scenes;

/// <summary>Makes things from the templates of the content.</summary>
public static class Template
{
    /// <summary>
    /// Creates the window, view or part that is named after its class and returns its component. It wakes when its object is
    /// switched on, so its fields can be filled first.
    /// </summary>
    public static T Create<T>(Transform? parent = null, string folder = "windows") where T : Component
    {
        var made = Platform.Templates.Create($"{folder}/{typeof(T).Name}", parent);
        return made.Get<T>() ?? throw new FormatException($"The template {folder}/{typeof(T).Name} has no {typeof(T).Name} on its first element.");
    }

    /// <summary>Another one like it, beside it or under another parent; such as the rows of a list.</summary>
    public static T Copy<T>(T original, Transform? parent = null) where T : Component =>
        Platform.Templates.Copy(original.Object, parent).Get<T>()!;
}
