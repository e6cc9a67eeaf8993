/*
 * Runs one web socket connection on the thread pool while its events reach the owner only through
 * Dispatch. Connect spans the whole life: it connects, lets Receive gather messages until the end,
 * and queues each event as an action. The queue keeps their order, so Opened comes before the
 * messages and Closed comes last. A ClientWebSocket connects only once, so a new connection needs
 * a new object.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;

namespace Velmora.Engine.Data;

sealed class DesktopWebSocket(Uri url, string subProtocol, LocalHosts? localHosts) : IWebSocket
{
    const int AbnormalClosure = 1006;
    const int MaxMessageBytes = 16 << 20;

    readonly ClientWebSocket socket = new();
    readonly ConcurrentQueue<Action> arrived = new();
    readonly SemaphoreSlim sending = new(1, 1);
    /// <summary>
    /// This and isOver change only inside queued actions, so State moves in step with the events.
    /// </summary>
    bool isDispatchedOpen;
    bool isOver;
    /// <summary>
    /// Volatile because Close sets it while Connect may read it on a pool thread.
    /// </summary>
    volatile bool isAskedToClose;

    public event Action? Opened;
    public event Action<byte[]>? Received;
    public event Action<string>? Failed;
    public event Action<int>? Closed;

    /// <summary>As far as the owner has been told: a socket counts as open once its event was dispatched.</summary>
    public SocketState State =>
        isOver ? SocketState.Closed
        : !isDispatchedOpen ? SocketState.Connecting
        : socket.State == WebSocketState.Open ? SocketState.Open
        : SocketState.Closing;

    public Task Connect() => Task.Run(async () =>
    {
        // Stays so when connecting or receiving throws; a close frame from the other side replaces
        // it.
        var code = AbnormalClosure;
        try
        {
            socket.Options.AddSubProtocol(subProtocol);
            var target = url;
            if (localHosts?.Contains(url) == true)
            {
                // The options have to be set before ConnectAsync, which locks them.
                socket.Options.Proxy = null;
                socket.Options.SetRequestHeader("Host", url.Host);
                target = await localHosts.Redirect(url, "ws");
            }
            await socket.ConnectAsync(target, CancellationToken.None);
            arrived.Enqueue(() =>
            {
                isDispatchedOpen = true;
                Opened?.Invoke();
            });
            await Receive();
            code = (int?)socket.CloseStatus ?? AbnormalClosure;
        }
        catch (Exception error)
        {
            // Who has hung up does not care how the line went dead.
            if (!isAskedToClose)
                arrived.Enqueue(() => Failed?.Invoke(error.Message));
        }
        finally
        {
            socket.Dispose();
            arrived.Enqueue(() =>
            {
                // Set before the event, so that a handler already sees State as Closed.
                isOver = true;
                Closed?.Invoke(code);
            });
        }
    });

    async Task Receive()
    {
        var buffer = new byte[16 << 10];
        using var message = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer, CancellationToken.None);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                // The other side closed first and waits for the reply. If Close had already sent
                // its frame, the state is Closed and nothing is left to send.
                if (socket.State == WebSocketState.CloseReceived)
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
                return;
            }
            // Counts all fragments of a message together. The exception ends the connection:
            // Connect queues Failed, then Closed with 1006.
            if (message.Length + part.Count > MaxMessageBytes)
                throw new InvalidDataException($"The message is larger than {MaxMessageBytes} bytes.");
            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage)
                continue;
            // A copy, because the stream is emptied and used again for the next message before the
            // handler runs.
            var bytes = message.ToArray();
            message.SetLength(0);
            arrived.Enqueue(() => Received?.Invoke(bytes));
        }
    }

    public async Task Send(string text)
    {
        // ClientWebSocket allows one send at a time, so a second caller waits here.
        await sending.WaitAsync();
        try
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true,
                CancellationToken.None);
        }
        finally
        {
            sending.Release();
        }
    }

    public async Task Close()
    {
        // Comes before the closing, so that the error it may cause in Connect is not reported as
        // Failed.
        isAskedToClose = true;
        // Sends only the close frame; Receive goes on until the other side answers. In other
        // states, such as while connecting, there is nobody to say goodbye to.
        if (socket.State == WebSocketState.Open)
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
        else
            socket.Abort();
    }

    public void Dispatch()
    {
        // Only what is there now: a handler that sends and gets its answer at once must not hold the frame.
        for (var left = arrived.Count; left > 0 && arrived.TryDequeue(out var handle); left--)
            handle();
    }
}
