using System.IO.Pipes;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Velmora.Engine.Timing;

namespace Velmora.Engine.Hosts;

/// <summary>
/// Brings a running game the links that open it: the system starts the game a second time for each, and that one hands its link over.
/// Only programs of the same user reach it.
/// </summary>
public sealed class LinkPost : IDisposable
{
    const int LongestLink = 2000;

    // Milliseconds.
    const int LongestWait = 1000;

    const byte Received = 1;

    readonly CancellationTokenSource closing = new();

    /// <param name="folder">The files of the player; each running game has its own.</param>
    /// <param name="received">Called on another thread.</param>
    public LinkPost(string folder, Action<string> received) =>
        Listen(NameOf(folder), received, closing.Token).RunLogged("Listening for links");

    /// <returns>Whether the game that plays in the folder has got the link.</returns>
    public static bool TrySend(string folder, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.InOut, PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous);
            pipe.Connect(LongestWait);
            pipe.Write(Encoding.UTF8.GetBytes(link + "\n"));
            using var waiting = new CancellationTokenSource(LongestWait);
            var answer = new byte[1];
            return pipe.ReadAsync(answer, waiting.Token).AsTask().GetAwaiter().GetResult() == 1 && answer[0] == Received;
        }
        catch (Exception problem) when (problem is IOException or TimeoutException or UnauthorizedAccessException or OperationCanceledException or SocketException)
        {
            return false;
        }
    }

    /// <summary>The pipe at which a game listens. Names of pipes must be short.</summary>
    public static string NameOf(string folder) =>
        "drayline-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))))[..16];

    static async Task Listen(string name, Action<string> received, CancellationToken token)
    {
        NamedPipeServerStream? pipe = null;
        try
        {
            while (!token.IsCancellationRequested)
            {
                // It opens before the last one closes: between the two, a link that follows at once would be lost.
                var answered = pipe;
                pipe = new(name, PipeDirection.InOut, NamedPipeServerStream.MaxAllowedServerInstances, PipeTransmissionMode.Byte,
                    PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous);
                answered?.Dispose();
                await Receive(pipe, received, token).ConfigureAwait(false);
            }
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or SocketException)
        {
            Log.Warn($"Links reach the game only when it starts: {problem.Message}");
        }
        finally
        {
            pipe?.Dispose();
        }
    }

    static async Task Receive(NamedPipeServerStream pipe, Action<string> received, CancellationToken token)
    {
        try
        {
            await pipe.WaitForConnectionAsync(token).ConfigureAwait(false);
            using var reading = CancellationTokenSource.CreateLinkedTokenSource(token);
            reading.CancelAfter(LongestWait);
            if (await Read(pipe, reading.Token).ConfigureAwait(false) is not { } link)
                return;
            received(link);
            await pipe.WriteAsync(new[] { Received }, reading.Token).ConfigureAwait(false);
        }
        catch (Exception problem) when (problem is OperationCanceledException or IOException or UnauthorizedAccessException)
        {
            // The game ends, or the other side has said nothing, has gone, or belongs to another user.
        }
    }

    static async Task<string?> Read(Stream pipe, CancellationToken token)
    {
        var buffer = new byte[LongestLink];
        for (var length = 0; length < buffer.Length;)
        {
            var count = await pipe.ReadAsync(buffer.AsMemory(length), token).ConfigureAwait(false);
            if (count == 0)
                return null;
            length += count;
            if (buffer[length - 1] == '\n')
                return Encoding.UTF8.GetString(buffer, 0, length - 1);
        }
        return null;
    }

    public void Dispose()
    {
        closing.Cancel();
        closing.Dispose();
    }
}
