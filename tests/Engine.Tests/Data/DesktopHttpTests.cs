/*
 * Runs DesktopHttp against a bare TCP listener that sends back prepared bytes, to check how
 * answers, broken connections, time limits and cancelling are reported. LocalHosts leads names
 * under .game.localhost to that listener. A test starts Answer first, which waits for one
 * connection and keeps the request text in a field, then calls Send and compares the result.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Velmora.Engine.Data;

namespace Velmora.Engine.Tests.Data;

public sealed class DesktopHttpTests : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly DesktopHttp http;
    string request = "";

    public DesktopHttpTests()
    {
        // Port 0 lets the system choose a free port. The real number is known once the listener
        // has started, and the function below reads it from there.
        listener.Start();
        http = new DesktopHttp(new LocalHosts(".game.localhost", () => Task.FromResult((IPEndPoint)listener.LocalEndpoint)));
    }

    public void Dispose()
    {
        http.Dispose();
        listener.Dispose();
    }

    /// <summary>Answers one connection with these bytes; null keeps it open without a word.</summary>
    async Task Answer(string? text)
    {
        using var client = await listener.AcceptTcpClientAsync();
        var stream = client.GetStream();
        var buffer = new byte[4096];
        request = Encoding.UTF8.GetString(buffer, 0, await stream.ReadAsync(buffer));
        // Waits for another byte or the end of the stream, so the connection stays silent until
        // the client gives up. Its closing is no error here.
        if (text is null)
            await stream.ReadAtLeastAsync(buffer, 1, throwOnEndOfStream: false);
        else
            await stream.WriteAsync(Encoding.UTF8.GetBytes(text));
    }

    /// <summary>
    /// The address says https, yet Answer reads the request as plain text: names that LocalHosts
    /// handles are reached without encryption.
    /// </summary>
    static HttpCall Call => new("GET", "https://api.game.localhost/data?x=1")
    {
        Headers = [new("X-Own", "a b")],
        MaxAnswerBytes = 20,
    };

    /// <summary>
    /// An error status keeps its body, and a redirect is reported, not followed. Four bytes where
    /// nine were promised, or 21 where 20 are allowed, count as a failed connection without text.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nETag: \"abc\"\r\nContent-Length: 4\r\n\r\nbody", HttpOutcome.Success, "body")]
    [InlineData("HTTP/1.1 403 Forbidden\r\nContent-Length: 3\r\n\r\nwhy", HttpOutcome.HttpError, "why")]
    [InlineData("HTTP/1.1 302 Found\r\nLocation: https://example.org/\r\nContent-Length: 0\r\n\r\n", HttpOutcome.HttpError, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", HttpOutcome.ConnectionError, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 21\r\n\r\nmore than is allowed.", HttpOutcome.ConnectionError, "")]
    [InlineData("nonsense", HttpOutcome.ConnectionError, "")]
    public async Task TellsApartWhatCanHappen(string answer, HttpOutcome outcome, string body)
    {
        var server = Answer(answer);
        var result = await http.Send(Call);
        await server;

        Assert.Equal((outcome, body), (result.Outcome, result.Text));
        Assert.Equal(outcome == HttpOutcome.Success, result.Error is null);
        Assert.Equal(0, http.UnderWay);
        Assert.Contains("GET /data?x=1 HTTP/1.1\r\n", request);
        Assert.Contains("Host: api.game.localhost\r\n", request);
        Assert.Contains("X-Own: a b\r\n", request);
        // Sent as ETag and found as etag: header names are looked up without regard to case.
        if (outcome == HttpOutcome.Success)
            Assert.Equal("\"abc\"", result.Headers["etag"]);
    }

    [Fact]
    public async Task SilenceEndsWithTheTimeLimitOrTheCaller()
    {
        _ = Answer(null);
        // Running out of time comes back as a result with an error text, whereas cancelling by the
        // caller, below, throws. Both must bring UnderWay back to 0.
        var result = await http.Send(Call with { TimeOut = TimeSpan.FromMilliseconds(50) });
        Assert.Equal((HttpOutcome.ConnectionError, "Request timeout"), (result.Outcome, result.Error));

        _ = Answer(null);
        using var caller = new CancellationTokenSource();
        var call = http.Send(Call, cancellationToken: caller.Token);
        caller.Cancel();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => call);
        Assert.Equal(0, http.UnderWay);
    }
}
