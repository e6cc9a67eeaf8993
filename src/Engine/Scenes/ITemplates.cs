namespace Velmora.Engine.Scenes;

/// <summary>Makes scene objects from the files of the design. docs/windows.md tells how they are written and read.</summary>
public interface ITemplates
{
    bool Exists(string path);

    /// <summary>
    /// Builds the template of that path, such as "windows/PauseWindow". The new object is switched off, so that its fields can be
    /// filled before it wakes.
    /// </summary>
    /// <exception cref="FileNotFoundException">There is no such template.</exception>
    /// <exception cref="FormatException">The template is broken; tells the file, the line and what was expected.</exception>
    SceneObject Create(string path, Transform? parent = null);

    /// <summary>A second object like the first one and all below it, switched off, under the given parent or beside the original.</summary>
    SceneObject Copy(SceneObject original, Transform? parent = null);
}
