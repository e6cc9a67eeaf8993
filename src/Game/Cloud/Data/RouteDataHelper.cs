/*
 * Gets the text of a data file, preferring the copy in PreferencesCache. LoadOrDownloadData
 * repeats Attempt until it succeeds or a failure may not be retried. An attempt makes sure that
 * the route document is present, looks up the file's address, asks for its ETag with a HEAD
 * request, and downloads the body only when the tag differs from the cached one. Writing to the
 * cache entry also stores the text on the device.
 */
using Drayline.Core.States;
using Velmora.Engine.Data;

namespace AWS;

/// <summary>Downloads a data file only when the server's differs from the copy on this device.</summary>
public static class RouteDataHelper
{
    // Without a limit one lost connection would hold the login for good.
    static readonly TimeSpan _headTime = TimeSpan.FromSeconds(30);
    /// <summary>
    /// Longer than the limit for HEAD, since this one covers the transfer of a whole body.
    /// </summary>
    static readonly TimeSpan _fileTime = TimeSpan.FromMinutes(3);

    public static async Task<IReadOnlyDictionary<string, string>> HeadRequest(
        string url, IProgress<float>? progress, CancellationToken cancellationToken)
    {
        var answer = await Transfer.Send(new HttpCall("HEAD", url) { TimeOut = _headTime }, nameof(HeadRequest),
            cancellationToken, progress);
        // Any outcome but success becomes a network exception, which LoadOrDownloadData retries.
        return answer.Outcome == HttpOutcome.Success ? answer.Headers : throw BackendNetworkErrorException.Logged(answer);
    }

    public static async Task<string> GetHeaderFromUrl(string header, string url, IProgress<float>? progress,
        CancellationToken cancellationToken)
    {
        if (string.IsNullOrEmpty(url))
            throw new BackendUrlCannotBeDefaultException("head request with default url");
        var headers = await HeadRequest(url, progress, cancellationToken);
        // A missing header is a fatal exception, outside the retry filter, so it ends the load at
        // once.
        return headers.TryGetValue(header, out var value)
            ? value
            : throw new BackendCustomHeaderNotFountException($"response for head request with url: {url}, has no header: {header}");
    }

    /// <summary>Only what arrived whole: an error page must not be kept as a data file.</summary>
    public static async Task<string> GetRequest(string url, IProgress<float>? progress, CancellationToken cancellationToken)
    {
        var answer = await Transfer.Send(new HttpCall("GET", url) { TimeOut = _fileTime }, nameof(GetRequest),
            cancellationToken, progress);
        return answer.Outcome == HttpOutcome.Success ? answer.Text : throw BackendNetworkErrorException.Logged(answer);
    }

    public static Task<string> GetTextDataFromUrl(string url, IProgress<float>? progress, CancellationToken cancellationToken) =>
        string.IsNullOrEmpty(url)
            ? throw new BackendUrlCannotBeDefaultException("get request with default url")
            : GetRequest(url, progress, cancellationToken);

    /// <returns>Whether the text was fetched now, and the text.</returns>
    public static async Task<(bool IsDownloaded, string Text)> LoadOrDownloadData(string fileName,
        AbstractBackendDelegates? callbacks, IProgress<float>? progress, CancellationToken cancellationToken)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                // The await must stay inside the try: returning the task itself would let its
                // failures pass the catch below.
                return await Attempt(fileName, progress, cancellationToken);
            }
            catch (Exception e) when (e is BackendConfigNotFoundException or BackendNetworkErrorException)
            {
                // From the second failure on, the callbacks are told not to log, so a long outage
                // does not fill the log.
                if (attempt > 1)
                    ((IBackendException)e).IsLogged = true;
                // Returning normally means try again, throwing ends the loop. The base handler
                // returns for a network error but rethrows a missing config. Without callbacks
                // both are retried until success or cancellation.
                if (callbacks != null)
                    await callbacks.HandleException(e, cancellationToken);
                await Platform.Loop.Delay(1, Platform.Clock.RealTime, cancellationToken);
            }
        }
    }

    static async Task<(bool, string)> Attempt(string fileName, IProgress<float>? progress, CancellationToken cancellationToken)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var routeStep)
            .AddProgressStep(1, out var headerStep)
            .AddProgressStep(10, out var downloadStep)
            .ReportProgress();

        // A document that is already loaded is not fetched again; its progress step is then
        // reported as done.
        if (!BackendSettings.IsReady && BackendSettings.ServerConfigUrl.Length > 0)
            await Credential.RouteConfigDownload(routeStep, cancellationToken);
        else
            routeStep.Report(1);
        // Guards the null-forgiving access below. Being a plain Exception, it is not retried.
        if (!BackendSettings.IsReady)
            throw new Exception("Application settings not initialized");

        var url = BackendSettings.RouteConfigData![fileName];
        Logging.Logger.Log($"LoadOrDownloadData for {fileName}, url: {url}");
        // An ETag arrives in quotes, while the cache computes bare hexadecimal: "\"ab12\"" must
        // become "ab12" to compare.
        var tag = (await GetHeaderFromUrl("ETag", url, headerStep, cancellationToken)).Replace("\"", "");
        var entry = PreferencesCache.Instance[fileName];
        // The cache writes its MD5 in capitals, hence the comparison without case. An empty tag or
        // a missing text always leads to a download.
        if (tag.Length > 0 && entry.Value.Text is { } cached && tag.Equals(entry.Value.Tag, StringComparison.OrdinalIgnoreCase))
        {
            downloadStep.Report(1);
            return (false, cached);
        }
        var text = await GetTextDataFromUrl(url, downloadStep, cancellationToken);
        // The cache's subscription saves the text alone; after a restart the tag is computed anew
        // from it.
        entry.Value = (text, tag);
        return (true, text);
    }
}
