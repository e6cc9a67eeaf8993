using Drayline.Debugging;
using Drayline.UI;
using Velmora.Engine.Debugging;
using Velmora.Engine.Device;

namespace Velmora.Debugging;

public static partial class Debug
{
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(Debug));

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
            Type = typeof(bool),
            Read = () => isShown.Value,
            Write = value => isShown.Value = value is true,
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
