using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Http;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Drayline.LocalBackend;

/// <summary>The game's online backend, on this computer.</summary>
public sealed class LocalBackendHost : IAsyncDisposable
{
    readonly WebApplication web;
    readonly BackendParts parts;

    LocalBackendHost(WebApplication web, BackendParts parts)
    {
        this.web = web;
        this.parts = parts;
        BaseAddress = new Uri(web.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
    }

    /// <summary>Plain HTTP on the port that the system chose. Every host name of the backend is served here.</summary>
    public Uri BaseAddress { get; }

    /// <summary>Fails with <see cref="FolderInUseException"/> or <see cref="Store.NewerStoreException"/>, whose messages are for players.</summary>
    public static async Task<LocalBackendHost> Start(LocalBackendOptions options, CancellationToken cancellationToken = default)
    {
        var schema = Task.Run(() => Contract.Build(Operations.All), cancellationToken);
        var parts = BackendParts.Open(options);
        try
        {
            var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
            builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Listen(options.Address, options.Port);
                kestrel.Limits.MaxRequestBodySize = Reception.MaxBody;
            });
            // Whoever started the backend ends it; a signal to the process is not for it alone.
            builder.Services.AddSingleton<IHostLifetime, NoSignals>();
            var web = builder.Build();
            web.UseWebSockets();
            web.Run(new Reception(await parts, new GraphQlDesk(await parts, await schema)).Answer);
            await web.StartAsync(cancellationToken);
            return new LocalBackendHost(web, await parts);
        }
        catch
        {
            await parts.ContinueWith(opened => opened.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion)
                .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        // Requests under way are finished; a forgotten websocket must not keep the game from ending.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(2));
        await web.StopAsync(patience.Token);
        await web.DisposeAsync();
        parts.Dispose();
    }

    sealed class NoSignals : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
