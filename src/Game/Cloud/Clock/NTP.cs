/*
 * Gets the time from the configured server in a single exchange. GetNetworkTime builds the request
 * and sends it, and Read checks the reply against that request before converting its time stamp.
 * Unusable replies end in an InvalidDataException, so callers must be ready to catch.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace AWS;

/// <summary>Asks a time server for the time: one datagram there, one back.</summary>
public static class NTP
{
    const int Port = 123;
    const int PacketLength = 48;
    const byte VersionThreeFromClient = 0x1B;
    const int ServerMode = 4;
    const int OriginateOffset = 24;
    const int TransmitOffset = 40;

    static readonly TimeSpan _timeOut = TimeSpan.FromSeconds(5);
    static readonly DateTime _epoch = new(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// An empty server name switches the time check off.
    /// </summary>
    public static bool IsAvailable => CloudSettings.Current.TimeServer.Length > 0;

    public static async Task<DateTime> GetNetworkTime(CancellationToken cancellationToken = default)
    {
        var request = new byte[PacketLength];
        request[0] = VersionThreeFromClient;
        // The server sends our time stamp back, so a random one tells its answer from anybody else's.
        RandomNumberGenerator.Fill(request.AsSpan(TransmitOffset));
        var reply = await Platform.Datagram.Exchange(CloudSettings.Current.TimeServer, Port, request, _timeOut, cancellationToken);
        return Read(request, reply);
    }

    /// <summary>
    /// The request must be exactly 48 bytes long, since everything from its transmit offset on is
    /// compared with 8 bytes of the reply.
    /// </summary>
    public static DateTime Read(ReadOnlySpan<byte> request, ReadOnlySpan<byte> reply)
    {
        // The low three bits of the first byte are the mode: our own 0x1B gives 3, a client, while
        // a server's reply must give 4.
        if (reply.Length < PacketLength || (reply[0] & 7) != ServerMode
            || !reply.Slice(OriginateOffset, 8).SequenceEqual(request[TransmitOffset..]))
            throw new InvalidDataException("The time server's answer is not one to our question.");
        ulong seconds = BinaryPrimitives.ReadUInt32BigEndian(reply[TransmitOffset..]);
        ulong fraction = BinaryPrimitives.ReadUInt32BigEndian(reply[(TransmitOffset + 4)..]);
        if (seconds == 0)
            throw new InvalidDataException("The time server does not know the time.");
        // The fraction counts 2^32 parts of a second, so 0x80000000 becomes 500 ms. Both numbers
        // are ulong, as the products would overflow 32 bits.
        return _epoch.AddMilliseconds(seconds * 1000 + (fraction * 1000 >> 32));
    }
}
