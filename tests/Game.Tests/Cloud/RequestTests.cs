/*
 * Tests the transport that carries GraphQL requests: the text and signature that go out, how
 * answers and errors are read, and when a request is repeated. Ask sends one small operation
 * through a ScriptedCloud, which returns the prepared answers in order and records the calls. A
 * Reader stands for the player and collects the messages, so a test can tell a silent retry from
 * one that was announced.
 */
using AWS;
using Drayline.Server;
using Newtonsoft.Json;
using static Drayline.Game.Tests.Cloud.ScriptedCloud;
using Transport = AWS.GraphQL;

namespace Drayline.Game.Tests.Cloud;

public class RequestTests
{
    /// <summary>
    /// Request fills this object: what the answer holds under the operation's name, here op, ends
    /// up in data.
    /// </summary>
    sealed class Envelope
    {
        public Answered? data { get; set; }
    }

    sealed class Answered
    {
        public string? Name { get; set; }
        public int Gold { get; set; }
    }

    /// <summary>A player who reads each message at once.</summary>
    sealed class Reader : AbstractBackendDelegates
    {
        public List<string> Messages { get; } = [];

        public override Task Message(string message, CancellationToken cancellationToken, bool isLogEnabled) => Tell(message);
        public override Task Desync(string message, CancellationToken cancellationToken, bool isLogEnabled) => Tell(message);
        public override Task Fatal(string message, string? extendInfo, CancellationToken cancellationToken,
            bool isLogEnabled) => Tell(message);
        public override Task Update(string message, CancellationToken cancellationToken, bool isLogEnabled) => Tell(message);

        /// <summary>
        /// Completes at once, so the request goes on without waiting. All kinds of message land in
        /// one list; tests can count them but not tell the kinds apart.
        /// </summary>
        Task Tell(string message)
        {
            Messages.Add(message);
            return Task.CompletedTask;
        }
    }

    /// <summary>
    /// The query mixes line breaks, double blanks and backticks on purpose, to show what
    /// normalizing does to it.
    /// </summary>
    static Task<Envelope?> Ask(AbstractBackendDelegates? reader = null) =>
        Transport.Request("op", "{\r\n  op(Name: `x`)  { Name }\n}", reader ?? new Reader(), new Envelope(), default);

    [Fact]
    public void TheOperationsOwnMemberIsTheResult()
    {
        // The name op also appears as a value and as an inner member, and neither may be confused
        // with the operation's result.
        using var cloud = new ScriptedCloud(Answer("""{"data": {"op": {"Name": "op", "Gold": 5, "op": 1}}}"""));
        var result = cloud.Wait(Ask())!.data!;
        Assert.Equal(("op", 5), (result.Name, result.Gold));
        // Runs of white space have become one blank and the backticks double quotes.
        Assert.Equal("{ op(Name: \"x\") { Name } }", cloud.Query());
        Assert.Equal("20240305T070809Z", cloud.Header("X-Amz-Date"));
        // The local backend's own check computes the signature again from the recorded headers and
        // body; null means that it has no objection.
        Assert.Null(SignatureCheck.Refusal(new SignedEndpoint("a.b.region-1.c.d", "/graphql", "region-1"), "key", "secret",
            cloud.Header("Authorization"), cloud.Header("X-Amz-Date"), cloud.Calls[0].Body,
            new DateTime(2024, 3, 5, 7, 8, 9, DateTimeKind.Utc)));
    }

    [Theory]
    [InlineData("plain")]
    [InlineData("two  blanks \t tab\r\nline")]
    [InlineData("`quotes` \" ' \\ \"#id\"")]
    [InlineData("Ёжик \U0001F69B\u00a0\u2028")]
    [InlineData("")]
    public void NoTextIsChangedOnItsWay(string text)
    {
        // White space and backticks are rewritten in a query, but must stay as they are inside a
        // quoted text. The replacement of #id must find nothing, because Quote writes # as an
        // escape. Reading the literal as JSON has to give back the very same text.
        var literal = Transport.NormalizeQuery(GraphQLText.Quote(text).Replace("#id", "changed"));
        Assert.Equal(text, JsonConvert.DeserializeObject<string>(literal));
    }

    /// <summary>
    /// Some types are split further by their message, and there upper and lower case count: "Avatar
    /// frame" and "avatar frame" lead to different exceptions. A tournament error without a message
    /// falls back to the fatal exception, as an unknown type does. A signature error whose message
    /// holds no time cannot be used to set the clock.
    /// </summary>
    [Theory]
    [InlineData("Unauthorized", "", typeof(BackendUnauthorizedException))]
    [InlineData("NotEnoughFuel", "", typeof(BackendConditionalCheckFailedException))]
    [InlineData("DynamoDB:ConditionalCheckFailedException", "", typeof(BackendConditionalCheckFailedException))]
    [InlineData("Unsupported profile version", "", typeof(BackendUnsupportedProfileVersionException))]
    [InlineData("Profile migration required", "", typeof(BackendProfileMigrationRequiredException))]
    [InlineData("AvatarItemNotAvailableException", "Avatar frame not available", typeof(AvatarFrameNotAvailableException))]
    [InlineData("AvatarItemNotAvailableException", "avatar frame not available", typeof(AvatarItemNotAvailableException))]
    [InlineData("DailyTournamentIsOverException", "Race could not be finished. Tournament is over", typeof(DailyTournamentCouldNotBeFinishedException))]
    [InlineData("DailyTournamentIsOverException", null, typeof(BackendFatalException))]
    [InlineData("InvalidSignatureException", "The signature is wrong", typeof(BackendInvalidSignatureExceptionTime))]
    [InlineData("Something new", "", typeof(BackendFatalException))]
    public void TheErrorTypeDecides(string type, string? message, Type exception)
    {
        using var cloud = new ScriptedCloud(Refusal((type, message)));
        // IsType accepts the exact class only, so a more general exception would fail the case.
        Assert.IsType(exception, cloud.Failure(Ask()));
    }

