/*
 * Carries out HTTP calls on the thread pool and turns what goes wrong into an answer, so that only
 * a cancellation by the caller comes out as an exception. Send counts the call, hands it to
 * Transfer and brings progress back to the caller's context. Transfer picks one of three
 * long-lived clients, which differ in redirections and proxy, and lets ReadBody collect the answer
 * under a size limit. Web sockets get the same local hosts but share none of the clients.
 */
using System.Net.Http.Headers;

namespace Velmora.Engine.Data;

public sealed class DesktopHttp(LocalHosts? localHosts = null) : IHttp, IDisposable
{
    // Identities and signatures must not follow a redirection to somebody else; plain files may.
    readonly HttpClient files = Client(followsRedirections: true, usesProxy: true);
    readonly HttpClient posts = Client(followsRedirections: false, usesProxy: true);
    /// <summary>
    /// Without a proxy, because the redirected address is meant for this computer and a proxy
    /// elsewhere would not lead back to it.
    /// </summary>
    readonly HttpClient local = Client(followsRedirections: false, usesProxy: false);

    public int UnderWay { get; private set; }

    static HttpClient Client(bool followsRedirections, bool usesProxy) => new(new SocketsHttpHandler
    {
        AllowAutoRedirect = followsRedirections,
        UseProxy = usesProxy,
        UseCookies = false,
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(10),
    })
    {
        // HttpClient would otherwise end each call after its own default time; the limit is set
        // for each call in Transfer.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public async Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress = null,
        CancellationToken cancellationToken = default)
    {
        // Both ends of this method run on the loop: the count drops in the same moment in which the caller goes on.
        UnderWay++;
        try
        {
            // Taken before Task.Run, since pool threads have no such context. Without one, reports
            // run directly on the pool thread.
            var loop = SynchronizationContext.Current;
            return await Task.Run(() => Transfer(call, progress is null ? null : Report, cancellationToken), cancellationToken);

            void Report(float part)
            {
                if (loop is null)
                    progress.Report(part);
                else
                    loop.Post(_ => progress.Report(part), null);
            }
        }
        finally
        {
            UnderWay--;
        }
    }

    async Task<HttpAnswer> Transfer(HttpCall call, Action<float>? report, CancellationToken cancellationToken)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        // The one limit covers finding the local address, connecting, sending and reading the
        // body.
        if (call.TimeOut is { } timeOut)
            limit.CancelAfter(timeOut);
        try
        {
            using var message = new HttpRequestMessage(new HttpMethod(call.Method), call.Url);
            // Only the exact text "POST" keeps redirections from being followed; other methods go
            // through the client that follows them.
            var client = call.Method == "POST" ? posts : files;
            if (localHosts?.Contains(message.RequestUri!) == true)
            {
                client = local;
                // Must come before the address is replaced, or the header would carry the numeric
                // address instead of the name.
                message.Headers.Host = message.RequestUri!.Host;
                // Redirect takes no token, so the limit ends only the waiting, not the search
                // itself.
                message.RequestUri = await localHosts.Redirect(message.RequestUri, "http").WaitAsync(limit.Token);
            }
            if (call.Body is not null)
                message.Content = new ByteArrayContent(call.Body);
            foreach (var (name, value) in call.Headers)
            {
                // Headers that belong to the content, such as Content-Type, are refused here and
                // go to the body; in a call without a body they are dropped.
                if (!message.Headers.TryAddWithoutValidation(name, value))
                    message.Content?.Headers.TryAddWithoutValidation(name, value);
            }

            // Returns after the headers. Otherwise the client would gather the whole body first,
            // before ReadBody could count it or report progress.
            using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            var body = await ReadBody(response.Content, call.MaxAnswerBytes, report, limit.Token);
            return new HttpAnswer(
                response.IsSuccessStatusCode ? HttpOutcome.Success : HttpOutcome.HttpError,
                (int)response.StatusCode, body, HeadersOf(response),
                response.IsSuccessStatusCode ? null : $"HTTP {(int)response.StatusCode} {response.ReasonPhrase}");
        }
        catch (OperationCanceledException) when (!cancellationToken.IsCancellationRequested)
        {
            return NoAnswer("Request timeout");
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            return NoAnswer(error.Message);
        }
    }

    static async Task<byte[]> ReadBody(HttpContent content, long limit, Action<float>? report,
        CancellationToken cancellationToken)
    {
        var length = content.Headers.ContentLength;
        // The announced length only sets the first capacity: for 1 GiB at most 16 MiB are
        // reserved. The limit must not be negative, as Clamp throws when its upper bound is below
        // 0.
        using var body = new MemoryStream((int)Math.Clamp(length ?? 0, 0, Math.Min(limit, 16 << 20)));
        using var source = await content.ReadAsStreamAsync(cancellationToken);
        var buffer = new byte[64 << 10];
        var reported = 0f;
        for (int count; (count = await source.ReadAsync(buffer, cancellationToken)) > 0;)
        {
            // Counts the bytes that really came, before they are kept. Transfer turns the
            // exception into a ConnectionError.
            if (body.Length + count > limit)
                throw new InvalidDataException($"The answer is larger than {limit} bytes.");
            body.Write(buffer, 0, count);
            // Stays 0 when the length is unknown, so that only the closing 1 is reported.
            // Otherwise reports are a hundredth apart: 10 MiB take at least 160 reads but cause
            // only about 100 reports.
            var part = length > 0 ? (float)body.Length / length.Value : 0;
            if (part < reported + 0.01f)
                continue;
            reported = part;
            report?.Invoke(Math.Min(part, 1));
        }
        report?.Invoke(1);
        return body.ToArray();
    }

    static Dictionary<string, string> HeadersOf(HttpResponseMessage response)
    {
        var all = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // The content's headers come second and win if a name is in both.
        foreach (var headers in (ReadOnlySpan<HttpHeaders>)[response.Headers, response.Content.Headers])
        {
            // The text as it came: the parsed form of an entity tag would lose what is not quite in order.
            foreach (var (name, values) in headers.NonValidated)
                all[name] = values.ToString();
        }
        return all;
    }

    static HttpAnswer NoAnswer(string error) => new(HttpOutcome.ConnectionError, 0, [], new Dictionary<string, string>(), error);

    public IWebSocket CreateWebSocket(string url, string subProtocol) =>
        new DesktopWebSocket(new Uri(url), subProtocol, localHosts);

    public void Dispose()
    {
        files.Dispose();
        posts.Dispose();
        local.Dispose();
    }
}
