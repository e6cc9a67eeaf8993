using System.Collections.Concurrent;
using System.Net;
using Drayline.Core;
using Drayline.LocalBackend;
using Drayline.Profiles;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;

namespace Drayline.Fixtures;

/// <summary>The backend of one player's folder, in this process. It can go away and come back.</summary>
public sealed class OwnBackend : ISaveRecoverySource, IDisposable
{
    sealed class Clock(OwnBackend owner) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() =>
            (owner.gameClock?.Invoke() ?? TestDate.Start + GetElapsedTime(owner.born)) + owner.Ahead;
    }

    readonly string folder;
    readonly bool ownsFolder, isForDevelopers, acceptsStandIns;
    readonly string deviceId;
    readonly long born = TimeProvider.System.GetTimestamp();
    LocalBackendHost? backend;
    Func<DateTimeOffset>? gameClock;
    IPEndPoint address = new(IPAddress.Loopback, 1);

    /// <param name="folder">That of an earlier game, to start it again.</param>
    /// <param name="isForDevelopers">It gives what a test asks for, and believes every race.</param>
    /// <param name="acceptsStandIns">It takes the local shop's receipts and test accounts.</param>
    public OwnBackend(string? folder = null, bool isForDevelopers = false, bool acceptsStandIns = true)
    {
        this.acceptsStandIns = acceptsStandIns;
        this.isForDevelopers = isForDevelopers;
        ownsFolder = folder is null;
        this.folder = folder ?? Directory.CreateTempSubdirectory("cloud").FullName;
        deviceId = DeviceId.Own(this.folder);
        Start();
    }

    /// <summary>How much its clock is ahead. A test drives a race in less time than the race takes.</summary>
    public TimeSpan Ahead { get; set; }

    /// <summary>What the backend complained about.</summary>
    public ConcurrentQueue<string> Log { get; } = new();

    /// <summary>For a game that finds this backend and keeps its files in the same folder.</summary>
    public HostOptions Options => new()
    {
        Width = 1920,
        Height = 1080,
        DataFolder = folder,
        OwnDeviceId = deviceId,
        LocalHosts = new LocalHosts(AWS.CloudSettings.LocalSuffix, () => Task.FromResult(address)),
    };

    /// <summary>From now on it lives in the time of the game that runs, as it does on a player's computer.</summary>
    public void FollowGameClock()
    {
        var clock = Velmora.Engine.Platform.Clock;
        gameClock = () => clock.Now;
    }

    public void Start()
    {
        // Away from the game's loop, which stands while a test waits here.
        backend = Task.Run(() => LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = Path.Combine(folder, "backend"),
            ContentFolder = Velmora.Utils.ContentFolder.Path,
            DeveloperMode = isForDevelopers,
            AcceptsStandIns = acceptsStandIns,
            OnlyDevice = deviceId,
            Clock = new Clock(this),
            Seed = 1,
            Log = Log.Enqueue,
        })).Result;
        address = new IPEndPoint(IPAddress.Loopback, backend.BaseAddress.Port);
    }

    public Task<SaveRecovery?> FindUntold() => Task.FromResult(backend?.UntoldRecovery);

    public Task MarkTold() => backend!.MarkRecoveryTold();

    public void Stop()
    {
        var running = backend;
        backend = null;
        if (running != null)
            Task.Run(async () => await running.DisposeAsync()).Wait();
    }

    public void Dispose()
    {
        Stop();
        if (ownsFolder)
            Directory.Delete(folder, recursive: true);
    }
}
