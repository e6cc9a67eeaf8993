namespace Drayline.Core;

/// <summary>
/// The one place through which the game loads what no scene holds. Names may come from the server or from other players: they
/// are looked up in the index of the content and never joined to a path of the disk.
/// </summary>
public static class ResourceManager
{
    const string Windows = "windows/";

    /// <summary>A new window from the template of its type's name, switched off.</summary>
    public static SceneObject CreateWindow(string name, Transform parent) => Platform.Templates.Create(Windows + name, parent);
}
