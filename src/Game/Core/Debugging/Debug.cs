using Drayline.Core;
using Drayline.Debugging;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Debugging;
using Velmora.Engine.Device;
using Velmora.Services;

namespace Velmora.Debugging;

public enum PerformanceTestEnum
{
    None = 0,
    PerformanceTestWin = 1,
    PerformanceTestLose = 2,
}

/// <summary>The one place that knows whether this is a debug build and what its developer has switched.</summary>
public static class Debug
{
    /// <summary>Which race the race loader starts; a performance run sets it.</summary>
    public static PerformanceTestEnum PerformanceTest = PerformanceTestEnum.None;

    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(Debug));
    static readonly DebugConfig _config = DebugConfigDatabase.Instance ?? new DebugConfig();

    static Debug() => LogConsole.Filter = IsLogsEnabled ? LogKinds.All : LogKinds.Exception;

    public static bool IsDebugMode => DebugConfigDatabase.IsDebugBuild;

    public static bool UseLocalConfig => _config.UseLocalConfig;
    public static bool FpsWindowEnabled => IsDebugMode && _config.ShowDebugWidnow;
    public static bool IsLogsEnabled => IsDebugMode && _config.IsLogsEnabled;
    public static bool IsImmediateStart => _config.IsImmediateStart;
    public static bool AreEventsAwake => IsDebugMode && _config.AreEventsAwake;
    public static int CountDown => _config.CountDown;
    public static bool IsRemoteTestSupported => _config.SupportRemoteTest;
    public static bool UseDebugSystemInfo => _config.DebugSystemInfoService != null;
    public static bool IsDebugConsoleEnabledForDebugBuilds => true;

    /// <summary>Recording needs an editor, which this build has not.</summary>
    public static bool RecorderModeEnabled => false;
    public static DebugSystemInfoService? DebugSystemInfoService => _config.DebugSystemInfoService;

    /// <summary>F1 opens the console; players have none.</summary>
    public static void InitializeConsole()
    {
        _logger.Log("Initialize with debug mode on: {0}", IsDebugMode);
        if (Platform.Console is not null || !(IsDebugMode || IsLogsEnabled))
            return;
        Platform.Console = new DebugConsole();
        var isShown = PlayerPreferencesSingleton.Instance.FpsWindowEnabled;
        Platform.Console.Add(new ConsoleOption("Common", "Is Fps Window Enabled")
        {
            Type = typeof(bool), Read = () => isShown.Value, Write = value => isShown.Value = value is true,
        });
        Platform.Console.Add(new ConsoleOption("Trucks", "Dyno Test")
        {
            Call = static () =>
            {
                DebugDynoTestWindow.Open();
                Platform.Console?.IsShown = false;
            },
        });
    }

    /// <summary>Shows the developers' overlay as long as the preference says so.</summary>
    public static void InitializeWindows(IWindowManager windowManager) =>
        PlayerPreferencesSingleton.Instance.FpsWindowEnabled.Subscribe(isOn =>
        {
            Platform.Console?.ShowsFrameRate = isOn;
            var window = windowManager.FindWindow<DebugWindow>();
            if (isOn && window is not { IsShowing: true })
                windowManager.Show<DebugWindow>();
            else if (!isOn && window is { IsShowing: true })
                windowManager.Hide(window);
        });
}
