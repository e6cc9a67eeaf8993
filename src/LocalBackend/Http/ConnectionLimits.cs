using System.Net;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;

namespace Drayline.LocalBackend.Http;

/// <summary>What a stranger's connections may take of the memory. Requests that are not read yet wait in the system's own buffers.</summary>
static class ConnectionLimits
{
    /// <summary>A game has up to ten, so a dozen friends behind one router stay far below. What comes above it waits.</summary>
    const int MostOfAddress = 256;

    /// <summary>Only the debug console keeps one open.</summary>
    const int MostWebSockets = 64;

    const int MaxUnread = 32 << 10;

    public static void Apply(SocketTransportOptions transport) => transport.MaxReadBufferSize = MaxUnread;

    public static void Apply(KestrelServerLimits limits)
    {
        limits.MaxRequestBufferSize = MaxUnread;
        limits.MaxConcurrentUpgradedConnections = MostWebSockets;
    }

    public static void Apply(ListenOptions listen)
    {
        var gate = new FairGate<IPAddress>(MostOfAddress);
        listen.Use(next => async connection =>
        {
            try
            {
                using (await gate.Enter((connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None, connection.ConnectionClosed))
                    await next(connection);
            }
            catch (OperationCanceledException) when (connection.ConnectionClosed.IsCancellationRequested)
            {
                // It has gone before its turn came.
            }
        });
    }
}
