namespace Drayline.Core;

/// <summary>Lives with its scene and gets and gives back what that scene needs when its main state asks.</summary>
public abstract class BaseSceneController<T> : Singleton<T> where T : Component
{
    public override bool EverySceneSingleton => false;

    public virtual Task LoadResources(IProgress<float>? progress)
    {
        progress?.Report(1);
        return Task.CompletedTask;
    }

    public virtual Task UnloadResources(IProgress<float>? progress)
    {
        progress?.Report(1);
        return Task.CompletedTask;
    }
}
