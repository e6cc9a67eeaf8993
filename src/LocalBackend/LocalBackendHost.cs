using System.Net;
using System.Net.NetworkInformation;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Http;
using Drayline.Profiles;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Velmora.Utils;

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

    internal BackendServices Services => services;

    /// <summary>Plain HTTP on the port that the system chose. Every host name of the backend is served here.</summary>
    public Uri BaseAddress { get; }

    /// <summary>What had to be done about a damaged saved game, until <see cref="MarkRecoveryTold"/>; it outlives a restart.</summary>
    public SaveRecovery? UntoldRecovery => services.SavedGame.UntoldRecovery;

    /// <summary>Fails with <see cref="FolderInUseException"/>, <see cref="Store.NewerStoreException"/> or an error of the disk, whose messages are for players.</summary>
    public static async Task<LocalBackendHost> Start(LocalBackendOptions options, CancellationToken cancellationToken = default)
    {
        var schema = Task.Run(() => SchemaFactory.Build(Operations.All), cancellationToken);
        var services = BackendServices.Open(options);
        try
        {
            var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
            builder.WebHost.UseKestrelCore().UseSockets(ConnectionLimits.Apply).ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                ConnectionLimits.Apply(kestrel.Limits);
                kestrel.Listen(options.Address, options.Port, listen =>
                {
                    // At the game's own backend every program of this computer has the player's address.
                    if (options.OnlyDevice is null)
                        ConnectionLimits.Apply(listen);
                });
            });
            // Whoever started the backend ends it; a signal to the process is not for it alone.
            builder.Services.AddSingleton<IHostLifetime, NoSignals>();
            var web = builder.Build();
            web.UseWebSockets();
            var executor = new GraphQlExecutor(await services, await schema);
            web.Run(new Router(await services, executor).Handle);
            var host = await Listen(web, await services, cancellationToken);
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

    public async Task MarkRecoveryTold()
    {
        await services.StoreLock.WaitAsync();
        try
        {
            services.SavedGame.MarkRecoveryTold();
        }
        finally
        {
            services.StoreLock.Release();
        }
    }

    /// <summary>Reads now what the game's own backend reads at first need: here all others would wait for that request.</summary>
    public Task PrepareForSeveralPlayers() => Task.WhenAll(
        warmUp, Task.Run(() => (services.Judge, services.Decals.Contains(""), services.Variants.ReadAll(), services.Files.BadWords)));

    static async Task<LocalBackendHost> Listen(WebApplication web, BackendServices services, CancellationToken cancellationToken)
    {
        // The port is known only when it is open, and nobody may sign in before the aliases are.
        await services.StoreLock.WaitAsync(cancellationToken);
        try
        {
            await web.StartAsync(cancellationToken);
            var host = new LocalBackendHost(web, services);
            if (services.Options.OnlyDevice is null)
                services.Accounts.AcceptAliases(host.OwnAddresses());
            return host;
        }
        finally
        {
            services.StoreLock.Release();
        }
    }

    /// <summary>All that a player can name to get here.</summary>
    string[] OwnAddresses()
    {
        var options = services.Options;
        var addresses = options.Address.Equals(IPAddress.Any) || options.Address.Equals(IPAddress.IPv6Any)
            ? NetworkInterface.GetAllNetworkInterfaces().SelectMany(card => card.GetIPProperties().UnicastAddresses).Select(each => each.Address)
            : [options.Address];
        return [.. addresses.Select(address => new IPEndPoint(address, BaseAddress.Port)).Append(options.PublicAddress)
            .OfType<IPEndPoint>().Select(address => address.ToString())];
    }

    /// <summary>The first call of each kind takes a quarter of a second. It is made here, while the game still opens its window.</summary>
    async Task WarmUp(GraphQlExecutor executor)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        await Task.WhenAll(
            http.GetAsync(new Uri(BaseAddress, $"/{GameVersion.Full}/localization")),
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
