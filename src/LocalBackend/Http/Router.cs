/*
 * Answers HTTP requests for GraphQL, websocket subscriptions, identity operations, the route
 * document and data files; what matches nothing gets 404. Handle picks the branch and catches the
 * failures that have no answer in GraphQL. A GraphQL request is read, authenticated, given its
 * turn and executed, in this order, so neither a slow upload nor a bad signature holds anybody's
 * turn. Places for large bodies, turns and the store's lock are shared among requests, so one
 * Router must serve them all, and what a request takes it must give back.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Store;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend.Http;

/// <summary>Leads every arriving request to its handler, whatever host name it was sent to.</summary>
sealed class Router(BackendServices services, GraphQlExecutor executor)
{
    const int MaxBody = 2 * 1024 * 1024;
    /// <summary>
    /// Below MaxUsualBody, so reading an identity request never takes a large place. HandleIdentity
    /// relies on this: it keeps only the bytes and does not dispose the Body.
    /// </summary>
    const int MaxIdentityBody = 16 * 1024;
    const int MaxRequestId = 64;

    /// <summary>Hardly any request is larger. Those that are take turns, so that many at once cannot fill the memory.</summary>
    const int MaxUsualBody = 64 * 1024;
    const int LargeBodiesAtOnce = 24;

    const int SentAtOnce = 32 * 1024;

    readonly Authenticator authenticator = new(services.Tokens, services.Clock);
    readonly IdentityService identities = new(services);
    readonly SemaphoreSlim largeBodies = new(LargeBodiesAtOnce);

    /// <summary>The store takes one after the other anyway. So each player has one in its queue, and nobody stands behind a thousand of another's.</summary>
    readonly FairGate<string> turns = new(most: 1);

    public async Task Handle(HttpContext http)
    {
        try
        {
            var request = http.Request;
            var path = request.Path.Value ?? "";
            if (HttpMethods.IsPost(request.Method) && path == RouteDocument.GraphQlPath)
                await Send(http, await HandleGraphQl(request));
            else if (http.WebSockets.IsWebSocketRequest && path == SubscriptionEndpoint.Path)
                await new SubscriptionEndpoint(authenticator, executor).Handle(http);
            else if (HttpMethods.IsPost(request.Method) && path == "/" && request.Headers["X-AMZ-TARGET"] is [{ } target])
                await HandleIdentity(http, target);
            else if (HttpMethods.IsGet(request.Method) && RouteDocument.IsAt(path))
                await Send(http, RouteDocument.Text);
            else if ((HttpMethods.IsGet(request.Method) || HttpMethods.IsHead(request.Method)) && RouteDocument.DataFileAt(path) is { } name
                && services.Files.Find(name) is { } file)
                await SendFile(http, file);
            else
                http.Response.StatusCode = StatusCodes.Status404NotFound;
        }
        catch (OperationCanceledException) when (http.RequestAborted.IsCancellationRequested)
        {
            // The client has gone, or was cut off.
        }
        catch (Exception problem) when (problem is SqliteException or IOException && !http.Response.HasStarted)
        {
            // A full disk or a busy file: the change was undone, and the client tries again.
            services.Options.Log($"A request could not be carried out: {problem.Message}");
            // Only reached while the headers have not gone out, as the status cannot be changed
            // afterwards; a later failure passes on to the server.
            http.Response.StatusCode = Database.IsDiskFull(problem)
                ? StatusCodes.Status507InsufficientStorage
                : StatusCodes.Status503ServiceUnavailable;
        }
    }

    /// <summary>
    /// Refusals and unexpected failures become GraphQL errors under the untouched status. Store,
    /// disk and cancellation failures are let through, for Handle to turn into a status or to drop.
    /// </summary>
    async Task<byte[]> HandleGraphQl(HttpRequest request)
    {
        try
        {
            using var body = await ReadBody(request, MaxBody);
            var caller = authenticator.Authenticate(request, body.Bytes);
            // Guests queue by address because anyone can get another guest identity through GetId,
            // and with it a fresh queue. The turn is released before the body's place, as using
            // disposes in reverse.
            using var turn = await turns.Enter(caller.IsGuest ? AddressOf(request) : caller.Identity);
            // Just one header of 1 to 64 characters counts; with 65, or with two headers, the
            // request runs as if it had sent none.
            var requestId = request.Headers["X-Request-Id"] is [{ Length: > 0 and <= MaxRequestId } id] ? id : null;
            return await executor.Execute(caller, GraphQlExecutor.Read(ReadQuery(body.Bytes)), requestId);
        }
        catch (Refusal refusal)
        {
            if (refusal.NeedsAttention)
                services.Options.Log($"A request was refused, {refusal.ErrorType}: {refusal.Message}");
            return ResponseWriter.Error(refusal);
        }
        catch (Exception problem) when (problem is not (SqliteException or IOException or OperationCanceledException))
        {
            services.Options.Log($"A request failed: {problem}");
            return ResponseWriter.Error(new Refusal("InternalFailure", "The backend could not carry out the request."));
        }
    }

    async Task HandleIdentity(HttpContext http, string target)
    {
        byte[] body;
        try
        {
            body = (await ReadBody(http.Request, MaxIdentityBody)).Bytes;
        }
        catch (Refusal)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var turn = await turns.Enter(AddressOf(http.Request));
        // Taken after the turn, so one address has at most one identity request waiting for the
        // store.
        await services.StoreLock.WaitAsync();
        (int Status, string Text) answer;
        try
        {
            var (status, json) = identities.Handle(target, body);
            answer = (status, json.ToJsonString());
        }
        finally
        {
            // Released before sending, so a slow reader does not hold up the store.
            services.StoreLock.Release();
        }
        http.Response.StatusCode = answer.Status;
        await Send(http, Encoding.UTF8.GetBytes(answer.Text), "application/x-amz-json-1.1");
    }

    static async Task SendFile(HttpContext http, DataFile file)
    {
        http.Response.Headers.ETag = file.Tag;
        // HEAD promises the length but must carry no body, which Send would write.
        if (HttpMethods.IsHead(http.Request.Method))
            http.Response.ContentLength = file.Bytes.Length;
        else
            await Send(http, file.Bytes, "text/plain");
    }

    /// <summary>
    /// The length is set first, since the first write sends the headers. An answer of 70,000 bytes
    /// leaves in pieces of 32,768, 32,768 and 4,464.
    /// </summary>
    static async Task Send(HttpContext http, byte[] answer, string type = "application/json")
    {
        http.Response.ContentType = type;
        http.Response.ContentLength = answer.Length;
        // Piece by piece, as the server keeps what a slow reader has not taken yet.
        for (var sent = 0; sent < answer.Length; sent += SentAtOnce)
            await http.Response.Body.WriteAsync(answer.AsMemory(sent, Math.Min(SentAtOnce, answer.Length - sent)));
    }

    static string AddressOf(HttpRequest request) => $"{request.HttpContext.Connection.RemoteIpAddress}";

    async Task<Body> ReadBody(HttpRequest request, int limit)
    {
        // Must come before the first read. The server itself then counts the bytes and throws
        // BadHttpRequestException beyond the limit, which is why ReadUpTo can be called with
        // int.MaxValue below.
        request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = limit;
        using var end = new CancellationTokenSource(services.Options.LongestUpload);
        try
        {
            // It grows with what arrives, not with what was promised.
            using var body = new MemoryStream();
            if (await ReadUpTo(MaxUsualBody, request.Body, body, end.Token))
                return new Body(body.ToArray(), Place: null);

            // The wait for a place does not count as upload time: the clock stops here and starts
            // anew once the place is taken.
            end.CancelAfter(Timeout.InfiniteTimeSpan);
            // Outside the inner try, since a wait that is cancelled has taken no place to release.
            await largeBodies.WaitAsync(request.HttpContext.RequestAborted);
            try
            {
                end.CancelAfter(services.Options.LongestUpload);
                await ReadUpTo(int.MaxValue, request.Body, body, end.Token);
                return new Body(body.ToArray(), largeBodies);
            }
            catch
            {
                largeBodies.Release();
                throw;
            }
        }
        catch (BadHttpRequestException)
        {
            // BadHttpRequestException is an IOException, so unconverted it would reach Handle and
            // be answered like a busy store, with 503.
            throw Refusal.Malformed("The request is broken or too big.");
        }
        catch (OperationCanceledException)
        {
            // An answer would wait for the rest.
            request.HttpContext.Abort();
            throw;
        }
    }

    /// <returns>Whether that was all.</returns>
    static async Task<bool> ReadUpTo(int length, Stream source, MemoryStream body, CancellationToken cancellation)
    {
        var buffer = ArrayPool<byte>.Shared.Rent(SentAtOnce);
        try
        {
            // The length is tested before each read, so a body may overshoot by almost one buffer:
            // 65,535 bytes and a full read make 98,303. Exactly 65,536 bytes give false even if
            // nothing follows, and the next call finds the end.
            while (body.Length < length)
            {
                var count = await source.ReadAsync(buffer.AsMemory(0, SentAtOnce), cancellation);
                if (count == 0)
                    return true;
                body.Write(buffer, 0, count);
            }
            return false;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    /// <param name="Place">A large one keeps its place until the request is carried out.</param>
    sealed record Body(byte[] Bytes, SemaphoreSlim? Place) : IDisposable
    {
        /// <summary>
        /// Call it once: a second call would add a place that nobody gave back.
        /// </summary>
        public void Dispose() => Place?.Release();
    }

    /// <summary>The header promises GraphQL, but clients send JSON with the text as its only member.</summary>
    static string ReadQuery(byte[] body)
    {
        try
        {
            using var json = JsonDocument.Parse(body);
            if (json.RootElement.ValueKind == JsonValueKind.Object && json.RootElement.TryGetProperty("query", out var query)
                && query.ValueKind == JsonValueKind.String)
                return query.GetString()!;
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
        }
        throw Refusal.Malformed("The request holds no query.");
    }
}
