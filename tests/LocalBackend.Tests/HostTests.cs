/*
 * Posts raw bodies to a running backend and checks that each failure, even of a body that is not
 * JSON, comes back as an answer with an errorType.
 */
using System.Net.Http.Json;

namespace Drayline.LocalBackend.Tests;

public class HostTests
{
    /// <summary>
    /// The first body is well formed and fails only when carried out; the second differs by "gold"
    /// for "Gold" and already counts as malformed.
    /// </summary>
    [Theory]
    [InlineData("""{"query":"mutation{profile_refuel(ID:\"a\"){Gold Fuel{Count Next}}}"}""", "DynamoDB:ConditionalCheckFailedException")]
    [InlineData("""{"query":"mutation{profile_refuel(ID:\"a\"){gold}}"}""", "MalformedHttpRequestException")]
    [InlineData("""{"query":"mutation{"}""", "MalformedHttpRequestException")]
    [InlineData("""{"text":"{config_static_gz_base64}"}""", "MalformedHttpRequestException")]
    [InlineData("mutation{profile_migration}", "MalformedHttpRequestException")]
    public async Task EveryRequestGetsAnAnswerThatAClientUnderstands(string body, string errorType)
    {
        await using var backend = await LocalBackendHost.Start(new LocalBackendOptions { DataFolder = "", ContentFolder = "" });
        using var http = new HttpClient { BaseAddress = backend.BaseAddress };

        var answer = await http.PostAsync("/graphql", new StringContent(body));

        // PostAsync does not throw on an error status, so the body is compared whatever the
        // status.
        Assert.Contains($"\"errorType\":\"{errorType}\"", await answer.Content.ReadAsStringAsync());
    }
}
