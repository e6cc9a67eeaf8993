/*
 * Checks how the signing clock copes with jumps of the device's clock, how a time server's answer
 * is read, and how countdowns follow the server's time. A scripted server replaces the platform's
 * datagram door, counts the questions, and either answers with a time of its own or fails. Frames
 * of chosen length stand for the jumps, so no test waits in real time.
 */
using System.Buffers.Binary;
using AWS;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;
using Timer = Velmora.Services.ClientServer.Timer;

namespace Drayline.Game.Tests.Cloud;

public sealed class ClockTests : IDisposable
{
    static readonly DateTime start = new(2024, 3, 5, 9, 0, 0, DateTimeKind.Utc);
    readonly HeadlessHost host = HeadlessHost.Start(date: start);
    readonly TimeServer server = new();

    public ClockTests()
    {
        CloudSettings.Current = new CloudSettings { TimeServer = "time.example" };
        Platform.Datagram = server;
    }

    public void Dispose()
    {
        // The settings are static and outlive the test, so fresh ones are put back for those that
        // follow.
        CloudSettings.Current = new CloudSettings();
        host.Dispose();
    }

    sealed class TimeServer : IDatagram
    {
        public bool IsAway { get; set; }
        public int Asked { get; private set; }

        /// <summary>The true time, while the device is wrong.</summary>
        public DateTime Now { get; set; }

        public Task<byte[]> Exchange(string host, int port, byte[] request, TimeSpan limit, CancellationToken cancellationToken)
        {
            Asked++;
            return IsAway ? Task.FromException<byte[]>(new TimeoutException("away")) : Task.FromResult(Reply(request, Now));
        }

        /// <summary>
        /// Builds a server's answer in the NTP format: 0x1C says version 3 and server mode, and the
        /// question's own time stamp, bytes 40 to 47, returns in bytes 24 to 31. The time is given
        /// as seconds since 1900 and a fraction of 2^32, where 1 &lt;&lt; 31 is half a second.
        /// </summary>
        public static byte[] Reply(byte[] request, DateTime now)
        {
            var reply = new byte[48];
            reply[0] = 0x1C;
            request.AsSpan(40, 8).CopyTo(reply.AsSpan(24));
            var time = now - new DateTime(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc);
            BinaryPrimitives.WriteUInt32BigEndian(reply.AsSpan(40), (uint)time.TotalSeconds);
            BinaryPrimitives.WriteUInt32BigEndian(reply.AsSpan(44), 1u << 31);
            return reply;
        }
    }

    [Fact]
    public void AJumpOfTheDeviceIsMeasuredAgainstTheTimeServer()
    {
        Assert.Equal(start, SigningDateTime.Get);
        // A frame of 4.9 seconds still passes as ordinary time, while the 5 seconds below count as
        // a jump and lead to a question.
        host.Frame(dt: 4.9);
        Assert.Equal(0, server.Asked);

        server.Now = start.AddMinutes(3);
        host.Frame(dt: 5);
        // Frames without length let the answer be taken in while the clock stands, so the result
        // is exact.
        host.Frame(2, dt: 0);
        Assert.Equal(1, server.Asked);
        Assert.Equal(server.Now.AddSeconds(0.5), SigningDateTime.Get);
    }

    [Fact]
    public void WithoutATimeServerTheClockStandsAndThenFollowsTheDeviceAgain()
    {
        var before = SigningDateTime.Get;
        server.IsAway = true;
        // An hour passes in one frame and the server does not answer, so the clock must hold its
        // old value through the frames that follow.
        host.Frame(dt: 3600);
        host.Frame(60);
        Assert.Equal(before, SigningDateTime.Get);
        host.Until(() => SigningDateTime.Get > before, atMost: 10);
        // The clock gives up after five questions and takes the device's time, including the hour
        // it had held back.
        Assert.Equal(5, server.Asked);
        Assert.True(SigningDateTime.Get - before > TimeSpan.FromHours(1));
    }

    [Fact]
    public void OnlyTheServersAnswerToThisQuestionCounts()
    {
        var request = new byte[48];
        // Makes the question's stamp differ from zero, so that an answer has to repeat it to be
        // accepted.
        request[45] = 7;
        var reply = TimeServer.Reply(request, start);
        Assert.Equal(start.AddSeconds(0.5), NTP.Read(request, reply));

        void Refused(Func<byte[], byte[]> change) =>
            Assert.Throws<InvalidDataException>(() => NTP.Read(request, change([.. reply])));
        // Refused in turn: an answer one byte short, one in client mode, one with another
        // question's stamp, and one whose seconds are zero.
        Refused(bytes => bytes[..47]);
        Refused(bytes => [0x1B, .. bytes[1..]]);
        Refused(bytes => [.. bytes[..31], 1, .. bytes[32..]]);
        Refused(bytes => [.. bytes[..40], 0, 0, 0, 0, .. bytes[44..]]);
    }

    [Fact]
    public void CountDownsRunOnTheServersClock()
    {
        using var timer = new Timer();
        timer.SetInitialServerTime(1_000_000);
        var left = timer.GetReactiveDelta(1_000_010);
        Assert.Equal(10, left.CurrentValue.TotalSeconds);
        host.Run(3.5);
        // After 3.5 seconds the reactive value still shows 7, as it moves in whole seconds, while
        // GetDelta gives the exact 6.5.
        Assert.Equal(7, left.CurrentValue.TotalSeconds, 0.1);
        Assert.Equal(6.5, timer.GetDelta(1_000_010).TotalSeconds, 0.1);
        // The server's time is now about 1,000,003.5; five more make 1,000,008.5, and the half is
        // dropped.
        Assert.Equal(1_000_008, timer.CalculateAdd(5));
    }
}
