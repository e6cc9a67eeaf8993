/*
 * Sends one UDP request and waits for one reply, with the name lookup, the sending and the
 * receiving all under the same time limit.
 */
using System.Net;
using System.Net.Sockets;

namespace Velmora.Engine.Data;

public sealed class DesktopDatagram : IDatagram
{
    public async Task<byte[]> Exchange(string host, int port, byte[] request, TimeSpan limit,
        CancellationToken cancellationToken = default)
    {
        using var timeOut = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        timeOut.CancelAfter(limit);
        try
        {
            var addresses = await Dns.GetHostAddressesAsync(host, AddressFamily.InterNetwork, timeOut.Token);
            using var socket = new UdpClient(AddressFamily.InterNetwork);
            // Sends nothing yet: it fixes the peer, so that ReceiveAsync gives only datagrams from
            // this address and port.
            socket.Connect(addresses[0], port);
            await socket.SendAsync(request, timeOut.Token);
            return (await socket.ReceiveAsync(timeOut.Token)).Buffer;
        }
        catch (OperationCanceledException) when (!cancellationToken.IsCancellationRequested)
        {
            // A cancellation by the caller does not pass the filter and stays an
            // OperationCanceledException.
            throw new TimeoutException($"{host} did not answer within {limit.TotalSeconds:0.#} s.");
        }
    }
}
