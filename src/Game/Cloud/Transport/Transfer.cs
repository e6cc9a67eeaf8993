using Velmora.Engine.Data;

namespace AWS;

static class Transfer
{
    /// <summary>Sends a call; a failed one is logged here, once, and judged by the caller.</summary>
    public static async Task<HttpAnswer> Send(HttpCall call, string caller, CancellationToken cancellationToken, IProgress<float>? progress = null)
    {
        var answer = await Platform.Http.Send(call, progress, cancellationToken);
        cancellationToken.ThrowIfCancellationRequested();
        if (answer.Outcome != HttpOutcome.Success)
            LoggingService.GetLoggerExplicitly(typeof(Transfer), caller).LogWarning($"{call.Method} {new Uri(call.Url).Host}: {answer.Error}");
        return answer;
    }
}
