/*
 * Runs GraphQL subscriptions over a signed websocket. ConnectAsync opens the socket and hooks its
 * dispatch into the update loop, through which the On handlers get their events. OnOpen sends
 * connection_init, and the server's connection_ack starts a timer that each keep-alive renews.
 * RequestSubscribe then stores a callback under a new id and sends "start"; OnMessage hands "data"
 * messages to the callback with that id. The state is static and belongs to the current
 * connection: OnClose clears it, so subscriptions have to be requested again after a reconnect.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine.Data;

namespace AWS;

/// <summary>GraphQL subscriptions over a websocket, one connection at a time. Only the debug console uses them.</summary>
public static class GraphQLws
{
    const string ContentType = "application/json; charset=UTF-8";

    static readonly Velmora.Services.Logging.ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(GraphQLws), "websocket");
    /// <summary>
    /// Holds the socket's place in the update loop. Setting a new value disposes the old one, so an
    /// earlier socket is no longer dispatched.
    /// </summary>
    static readonly SerialDisposable _webSocketDisposable = new();
    static readonly SerialDisposable _timerDisposable = new();
    /// <summary>
    /// Keyed by the id sent with "start". An entry goes when the server reports "complete" or the
    /// connection closes.
    /// </summary>
    static readonly Dictionary<Guid, Action<string>> _callbacks = [];
    static readonly PerHost<IWebSocket?> _connection = new();
    /// <summary>
    /// Set by connection_ack, before the first timer starts.
    /// </summary>
    static TimeSpan _timeout;

    /// <summary>
    /// Mirrors the one field "data" that a subscription query must name; RequestSubscribe unwraps
    /// it for the callback.
    /// </summary>
    public sealed class Wrapper<T>
    {
        public T? data;
    }

    static IWebSocket? Socket { get => _connection.Value; set => _connection.Value = value; }

    public static bool IsOpen => Socket is { State: SocketState.Open };

    public static void Connect() => ConnectAsync().Run(onError: _logger.LogError);

    /// <summary>Ends when the connection does.</summary>
    public static async Task ConnectAsync()
    {
        var credentials = await Credential.Get(CancellationToken.None);
        var payload = new JObject();
        // The signature is made for the plain API host, while the socket goes to the realtime
        // host.
        var header = CreateAuthorizationHeader(payload, credentials, isSubscriptionRequest: false);
        var host = BackendSettings.AppsyncHost.Replace("appsync-api", "appsync-realtime-api");
        var address = $"wss://{host}{BackendSettings.AppsyncUri}/connect";
        _logger.Log("Connect to: {0}", address);

        // Header and payload travel in the query string. Base64 can contain "+", "/" and "=",
        // hence the escaping.
        var socket = Socket = Platform.Http.CreateWebSocket(
            $"{address}?header={Uri.EscapeDataString(Base64(header))}&payload={Uri.EscapeDataString(Base64(payload))}", "graphql-ws");
        // Handlers and dispatch must be in place before Connect, because its await lasts as long
        // as the connection.
        socket.Opened += OnOpen;
        socket.Closed += OnClose;
        socket.Failed += OnError;
        socket.Received += OnMessage;
        _webSocketDisposable.Disposable = Platform.Loop.Add(Phase.Update, socket.Dispatch);
        await socket.Connect();
    }

    static string Base64(JObject json) => Convert.ToBase64String(Encoding.UTF8.GetBytes(json.ToString(Formatting.None)));

    /// <summary>
    /// Only asks the socket to close; the state is cleaned up when OnClose is called.
    /// </summary>
    public static void Close()
    {
        if (Socket == null)
            _logger.LogError("No WebSocket to close");
        else
            Socket.Close().Run(onError: _logger.LogError);
    }

    /// <summary>Signs a virtual request: what the service would have got over HTTPS.</summary>
    public static JObject CreateAuthorizationHeader(JObject payload, ImmutableCredentials credentials, bool isSubscriptionRequest)
    {
        // The same date goes into the x-amz-date header and into the signature; two readings of
        // the clock could differ.
        var date = RequestSignature.FormatDate(SigningDateTime.Get);
        KeyValuePair<string, string>[] headers =
        [
            new("accept", "application/json, text/javascript"),
            new("content-encoding", "amz-1.0"),
            new("content-type", ContentType),
            new("host", BackendSettings.AppsyncHost),
            new("x-amz-date", date),
            new("x-amz-security-token", credentials.Token),
        ];
        var header = new JObject();
        foreach (var (name, value) in headers)
            header[name] = value;
        // The path tells the two uses apart: with "/connect" for opening the socket, without it
        // for a subscription. The payload is signed as compact JSON, so the caller must send it in
        // just that form.
        header["Authorization"] = RequestSignature.Authorization(
            BackendSettings.AppsyncUri + (isSubscriptionRequest ? "" : "/connect"), BackendSettings.AppsyncRegion,
            credentials.AccessKey, credentials.SecretKey, date, headers, Encoding.UTF8.GetBytes(payload.ToString(Formatting.None)));
        return header;
    }

    /// <summary>The query names its field "data". Gives the id that ends the subscription; the empty one when there is no connection.</summary>
    public static async Task<Guid> RequestSubscribe<T>(string query, Action<T?> onMessage)
    {
        if (Socket is not { State: SocketState.Open })
        {
            _logger.LogError("Can't subscribe. WebSocket state is: {0}", Socket?.State ?? SocketState.Closed);
            return Guid.Empty;
        }
        // This object is signed and also sent as text, both times with Formatting.None, so that
        // the signature fits.
        var data = new JObject { ["query"] = GraphQL.NormalizeQuery(query), ["variables"] = new JObject() };
        var credentials = await Credential.Get(CancellationToken.None);
        var id = Guid.NewGuid();
        // Stored before "start" is sent, so that the first message finds its callback.
        _callbacks[id] = payload => onMessage(GraphQL.ParseResponse(payload, new Wrapper<T>())!.data);
        Send(new JObject
        {
            ["id"] = id.ToString(),
            ["type"] = "start",
            ["payload"] = new JObject
            {
                ["data"] = data.ToString(Formatting.None),
                ["extensions"] = new JObject
                {
                    ["authorization"] = CreateAuthorizationHeader(data, credentials, isSubscriptionRequest: true),
                },
            },
        });
        return id;
    }

    /// <summary>Messages may still come until the server has said that the subscription is complete.</summary>
    public static void RequestUnregisterSubscription(Guid guid)
    {
        if (guid == Guid.Empty)
            _logger.LogWarning("Empty guid.");
        else
            Send(new JObject { ["type"] = "stop", ["id"] = guid.ToString() });
    }

    /// <summary>
    /// Works on a copy for the log, so the object that is sent keeps its extensions. Without an
    /// open socket the object is logged but not sent.
    /// </summary>
    public static void Send(JObject obj)
    {
        // The signed header stays out of the log.
        var logged = (JObject)obj.DeepClone();
        (logged["payload"] as JObject)?.Remove("extensions");
        _logger.Log("Send object of type \"{0}\": {1}{2}", obj["type"], "\n", logged);
        if (Socket is { State: SocketState.Open } socket)
            socket.Send(obj.ToString(Formatting.None)).Run(onError: _logger.LogError);
    }

    static void OnOpen()
    {
        _logger.Log("Connected");
        // The server expects this first and answers with connection_ack.
        Send(new JObject { ["type"] = "connection_init" });
    }

    static void OnMessage(byte[] bytes)
    {
        JObject message;
        try
        {
            message = JObject.Parse(Encoding.UTF8.GetString(bytes));
        }
        catch (JsonException e)
        {
            _logger.LogError("A message that is no JSON object was dropped: {0}", e.Message);
            return;
        }
        var type = (string?)message["type"];
        var line = $"Message of type \"{type}\" received: \n{message}";
        if (type == "error")
            _logger.LogError(line);
        else
            _logger.Log(line);

        // Types without a case, "error" among them, are only logged and leave the callbacks as
        // they are.
        switch (type)
        {
            case "connection_ack":
                // The server names the longest silence it allows itself: 300000 gives five
                // minutes.
                _timeout = TimeSpan.FromMilliseconds((int?)message["payload"]?["connectionTimeoutMs"] ?? 0);
                ResetTimeout();
                break;
            case "ka":
                ResetTimeout();
                break;
            case "data":
                if (_callbacks.TryGetValue(IdOf(message), out var callback))
                    callback(message["payload"]?.ToString(Formatting.None) ?? "{}");
                else
                    _logger.LogError("Message for unexisting subscription.");
                break;
            case "complete":
                if (!_callbacks.Remove(IdOf(message)))
                    _logger.LogError("Unexisting subscription completed");
                break;
        }
    }

    /// <summary>
    /// A missing or malformed id becomes the empty Guid. No callback is stored under it, so such a
    /// message ends in the error log.
    /// </summary>
    static Guid IdOf(JObject message) => Guid.TryParse((string?)message["id"], out var id) ? id : Guid.Empty;

    /// <summary>
    /// Each call replaces the running timer. It fires only when neither connection_ack nor "ka" has
    /// come for the whole of _timeout; "data" messages do not renew it.
    /// </summary>
    static void ResetTimeout() =>
        _timerDisposable.Disposable = Observable.Timer(_timeout, Platform.Clock.RealTime).Subscribe(_ =>
        {
            _logger.LogWarning("Connection timed out");
            Close();
        });

    /// <summary>
    /// Only logs; cleaning up is left to OnClose.
    /// </summary>
    static void OnError(string error) => _logger.LogError(error);

    static void OnClose(int code)
    {
        _logger.Log("Closed with code {0}", code);
        // From here on IsOpen is false and new subscriptions are refused. The empty disposables
        // end the dispatch and the timer, which could otherwise close a later connection.
        Socket = null;
        _webSocketDisposable.Disposable = Disposable.Empty;
        _timerDisposable.Disposable = Disposable.Empty;
        _callbacks.Clear();
    }
}