    [Fact]
    public void UnknownErrorsAreToldTogetherAndAKnownOneWins()
    {
        // Two answers for two requests. In the first both errors are unknown, one even without a
        // type, and their messages are joined line by line. In the second the known type supplies
        // the leading line, although it comes after an unknown one.
        using var cloud = new ScriptedCloud(
            Refusal(("x", "first"), (null!, "second")), Refusal(("x", "first"), ("MalformedHttpRequestException", "second")));
        Assert.Equal("GraphQL error: first\nsecond\n", cloud.Failure(Ask()).Message);
        Assert.Equal("Malformed Http Request\nGraphQL error: first\nsecond", cloud.Failure(Ask()).Message);
    }

    [Fact]
    public void AfterEachNetworkFailureThePlayerIsToldAndTheSameRequestGoesOut()
    {
        // Three kinds of failure precede the success: no connection, an empty body with status
        // 200, and a page that is not JSON with status 503.
        using var cloud = new ScriptedCloud(NoConnection, Answer(""), Answer("<html>", 503), Answer("""{"data": {"op": {"Gold": 1}}}"""));
        var reader = new Reader();
        Assert.Equal(1, cloud.Wait(Ask(reader))!.data!.Gold);
        Assert.Equal(3, reader.Messages.Count);
        // All four calls must carry the same ID, which marks them as one request that was
        // repeated.
        Assert.Single(cloud.Calls.Select((_, call) => cloud.Header("X-Request-Id", call)).Distinct());
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("""{"data": null}""")]
    [InlineData("""{"data": {"other": {"Gold": 1}}}""")]
    [InlineData("""{"data": {"op": null}}""")]
    public void AnAnswerWithoutTheResultIsNoSuccess(string nothing)
    {
        using var cloud = new ScriptedCloud(Answer(nothing), Answer("""{"data": {"op": {"Gold": 1}}}"""));
        var reader = new Reader();
        // With needsRecord an empty result counts as a failure: the player is told once and the
        // request goes out again, to meet the second answer.
        Assert.Equal(1, cloud.Wait(Transport.Request("op", "{ op { Gold } }", reader, new Envelope(), default, needsRecord: true))!.data!.Gold);
        Assert.Single(reader.Messages);
    }

    /// <summary>
    /// The second secret holds escaped quotes and ends in a backslash, so the mask must find the
    /// true end of the text: too early would leak the rest, too late would swallow Next.
    /// </summary>
    [Theory]
    [InlineData("AccessToken", "secret")]
    [InlineData("AccessToken", "se\"cret\\ secret\\")]
    [InlineData("Device", "secret")]
    [InlineData("DeviceId", "secret")]
    public void WhatOpensAnAccountStaysOutOfTheLog(string name, string secret)
    {
        using var cloud = new ScriptedCloud(Answer("""{"data": {}}"""));
        var log = new List<string>();
        void Keep(Velmora.Engine.LogLevel _, string line) => log.Add(line);
        Velmora.Engine.Log.Written += Keep;
        cloud.Wait(Transport.GraphQlWebRequestWithCredentials(
            $"{{ op({name}: {GraphQLText.Quote(secret)}, Next: \"seen\") }}", Keys, new LoggerDefault(), default));
        // The event is static, so the handler would otherwise go on collecting lines from later
        // tests.
        Velmora.Engine.Log.Written -= Keep;

        // The quotes are escaped because the log shows the query inside its JSON body.
        Assert.Contains($$"""{{name}}: \"***\", Next: \"seen\")""", log[0]);
    }

    [Fact]
    public void RequestsInTheBackgroundGiveUpAfterTheSecondFailure()
    {
        // The first failure leads to a second try, the second ends the request. A third try would
        // find no answer left in the queue.
        using var cloud = new ScriptedCloud(NoConnection, NoConnection);
        Assert.IsType<BackendNetworkErrorException>(cloud.Failure(Ask(SilenceDelegates.Default)));
    }

    [Fact]
    public void AClockThatIsAnHourWrongIsSetByTheService()
    {
        // The host's clock stands at 07:08:09. The service's own time is the one in brackets,
        // 08:08:09, and not the limit of 08:03:09 before it.
        const string refusal = "Signature expired: 20240305T070809Z is now earlier than 20240305T080309Z (20240305T080809Z - 5 min.)";
        using var cloud = new ScriptedCloud(Refusal(("InvalidSignatureException", refusal)), Answer("""{"data": {"op": {"Gold": 1}}}"""));
        var reader = new Reader();
        cloud.Wait(Ask(reader));
        // The correction is made silently; the player has nothing to do about it.
        Assert.Empty(reader.Messages);
        // One second passes before the second try.
        Assert.StartsWith("20240305T08081", cloud.Header("X-Amz-Date", 1));
    }

    [Fact]
    public void AClockThatTheServiceNeverAcceptsEndsTheRequest()
    {
        var refusal = Refusal(("InvalidSignatureException", "Signature expired: 1 is now earlier than 2 (20240305T080809Z - 5 min.)"));
        // Each refusal names a usable time, so the clock is set and the request repeated, until
        // the third refusal ends it.
        using var cloud = new ScriptedCloud(refusal, refusal, refusal);
        Assert.IsType<BackendRetryHttpRequestException>(cloud.Failure(Ask()));
    }
}
