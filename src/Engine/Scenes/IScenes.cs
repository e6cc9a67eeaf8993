namespace Velmora.Engine.Scenes;

public enum SceneLoad
{
    /// <summary>Replaces all scenes but the objects that are kept.</summary>
    Alone,
    Additive,
}

public interface IScenes
{
    IReadOnlyList<Scene> Loaded { get; }

    /// <summary>New objects without a parent belong to this scene.</summary>
    Scene Active { get; set; }

    event Action<Scene>? SceneLoaded;

    Task<Scene> Load(string name, SceneLoad mode = SceneLoad.Additive, IProgress<float>? progress = null);
    Task Unload(string name, IProgress<float>? progress = null);
    bool IsLoaded(string name);
}
