using System.Net;
using Drayline.Core;
using Drayline.LocalBackend;
using Drayline.Profiles;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Utils;

namespace Drayline.Desktop;

/// <summary>The local backend. It comes up while the window opens; whoever calls it earlier waits for it.</summary>
sealed class BackendBeside(string dataFolder, string deviceId, bool developerMode) : ISaveRecoverySource, IAsyncDisposable
{
    readonly Task<LocalBackendHost> backend = Task.Run(() => LocalBackendHost.Start(new LocalBackendOptions
    {
        DataFolder = Path.Combine(dataFolder, "backend"),
        ContentFolder = ContentFolder.Path,
        DeveloperMode = developerMode,
        AcceptsStandIns = true,
        OnlyDevice = deviceId,
        Log = Log.Error,
    }));

    public LocalHosts Hosts => new(AWS.CloudSettings.LocalSuffix, async () => new IPEndPoint(IPAddress.Loopback, (await backend).BaseAddress.Port));

    public async Task<SaveRecovery?> FindUntold() => (await backend).UntoldRecovery;

    public async Task MarkTold() => await (await backend).MarkRecoveryTold();

    /// <summary>When it cannot start, as beside a second game with the same data, the game ends and tells the player why.</summary>
    public async void FailWithIt()
    {
        try
        {
            await backend;
        }
        catch (Exception error)
        {
            Platform.Application.Fail(error);
        }
    }

    public async ValueTask DisposeAsync()
    {
        if (await Task.WhenAny(backend) is { IsCompletedSuccessfully: true } running)
            await running.Result.DisposeAsync();
    }
}
