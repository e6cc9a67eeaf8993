namespace Drayline.Core.States;

/// <summary>A main state as the loading screen before it and after it sees it.</summary>
public interface IMainState
{
    Task UnloadResources(IProgress<float>? progress);
    Task LoadResources(IProgress<float>? progress);

    /// <summary>The way from the state into itself.</summary>
    Task ReloadResources(IProgress<float>? progress);

    /// <summary>Loading has failed; the state deals with it when it is entered.</summary>
    void SetException(Exception exception);
}
