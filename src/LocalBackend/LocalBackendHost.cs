using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Http;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Drayline.LocalBackend;

/// <summary>The game's online backend, on this computer.</summary>
public sealed class LocalBackendHost : IAsyncDisposable
{
    readonly WebApplication web;
    readonly BackendServices services;
    Task warmUp = Task.CompletedTask;

    LocalBackendHost(WebApplication web, BackendServices services)
    {
        this.web = web;
        this.services = services;
        BaseAddress = new Uri(web.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
    }

    /// <summary>Plain HTTP on the port that the system chose. Every host name of the backend is served here.</summary>
    public Uri BaseAddress { get; }

    /// <summary>Fails with <see cref="FolderInUseException"/>, <see cref="Store.NewerStoreException"/> or an error of the disk, whose messages are for players.</summary>
    public static async Task<LocalBackendHost> Start(LocalBackendOptions options, CancellationToken cancellationToken = default)
    {
        var schema = Task.Run(() => SchemaFactory.Build(Operations.All), cancellationToken);
        var services = BackendServices.Open(options);
        try
        {
            var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
            builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Listen(options.Address, options.Port);
            });
            // Whoever started the backend ends it; a signal to the process is not for it alone.
            builder.Services.AddSingleton<IHostLifetime, NoSignals>();
            var web = builder.Build();
            web.UseWebSockets();
            var executor = new GraphQlExecutor(await services, await schema);
            web.Run(new Router(await services, executor).Handle);
            await web.StartAsync(cancellationToken);
            var host = new LocalBackendHost(web, await services);
            host.warmUp = Task.Run(() => host.WarmUp(executor), cancellationToken);
            return host;
        }
        catch
        {
            await services.ContinueWith(opened => opened.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion)
                .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            throw;
        }
    }

    /// <summary>The first call of each kind takes a quarter of a second. It is made here, while the game still opens its window.</summary>
    async Task WarmUp(GraphQlExecutor executor)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        await Task.WhenAll(
            http.GetAsync(new Uri(BaseAddress, "/7.8.0/localization")),
            Task.Run(() => (services.Files.Find("config"), services.Economy.Packed)),
            executor.WarmUp("mutation{profile_login(Device:\"\",Version:\"\"){ID Fuel{Count} DailyQuests{Type}}}"));
    }

    public async ValueTask DisposeAsync()
    {
        await warmUp.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        // Requests under way are finished; a forgotten websocket must not keep the game from ending.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(2));
        await web.StopAsync(patience.Token);
        await web.DisposeAsync();
        services.Dispose();
    }

    sealed class NoSignals : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
