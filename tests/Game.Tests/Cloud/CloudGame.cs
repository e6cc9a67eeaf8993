using System.Net;
using System.Runtime.CompilerServices;
using Drayline.LocalBackend;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;

namespace Drayline.Game.Tests.Cloud;

/// <summary>A game without a window and its backend, in one process; both keep their files in one folder.</summary>
sealed class CloudGame : IDisposable
{
    readonly string folder;
    readonly bool ownsFolder;

    /// <param name="folder">That of an earlier game, to start it again.</param>
    public CloudGame(string? folder = null, DateTimeOffset? date = null)
    {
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
    }

    public HeadlessHost Host { get; }
    public LocalBackendHost? Backend { get; private set; }
    IPEndPoint Address { get; set; } = new(IPAddress.Loopback, 1);

    static string Content([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../../content"));

    public void StartBackend()
    {
        Backend = Task.Run(() => LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = Path.Combine(folder, "backend"),
            ContentFolder = Content(),
        })).Result;
        Address = new IPEndPoint(IPAddress.Loopback, Backend.BaseAddress.Port);
    }

    public void StopBackend()
    {
        var backend = Backend;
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
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Host.Dispose();
        StopBackend();
        if (ownsFolder)
            Directory.Delete(folder, recursive: true);
    }
}
