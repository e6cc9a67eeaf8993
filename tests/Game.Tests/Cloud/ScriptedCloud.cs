/*
 * Stands in for the network in tests of the transport. The constructor starts a headless host at a
 * fixed time, puts itself in place of the platform's HTTP and sets a route and credentials, so
 * that requests can be signed without a login. Each Send records the call and takes the next
 * answer from the queue; Wait and Failure run the host's loop until the task has ended. Calls are
 * numbered from 0 in the order in which they were sent.
 */
using System.Text;
using AWS;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;

namespace Drayline.Game.Tests.Cloud;

/// <summary>A host whose requests get the answers that a test has written down, one after the other.</summary>
sealed class ScriptedCloud : IHttp, IDisposable
{
    /// <summary>
    /// The fixed time makes the date header and the signature predictable.
    /// </summary>
    readonly HeadlessHost host = HeadlessHost.Start(date: new DateTimeOffset(2024, 3, 5, 7, 8, 9, TimeSpan.Zero));
    readonly Queue<HttpAnswer> answers = new();

    public ScriptedCloud(params IEnumerable<HttpAnswer> answers)
    {
        // The host already exists here, since field initializers run before the constructor's
        // body.
        Platform.Http = this;
        foreach (var answer in answers)
            this.answers.Enqueue(answer);
        BackendSettings.InitAppSync("""{"appsyncHost": "a.b.region-1.c.d", "cognitoIdentityPoolId": "region-1:pool"}""");
        Credential._CredentialsCaching(Keys);
    }

    /// <summary>
    /// The expiry lies years after the host's time, so the keys are still valid when a request is
    /// signed.
    /// </summary>
    public static ImmutableCredentials Keys =>
        new("id", "key", "secret", "token", new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc), true);

    public List<HttpCall> Calls { get; } = [];
    public int UnderWay => 0;

    /// <summary>
    /// From 400 upwards the answer is an HTTP error with a text, so 503 gives "HTTP 503"; an empty
    /// body with 200 still counts as a success at this level.
    /// </summary>
    public static HttpAnswer Answer(string body, int status = 200) => new(
        status < 400 ? HttpOutcome.Success : HttpOutcome.HttpError, status, Encoding.UTF8.GetBytes(body),
            new Dictionary<string, string>(),
        status < 400 ? null : $"HTTP {status}");

    /// <summary>
    /// Comes with status 200, so the client has to find the errors in the body.
    /// </summary>
    public static HttpAnswer Refusal(params (string Type, string? Message)[] errors) => Answer(new JObject
    {
        ["data"] = null,
        ["errors"] = new JArray(errors.Select(error => new JObject { ["errorType"] = error.Type, ["message"] = error.Message })),
    }.ToString());

    public static HttpAnswer NoConnection { get; } = new(HttpOutcome.ConnectionError, 0, [], new Dictionary<string, string>(),
        "cable cut");

    public async Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress, CancellationToken cancellationToken)
    {
        Calls.Add(call);
        // The answer arrives a frame later, as from a real network, so a request cannot end before
        // the loop has run.
        await Platform.Loop.NextFrame();
        // Throws if the client sends more requests than the test has answers for.
        return answers.Dequeue();
    }

    public IWebSocket CreateWebSocket(string url, string subProtocol) => throw new NotSupportedException();

    /// <summary>The text that arrives at the service.</summary>
    public string Query(int call = 0) => (string)JObject.Parse(Encoding.UTF8.GetString(Calls[call].Body!))["query"]!;

    /// <summary>
    /// Fails if the header is missing or was sent twice.
    /// </summary>
    public string Header(string name, int call = 0) => Calls[call].Headers.Single(header => header.Key == name).Value;

    public T Wait<T>(Task<T> task)
    {
        host.Until(() => task.IsCompleted, atMost: 60);
        return task.GetAwaiter().GetResult();
    }

    public Exception Failure(Task task)
    {
        host.Until(() => task.IsCompleted, atMost: 60);
        // Hands the exception over instead of throwing it. A task that succeeded has none, and the
        // test fails here.
        return Assert.Single(task.Exception!.InnerExceptions);
    }

    public void Dispose() => host.Dispose();
}
