using System.Net;

namespace Velmora.Engine.Data;

/// <summary>
/// Host names that are answered on this computer: all that end in <see cref="Suffix"/> lead to the address that
/// <see cref="Find"/> gives. It is asked before every call, so the answering program may come later or come again.
/// </summary>
public sealed record LocalHosts(string Suffix, Func<Task<IPEndPoint>> Find)
{
    public bool Contains(Uri url) => url.Host.EndsWith(Suffix, StringComparison.OrdinalIgnoreCase);

    /// <summary>The same call without encryption on this computer; the host name goes on in the "Host" header.</summary>
    public async Task<Uri> Redirect(Uri url, string scheme)
    {
        var address = await Find();
        return new UriBuilder(url) { Scheme = scheme, Host = address.Address.ToString(), Port = address.Port }.Uri;
    }
}
