/*
 * Runs a headless game against a local backend in the same process, so that cloud tests go through
 * real requests and real files. The constructor starts the backend, then the host that redirects
 * the cloud's host names to it, then the services, and last the client. Tests drive the game's
 * loop through Wait and read what the player was told from Failures. The service container and the
 * failure screen are static, so one game must be disposed before the next is made.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Runtime.CompilerServices;
using Drayline.Core;
using Drayline.LocalBackend;
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Engine.Data;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Services;
using Velmora.Services.ClientServer;

namespace Drayline.Game.Tests.Cloud;

/// <summary>A game without a window and its backend, in one process; both keep their files in one folder.</summary>
sealed class CloudGame : IDisposable
{
    readonly string folder;
    readonly bool ownsFolder;

    /// <param name="folder">That of an earlier game, to start it again.</param>
    public CloudGame(string? folder = null, DateTimeOffset? date = null)
    {
        // A folder that was passed in belongs to the caller and outlives this game; a temporary
        // one is deleted in Dispose.
        ownsFolder = folder is null;
        this.folder = folder ?? Directory.CreateTempSubdirectory("cloud").FullName;
        StartBackend();
        Host = HeadlessHost.Start(new HostOptions
        {
            Width = 1920,
            Height = 1080,
            DataFolder = this.folder,
            LocalHosts = new LocalHosts(AWS.CloudSettings.LocalSuffix, () => Task.FromResult(Address)),
        }, date ?? DateTimeOffset.UtcNow);

        var services = new ServiceContainer();
        ServiceContainer.Default = services;
        services.Register<IClientServerTimer>(new Velmora.Services.ClientServer.Timer());
        services.Register<IProfilesManager>(new ProfilesManager());
        services.Register<ISystemInfoService>(new SystemInfoService());
        services.Initialize();
        FailureScreen.Current = Failures;
        Server.Backend.Init();
    }

    /// <summary>What the player was shown.</summary>
    public Failures Failures { get; } = new();

    public static Profile Profile => Managers.Profiles.Current!;

    public HeadlessHost Host { get; }
    public LocalBackendHost? Backend { get; private set; }

    /// <summary>What the backend complained about.</summary>
    public ConcurrentQueue<string> BackendLog { get; } = new();

    /// <summary>
    /// The host asks for this through a delegate at each lookup, so a backend that was started
    /// again on another port is found without a new host.
    /// </summary>
    IPEndPoint Address { get; set; } = new(IPAddress.Loopback, 1);

    /// <summary>
    /// The path is taken from where this source file was compiled: three folders up from
    /// tests/Game.Tests/Cloud is the root, which holds content.
    /// </summary>
    static string Content([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../../content"));

    public void StartBackend()
    {
        // Runs on a pool thread, so that no continuation needs the calling thread, which blocks on
        // Result.
        Backend = Task.Run(() => LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = Path.Combine(folder, "backend"),
            ContentFolder = Content(),
            Log = BackendLog.Enqueue,
        })).Result;
        Address = new IPEndPoint(IPAddress.Loopback, Backend.BaseAddress.Port);
    }

    public void StopBackend()
    {
        var backend = Backend;
        // Cleared first, so a second call, such as the one from Dispose after a test stopped the
        // backend itself, does nothing.
        Backend = null;
        if (backend != null)
            Task.Run(async () => await backend.DisposeAsync()).Wait();
    }

    /// <summary>Lets the game run until the task has ended.</summary>
    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    public void Wait(Task task)
    {
        Host.Until(() => task.IsCompleted, atMost: 60);
        // Rethrows the task's own exception, not an AggregateException, so tests can assert its
        // exact type.
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        ServiceContainer.Default!.Dispose();
        ServiceContainer.Default = null;
        Host.Dispose();
        StopBackend();
        // Comes last, for the backend's files lie inside this folder.
        if (ownsFolder)
            Directory.Delete(folder, recursive: true);
    }
}

/// <summary>A player who reads every message at once.</summary>
sealed class Failures : IFailureScreen
{
    public List<string> Messages { get; } = [];
    public int Restarts { get; private set; }

    /// <summary>Runs while a message is shown.</summary>
    public Action<string>? WhileShown { get; set; }

    public async Task ShowMessage(string text, CancellationToken cancellationToken)
    {
        Messages.Add(text);
        WhileShown?.Invoke(text);
        // Ends one frame later, as if the player had dismissed the message.
        await Platform.Loop.NextFrame();
    }

    public void RestartGame() => Restarts++;
}
