/*
 * Serves GraphQL subscriptions over a websocket. Handle authenticates the request before it
 * accepts the socket, then Listen takes the client's messages one at a time until the client
 * closes or sends something unreadable. Each start that is taken up is authenticated again and
 * ties an event source to the Sender through a Listener, and stop unties it. Answers,
 * acknowledgements and keep-alive messages can come from different threads, so they must go
 * through the connection's one Sender, which puts them in a row.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;

namespace Drayline.LocalBackend.Http;

/// <summary>Tells subscribers what happens, over websockets. Only the game's debug console listens.</summary>
sealed class SubscriptionEndpoint(Authenticator authenticator, GraphQlExecutor executor)
{
    public const string Path = RouteDocument.GraphQlPath + "/connect";
    const string Protocol = "graphql-ws";
    const int MaxMessage = 64 * 1024;
    const int MaxSubscriptions = 16;

    // A client hangs up when it has heard nothing for so long.
    static readonly TimeSpan ConnectionTimeout = TimeSpan.FromMinutes(5);
    static readonly TimeSpan KeepAliveInterval = TimeSpan.FromMinutes(1);

    public async Task Handle(HttpContext http)
    {
        try
        {
            var payload = Convert.FromBase64String(http.Request.Query["payload"].ToString());
            // Only whether this throws matters. It must happen before the socket is accepted, as
            // no 401 can be sent afterwards.
            authenticator.Authenticate(ReadObject(Convert.FromBase64String(http.Request.Query["header"].ToString())), Path, payload);
        }
        catch (Exception problem) when (problem is Refusal or FormatException or JsonException or ArgumentException or InvalidOperationException)
        {
            http.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }
        using var socket = await http.WebSockets.AcceptWebSocketAsync(Protocol);
        var sender = new Sender(socket);
        try
        {
            await Listen(socket, sender, http.RequestAborted);
        }
        catch (Exception problem) when (problem is WebSocketException or OperationCanceledException)
        {
            // The client is gone.
        }
    }

    async Task Listen(WebSocket socket, Sender sender, CancellationToken cancellation)
    {
        var subscriptions = new Dictionary<string, IDisposable>();
        using var keepAlive = new Timer(_ => sender.Send("ka"), null, Timeout.InfiniteTimeSpan, KeepAliveInterval);
        try
        {
            while (await Receive(socket, cancellation) is { } text)
            {
                var message = ReadObject(text);
                var id = (string?)message["id"] ?? "";
                switch ((string?)message["type"])
                {
                    case "connection_init":
                        // Sends 300000 ms. The acknowledgement is queued before the timer starts,
                        // so it precedes the first keep-alive, which follows at once and then each
                        // minute.
                        sender.Send("connection_ack", payload: new JsonObject { ["connectionTimeoutMs"] = (int)ConnectionTimeout.TotalMilliseconds });
                        keepAlive.Change(TimeSpan.Zero, KeepAliveInterval);
                        break;
                    // A 17th subscription or an id already in use matches no case and gets no
                    // answer, and so does stop for an unknown id.
                    case "start" when subscriptions.Count < MaxSubscriptions && !subscriptions.ContainsKey(id):
                        subscriptions[id] = await Subscribe(sender, id, message["payload"]);
                        break;
                    case "stop" when subscriptions.Remove(id, out var subscription):
                        subscription.Dispose();
                        sender.Send("complete", id);
                        break;
                }
            }
        }
        catch (Exception problem) when (problem is Refusal or JsonException or InvalidOperationException or ArgumentException)
        {
            // One bad message ends the whole connection, so the error carries no subscription's
            // id.
            sender.Send("error", payload: new JsonObject { ["message"] = problem.Message });
        }
        finally
        {
            foreach (var subscription in subscriptions.Values)
                subscription.Dispose();
        }
        // Queued behind what was sent before, so the error still goes out first. When the socket
        // itself fails, the exception skips this.
        await sender.Close();
    }

    async Task<IDisposable> Subscribe(Sender sender, string id, JsonNode? payload)
    {
        var data = Encoding.UTF8.GetBytes((string?)payload?["data"] ?? "");
        // What is authenticated and what is executed come from the same bytes. The path is the
        // plain GraphQL one here, not that of the connection.
        authenticator.Authenticate(payload?["extensions"]?["authorization"] as JsonObject ?? [], RouteDocument.GraphQlPath, data);
        var events = await executor.Subscribe(GraphQlExecutor.Read((string?)ReadObject(data)["query"] ?? ""));
        // The answer is parsed so that it nests in the message as JSON instead of as a quoted
        // string.
        return events.Subscribe(new Listener(answer => sender.Send("data", id, JsonNode.Parse(answer))));
    }

    static JsonObject ReadObject(byte[] json) => JsonNode.Parse(json) as JsonObject ?? throw new JsonException("A message must be an object.");

    /// <summary>Null when the client has closed the connection.</summary>
    static async Task<byte[]?> Receive(WebSocket socket, CancellationToken cancellation)
    {
        var buffer = new byte[MaxMessage];
        var length = 0;
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), cancellation);
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            length += part.Count;
            if (part.EndOfMessage)
                return buffer[..length];
            // The parts of a message are put together in the buffer. One of exactly 65,536 bytes
            // passes when its last part fills the buffer; if more is to come, it is refused.
            if (length == buffer.Length)
                throw Refusal.Malformed("The message is too big.");
        }
    }

    /// <summary>Messages to one client, one after the other.</summary>
    sealed class Sender(WebSocket socket)
    {
        readonly Lock order = new();
        /// <summary>
        /// The tail of a chain in which each send awaits the one before, because a websocket allows
        /// just one at a time. The lock makes reading and replacing it one step.
        /// </summary>
        Task last = Task.CompletedTask;

        public void Send(string type, string? id = null, JsonNode? payload = null)
        {
            var message = new JsonObject { ["type"] = type };
            if (id is not null)
                message["id"] = id;
            // A JsonNode has one parent at most, so callers must hand over a node that belongs to
            // no other.
            if (payload is not null)
                message["payload"] = payload;
            var text = Encoding.UTF8.GetBytes(message.ToJsonString());
            lock (order)
                last = After(last, () => socket.SendAsync(text, WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None));
        }

        public Task Close()
        {
            lock (order)
                return last = After(last, () => socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None));
        }

        static async Task After(Task earlier, Func<Task> send)
        {
            // A send that failed for a lost client does not throw here, as the catch below ended
            // it; otherwise it would break the chain for those behind it.
            await earlier;
            try
            {
                await send();
            }
            catch (Exception problem) when (problem is WebSocketException or ObjectDisposedException or InvalidOperationException)
            {
                // The client is gone; its listener ends by itself.
            }
        }
    }

    sealed class Listener(Action<byte[]> onNext) : IObserver<byte[]>
    {
        public void OnNext(byte[] value) => onNext(value);

        public void OnError(Exception error)
        {
        }

        public void OnCompleted()
        {
        }
    }
}
