/*
 * Turns the command line into one run of the program and hands back its exit code. The parsed
 * options lead to the help text, a single race, a look at windows or templates, or the game
 * proper; all but the help do their work in a callback given to InWindow.Run. The game proper
 * takes the lock on its data folder first and holds it until backend, crash files and log are
 * closed again. A mistake in the options reaches the catch of the top level, which tells its
 * message and returns 1.
 */
using System.Diagnostics;
using System.Reflection;
using Drayline.Core;
using Drayline.Core.States;
using Drayline.Debugging;
using Drayline.Desktop;
using Drayline.LocalBackend;
using Drayline.UI.Windows;
using Velmora.Debugging;
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.Hosts;

ConsoleLog.Start();
try
{
    var options = ProgramOptions.Parse(args);
    if (options.WantsHelp)
    {
        Console.WriteLine(ProgramOptions.FullHelp);
        return 0;
    }
    DebugConfigDatabase.Instance = options.Debug;
    // The order of the arms decides: --race wins over --show, and ShowInGame gets the names only
    // when SampleShow knows them all. One name that it does not know sends the whole list to Show.
    return options switch
    {
        { Race: { } race } => InWindow.Run(options.Window, _ => RaceRun.Start(race)),
        { Shown: { } shown } when SampleShow.Knows(shown) => await ShowInGame(shown, options),
        { Shown: { } shown } => Show(shown, options),
        _ => await Play(options),
    };
}
catch (Exception e) when (e is NoWindowException or ArgumentException)
{
    StartFailure.Tell(e.Message);
    return 1;
}

static async Task<int> Play(ProgramOptions options)
{
    // Before all else: a second start must not touch the files of the game that runs.
    FolderLock folder;
    try
    {
        folder = FolderLock.OfGame(options.DataFolder);
    }
    catch (Exception problem) when (problem is FolderInUseException or IOException)
    {
        // A link given to a second start is posted to the game that holds the folder, and this
        // process ends with 0. Without such a link, or when the post fails, the message is shown
        // in a window.
        if (problem is FolderInUseException && options.Link.StartsWith(GameManager.LinkScheme, StringComparison.OrdinalIgnoreCase)
            && LinkPost.TrySend(options.DataFolder, options.Link))
            return 0;
        return InWindow.Run(options.Window, host => host.Fail(problem.Message));
    }
    // Awaited inside the using: handing back the bare task would free the folder at PlayIn's first
    // real wait.
    using (folder)
        return await PlayIn(options);
}

static async Task<int> PlayIn(ProgramOptions options)
{
    // Disposal runs backwards from here: the backend goes first, then the crash files, and the log
    // last.
    using var log = LogFile.Open(options.DataFolder);
    using var crashes = new CrashFiles(Path.Combine(options.DataFolder, "crashes"), ThisBuild());
    Platform.CrashLog = crashes;
    var deviceId = DeviceId.Own(options.DataFolder);
    // Null exactly when --backend names one, so options.Backend is there whenever LocalHosts below
    // falls back to it.
    await using var backend = options.Backend is null ? new BackendBeside(options.DataFolder, deviceId, DebugConfigDatabase.IsDebugBuild) : null;
    var window = options.Window with
    {
        DataFolder = options.DataFolder,
        OwnDeviceId = deviceId,
        ReadAhead = Launcher.ReadAhead,
        RemembersWindow = !options.HasSize,
        StartLink = options.Link,
        OutsideBackend = options.Backend?.ToString() ?? AWS.CloudSettings.Current.OutsideHost(DebugConfigDatabase.IsDebugBuild),
        LocalHosts = backend?.Hosts ?? new(AWS.CloudSettings.LocalSuffix, () => Task.FromResult(options.Backend!)),
    };
    return InWindow.Run(window, _ =>
    {
        SaveRecoveryNotice.Source = window.OutsideBackend.Length == 0 ? backend : null;
        Platform.Notifications = new NotificationList(DesktopNotice.Show);
        Launcher.Create().StartGame();
        backend?.FailWithIt();
        TellWhenReady();
    });
}

// "7.8.0.412+" and its commit.
static string ThisBuild() => typeof(ProgramOptions).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

static async void TellWhenReady()
{
    // A missing GameManager keeps this waiting, while a missing loading window counts as a hidden
    // one.
    await Platform.Loop.Until(static () => GameManager.Instance?.MainStateMachine.Current is MainGarageState or MainRaceState
        && Managers.Windows.FindWindow<LoadingWindow>() is not { IsShowing: true });
    using var process = Process.GetCurrentProcess();
    Log.Info($"Ready after {(DateTime.Now - process.StartTime).TotalSeconds:0.0} s, "
        + $"with {process.TotalProcessorTime.TotalSeconds:0.0} s of processor time.");
}

static async Task<int> ShowInGame(string shown, ProgramOptions options)
{
    var folder = Directory.CreateTempSubdirectory("drayline-show");
    try
    {
        var deviceId = DeviceId.Own(folder.FullName);
        await using var backend = new BackendBeside(folder.FullName, deviceId, developerMode: true);
        var window = options.Window with
        {
            DataFolder = folder.FullName,
            OwnDeviceId = deviceId,
            LocalHosts = backend.Hosts,
            IgnoresFocus = true,
            FollowsTemplates = true,
        };
        return InWindow.Run(window, host => new SampleShow(host, shown, options.Language, options.Picture).Open());
    }
    finally
    {
        // The backend is declared inside the try, so it is disposed before its folder is deleted.
        folder.Delete(recursive: true);
    }
}

static int Show(string shown, ProgramOptions options)
{
    ArgumentException? mistake = null;
    var code = InWindow.Run(options.Window with { IgnoresFocus = true, FollowsTemplates = true }, host =>
    {
        try
        {
            if (WorldShow.Knows(shown))
                new WorldShow(host, shown, options.Picture).Open();
            else
                new ShowRoom(host, shown, options.Language, options.Picture).Open();
        }
        catch (ArgumentException error)
        {
            mistake = error;
            host.Quit(1);
        }
    });
    // Carried out of the callback and thrown only once the window's run is over, so that the top
    // level tells it like any other mistake in the options.
    return mistake is null ? code : throw mistake;
}
