using System.Text;

namespace Velmora.Engine.Data;

public enum HttpOutcome
{
    Success,

    /// <summary>The other side answered with an error status; the body may say more.</summary>
    HttpError,

    /// <summary>No whole answer came: no connection, time-out, broken transfer, or an answer above the size limit.</summary>
    ConnectionError,
}

/// <param name="Method">"GET", "HEAD" or "POST".</param>
public sealed record HttpCall(string Method, string Url)
{
    public IReadOnlyList<KeyValuePair<string, string>> Headers { get; init; } = [];
    public byte[]? Body { get; init; }

    /// <summary>For the whole call; null waits until the call is cancelled.</summary>
    public TimeSpan? TimeOut { get; init; }
    public long MaxAnswerBytes { get; init; } = 64 << 20;
}

public sealed record HttpAnswer(HttpOutcome Outcome, int Status, byte[] Body, IReadOnlyDictionary<string, string> Headers,
    string? Error)
{
    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>Calls never fail: what went wrong stands in the answer. Only a cancelled call throws.</summary>
public interface IHttp
{
    /// <summary>Calls whose answer the game has not taken yet. A host with a clock of its own lets it stand meanwhile.</summary>
    int UnderWay { get; }

    /// <param name="progress">Gets 0 to 1 on the loop.</param>
    Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress = null, CancellationToken cancellationToken = default);

    IWebSocket CreateWebSocket(string url, string subProtocol);
}
