using System.Collections.Concurrent;

namespace Drayline.LocalBackend.Tests;

/// <summary>A backend with a folder and a clock of its own.</summary>
sealed class TestBackend : IAsyncDisposable
{
    readonly string folder;
    readonly LocalBackendHost host;

    TestBackend(string folder, LocalBackendHost host, TestClock clock)
    {
        this.folder = folder;
        this.host = host;
        Clock = clock;
        Http = new HttpClient { BaseAddress = host.BaseAddress };
    }

    public TestClock Clock { get; }

    public HttpClient Http { get; }

    public BackendServices Services => host.Services;

    public ConcurrentQueue<string> Log { get; private init; } = [];

    public static string Content => Velmora.Utils.ContentFolder.Path;

    public static async Task<TestBackend> Start(
        bool developerMode = false, string? folder = null, TestClock? clock = null, string? onlyDevice = null)
    {
        folder ??= Directory.CreateTempSubdirectory("drayline-backend-").FullName;
        clock ??= new TestClock();
        var log = new ConcurrentQueue<string>();
        var host = await LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = folder,
            ContentFolder = Content,
            DeveloperMode = developerMode,
            AcceptsStandIns = true,
            OnlyDevice = onlyDevice,
            Clock = clock,
            Seed = 1,
            Log = log.Enqueue,
        });
        return new TestBackend(folder, host, clock) { Log = log };
    }

    /// <summary>Ends this backend and starts another on the same folder.</summary>
    public async Task<TestBackend> Restart(bool developerMode = false)
    {
        Http.Dispose();
        await host.DisposeAsync();
        return await Start(developerMode, folder, Clock);
    }

    /// <summary>A backend whose only player has a truck and the given profile.</summary>
    /// <param name="profile">Members of the developers' change of a profile.</param>
    public static async Task<(TestBackend Backend, TestPlayer Player)> StartWith(string profile)
    {
        var backend = await Start(developerMode: true);
        var player = await backend.Join();
        await player.BuyTruck("truck_T1_Grendal_G63");
        await player.Execute($"mutation{{admin_profile_modify(ID:\"#id\",Profile:{{{profile}}}){{Gold}}}}");
        backend = await backend.Restart();
        return (backend, await backend.Join());
    }

    /// <summary>A signed-in player who has logged in.</summary>
    public async Task<TestPlayer> Join(string device = "device")
    {
        var player = await TestPlayer.SignIn(Http, Clock, device);
        await player.LogIn();
        return player;
    }

    public async ValueTask DisposeAsync()
    {
        Http.Dispose();
        await host.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }
}
