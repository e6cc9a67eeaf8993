using Velmora.Engine.Data;

namespace AWS;

static class Transfer
{
    /// <summary>Sends a call; a failed one is logged here, once, and judged by the caller.</summary>
    public static async Task<HttpAnswer> Send(HttpCall call, string caller, CancellationToken cancellationToken,
        IProgress<float>? progress = null)
    {
        var answer = await Platform.Http.Send(call, progress, cancellationToken);
        cancellationToken.ThrowIfCancellationRequested();
        if (answer.Outcome != HttpOutcome.Success)
        {
            // As an exception, since only those are logged in release builds too. The host alone: an address may hold a secret.
            LoggingService.GetLoggerExplicitly(typeof(Transfer), caller)
                .LogException(new HttpRequestException($"{call.Method} {new Uri(call.Url).Host}: {answer.Error}"));
        }
        return answer;
    }
}
