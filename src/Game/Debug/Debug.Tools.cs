/*
 * Sets up the developers' tools: the console, the buttons that launch races, and the frame rate
 * overlay. InitializeConsole has to come before CreateButtonToLaunchLevels, because the track
 * buttons go into Platform.Console and are skipped without one. Both do nothing unless debug mode
 * or logs are on.
 */
using Drayline.Debugging;
using Drayline.Events;
using Drayline.UI;
using Velmora.Engine.Debugging;

namespace Velmora.Debugging;

public static partial class Debug
{
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(Debug));

    /// <summary>F1 opens the console; players have none.</summary>
    public static void InitializeConsole()
    {
        _logger.Log("Initialize with debug mode on: {0}", IsDebugMode);
        // An existing console ends the method too, so a second call adds no second UserReporting.
        if (Platform.Console is not null || !(IsDebugMode || IsLogsEnabled))
            return;
        Platform.Console = new DebugConsole();
        DebugOptions.OnStartup();
        if (System.Diagnostics.Debugger.IsAttached)
            EventText.Of = EventContents.Of;
        GameManager.Instance?.Object.Add<UserReporting>();
    }

    /// <summary>A failure here is logged and must not end the login.</summary>
    public static void CreateButtonToLaunchLevels(Drayline.Config.Config config)
    {
        if (!(IsDebugMode || IsLogsEnabled))
            return;
        try
        {
            DebugLevels.CreateLaunchScenesButtons(config);
            // Inactive children are searched as well, so a hidden set of shortcuts is found and a
            // later login adds no duplicate.
            if (GameManager.Instance is { } game && game.Object.GetBelow<RemoteTestLevelShortcuts>(alsoInactive: true) is null)
                RemoteTestLevelShortcuts.Create(game.Transform);
        }
        catch (Exception error)
        {
            _logger.LogException(error);
        }
    }

    /// <summary>Shows the developers' overlay as long as the preference says so.</summary>
    public static void InitializeWindows(IWindowManager windowManager) =>
        PlayerPreferencesSingleton.Instance.FpsWindowEnabled.Subscribe(isOn =>
        {
            Platform.Console?.ShowsFrameRate = isOn;
            var window = windowManager.FindWindow<DebugWindow>();
            // A window that is missing and one that is hidden both match here, while Hide needs
            // one that exists and is showing.
            if (isOn && window is not { IsShowing: true })
                windowManager.Show<DebugWindow>();
            else if (!isOn && window is { IsShowing: true })
                windowManager.Hide(window);
        });
}
