using System.Net;
using System.Runtime.InteropServices;
using Drayline.Core;
using Drayline.Debugging;
using Drayline.Desktop;
using Drayline.LocalBackend;
using Velmora.Debugging;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;
using Velmora.Utils;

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
    if (options.Race is { } race)
    {
        using var track = new WindowHost(new HostOptions
        {
            Width = options.Width,
            Height = options.Height,
            IsFullScreen = options.IsFullScreen,
            IgnoresFocus = options.IgnoresFocus,
        });
        return track.Run(() => RaceRun.Start(race));
    }
    if (options.Shown != null)
    {
        using var room = new WindowHost(new HostOptions
        {
            DataFolder = options.DataFolder, Width = options.Width, Height = options.Height, IgnoresFocus = true,
        });
        return room.Run(() =>
        {
            if (WorldShow.Knows(options.Shown))
                new WorldShow(room, options.Shown, options.Picture).Open();
            else
                new ShowRoom(room, options.Shown, options.Language, options.Picture).Open();
        });
    }

    // It comes up beside the window; whoever calls it waits for it.
    var backend = options.Backend is not null ? null : Task.Run(() => LocalBackendHost.Start(new LocalBackendOptions
    {
        DataFolder = Path.Combine(options.DataFolder, "backend"),
        ContentFolder = ContentFolder.Path,
        DeveloperMode = DebugConfigDatabase.IsDebugBuild,
        AcceptsStandIns = true,
    }));
    try
    {
        using var host = new WindowHost(new HostOptions
        {
            DataFolder = options.DataFolder,
            Width = options.Width,
            Height = options.Height,
            IsFullScreen = options.IsFullScreen,
            IgnoresFocus = options.IgnoresFocus,
            StartLink = options.Link,
            LocalHosts = new LocalHosts(AWS.CloudSettings.LocalSuffix, async () =>
                options.Backend ?? new IPEndPoint(IPAddress.Loopback, (await backend!).BaseAddress.Port)),
        });
        // Asked to end by the system, the game still saves what it has to.
        using var ending = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            signal.Cancel = true;
            host.Loop.Post(() => host.Quit());
        });
        return host.Run(() =>
        {
            Launcher.Create().StartGame();
            // A second game with the same data must not start; its message reaches the player in the window.
            backend?.GetAwaiter().GetResult();
        });
    }
    finally
    {
        if (backend is not null && await Task.WhenAny(backend) is { IsCompletedSuccessfully: true } running)
            await running.Result.DisposeAsync();
    }
}
catch (Exception e) when (e is NoWindowException or ArgumentException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
