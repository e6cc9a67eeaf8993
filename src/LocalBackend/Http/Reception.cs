/*
 * Answers GraphQL queries that come by POST to /graphql, and turns everything else away with 404.
 * The body's bytes become the query's text, the desk works out the answer, and the bytes it
 * returns go out as JSON. A Refusal on this way takes the place of the answer, so success and
 * refusal leave by the same lines. Nothing is kept here between requests.
 */
using System.Text;
using System.Text.Json;
using Drayline.LocalBackend.Graph;

namespace Drayline.LocalBackend.Http;

/// <summary>Leads every arriving request to the desk that answers it.</summary>
sealed class Reception(GraphQlDesk graph)
{
    public const int MaxBody = 2 * 1024 * 1024;

    public async Task Answer(HttpContext http)
    {
        // PathString compares without regard to case, so /GraphQL arrives here too, while the
        // method must be exactly POST.
        if (http.Request.Method == "POST" && http.Request.Path == "/graphql")
            await AnswerGraphQl(http);
        else
            http.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    async Task AnswerGraphQl(HttpContext http)
    {
        byte[] answer;
        try
        {
            var body = await ReadBody(http.Request);
            answer = await graph.Answer(GraphQlDesk.Read(ReadQuery(body)), new Dictionary<string, object?>());
        }
        catch (Refusal refusal)
        {
            answer = AnswerWriter.Error(refusal);
        }
        http.Response.ContentType = "application/json";
        http.Response.ContentLength = answer.Length;
        await http.Response.Body.WriteAsync(answer);
    }

    static async Task<byte[]> ReadBody(HttpRequest request)
    {
        if (request.ContentLength > MaxBody)
            throw Refusal.Malformed("The request is too big.");
        try
        {
            // A promised length is at most 2 MB here, so it fits an int.
            using var body = new MemoryStream((int)(request.ContentLength ?? 0));
            await request.Body.CopyToAsync(body);
            return body.ToArray();
        }
        catch (BadHttpRequestException)
        {
            throw Refusal.Malformed("The request is broken or too big.");
        }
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
        catch (Exception problem) when (problem is JsonException or InvalidOperationException or DecoderFallbackException)
        {
        }
        // Broken JSON, a root that is no object, and a query that is a number all end here.
        throw Refusal.Malformed("The request holds no query.");
    }
}
