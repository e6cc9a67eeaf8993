namespace Velmora.Engine.Data;

public interface IDatagram
{
    /// <summary>Sends one datagram over IPv4 and gives the first answer from the same address. Fails after the time limit.</summary>
    Task<byte[]> Exchange(string host, int port, byte[] request, TimeSpan limit, CancellationToken cancellationToken = default);
}
