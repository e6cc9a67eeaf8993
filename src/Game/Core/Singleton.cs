namespace Drayline.Core;

/// <summary>A scene component that code anywhere can reach, as long as it lives.</summary>
public abstract class Singleton<T> : Component where T : Component
{
    static T? _instance;

    /// <summary>The living component of this type; none while there is none.</summary>
    public static T? Instance
    {
        get
        {
            if (!_instance.Alive())
                _instance = Platform.Scenes.Loaded.Select(scene => scene.Find<T>()).FirstOrDefault(found => found != null);
            return _instance;
        }
    }

    /// <summary>The object outlives its scene.</summary>
    public virtual bool EverySceneSingleton => true;

    protected override void OnWake()
    {
        _instance = this as T;
        if (EverySceneSingleton)
            Object.IsKept = true;
    }

    protected override void OnDestroy()
    {
        if (_instance == this)
            _instance = null;
    }
}
