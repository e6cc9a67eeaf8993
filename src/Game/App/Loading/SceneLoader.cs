namespace Drayline.Core.States;

/// <summary>The one door through which the main states load and unload their scenes.</summary>
public static class SceneLoader
{
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(SceneLoader));

    /// <summary>Replaces all scenes, and calls back when the new one is there. Nothing in the game uses it today.</summary>
    public static void LoadScene(string sceneName, Action? onSceneLoaded) =>
        Timed(sceneName, "Loading scene '{0}'", "Scene '{0}' loaded", () => Platform.Scenes.Load(sceneName, SceneLoad.Alone))
            .Run(onSceneLoaded, error => _logger.LogException(error.Exception));

    /// <summary>Replaces all scenes. Nothing in the game uses it today.</summary>
    public static Task LoadSceneAsync(string sceneName) =>
        Timed(sceneName, "Loading scene '{0}' async", "Scene '{0}' loaded async",
            () => Platform.Scenes.Load(sceneName, SceneLoad.Alone));

    public static Task LoadSceneAdditiveAsync(string sceneName, IProgress<float>? progress) =>
        Timed(sceneName, "Loading scene '{0}' async", "Scene '{0}' loaded async",
            () => Platform.Scenes.Load(sceneName, SceneLoad.Additive, progress));

    public static Task UnloadSceneAsync(string sceneName, IProgress<float>? progress) =>
        Timed(sceneName, "Unloading scene '{0}' async", "Scene '{0}' unloaded async",
            () => Platform.Scenes.Unload(sceneName, progress));

    static async Task Timed(string sceneName, string before, string after, Func<Task> work)
    {
        _logger.Log(before, sceneName);
        var start = Platform.Clock.RealTime.GetTimestamp();
        var performance = GameManager.Instance?.GamePerformanceManager;
        performance?.StartRecordingLoadingTime(sceneName);
        await work();
        performance?.StopRecordingLoadingTime();
        _logger.Log(after + " in {1:0} ms", sceneName, Platform.Clock.RealTime.GetElapsedTime(start).TotalMilliseconds);
    }
}
