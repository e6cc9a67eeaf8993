namespace Drayline.Core;

/// <summary>A scene component that code anywhere can reach, as long as it lives.</summary>
public abstract class Singleton<T> : Component where T : Component
{
    static readonly PerHost<T?> _instance = new();

    /// <summary>The living component of this type; none while there is none.</summary>
    public static T? Instance
    {
        get
        {
            if (!_instance.Value.Alive())
                _instance.Value = Platform.Scenes.Loaded.Select(scene => scene.Find<T>()).FirstOrDefault(found => found != null);
            return _instance.Value;
        }
    }

    /// <summary>The object outlives its scene.</summary>
    public virtual bool EverySceneSingleton => true;

    protected override void OnWake()
    {
        _instance.Value = this as T;
        if (EverySceneSingleton)
            Object.IsKept = true;
    }

    protected override void OnDestroy()
    {
        if (_instance.Value == this)
            _instance.Value = null;
    }
}
