using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Http;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Drayline.LocalBackend;

/// <summary>The game's online backend, on this computer.</summary>
public sealed class LocalBackendHost : IAsyncDisposable
{
    readonly WebApplication web;

    LocalBackendHost(WebApplication web)
    {
        this.web = web;
        BaseAddress = new Uri(web.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
    }

    /// <summary>Plain HTTP on the port that the system chose. Every host name of the backend is served here.</summary>
    public Uri BaseAddress { get; }

    public static async Task<LocalBackendHost> Start(LocalBackendOptions options, CancellationToken cancellationToken = default)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Listen(options.Address, options.Port);
            kestrel.Limits.MaxRequestBodySize = Reception.MaxBody;
        });
        var web = builder.Build();
        var reception = new Reception(new GraphQlDesk(Contract.Build(Operations.All)));
        web.Run(reception.Answer);
        await web.StartAsync(cancellationToken);
        return new LocalBackendHost(web);
    }

    public async ValueTask DisposeAsync()
    {
        await web.StopAsync();
        await web.DisposeAsync();
    }
}
