/*
 * Tests how the client keeps downloaded data files and how it reads the route document that names
 * the backend. The download test starts several games one after the other on one folder, so a copy
 * stored by one is there for the next. The route test needs no backend and uses a ScriptedCloud
 * for its settings.
 */
using AWS;
using Drayline.Server;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Utils;

namespace Drayline.Game.Tests.Cloud;

public sealed class DataFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("files").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    sealed class Counted(IHttp http) : IHttp
    {
        public int Downloads { get; private set; }
        public int UnderWay => http.UnderWay;

        public Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress, CancellationToken cancellationToken)
        {
            // Counts downloads of this one file, so other requests of the game do not disturb the
            // numbers.
            if (call.Method == "GET" && call.Url.EndsWith("/badwords"))
                Downloads++;
            return http.Send(call, progress, cancellationToken);
        }

        public IWebSocket CreateWebSocket(string url, string subProtocol) => throw new NotSupportedException();
    }

    (string? Words, int Downloads) Start(Action? before = null)
    {
        using var game = new CloudGame(folder);
        var http = new Counted(Platform.Http);
        Platform.Http = http;
        // Runs after the game has started but before the file is asked for, which is the moment to
        // damage the stored copy.
        before?.Invoke();
        return (game.Wait(Backend.BadWordsConfig(null, default)), http.Downloads);
    }

    [Fact]
    public void AFileIsDownloadedOnceAndAgainWhenItsCopyIsDamaged()
    {
        var (words, downloads) = Start();
        Assert.False(string.IsNullOrEmpty(words));
        Assert.Equal(1, downloads);

        // The copy from the first start is used, so nothing is downloaded. A damaged copy costs
        // one download, and the start after that is back to 0, which shows that the copy was
        // replaced.
        Assert.Equal((words, 0), Start());
        Assert.Equal((words, 1), Start(() => Platform.Store.Write("AppSync.PlayerPreferences.badwords", "damaged")));
        Assert.Equal((words, 0), Start());
    }

    [Fact]
    public void TheRouteDocumentIsTakenWholeOrNotAtAll()
    {
        using var cloud = new ScriptedCloud();
        BackendSettings.InitConfigUrl("https://example.com/v7.8-prod.json");
        Assert.Equal("v7", BackendSettings.AppSyncIdForAnalytics);
        // The first document has a host of four labels instead of five. The second has a good host
        // but a pool without a region, so its host must not be taken over either: the one set by
        // ScriptedCloud stays.
        Assert.Throws<Exception>(() => BackendSettings.InitAppSync("""{"appsyncHost": "four.labels.only.here", "cognitoIdentityPoolId": "r:p"}"""));
        Assert.Throws<Exception>(() => BackendSettings.InitAppSync("""{"appsyncHost": "a.b.c.d.e", "cognitoIdentityPoolId": "no region"}"""));
        Assert.Equal("a.b.region-1.c.d", BackendSettings.AppsyncHost);

        BackendSettings.InitAppSync(
            """{"appsyncHost": "a.b.c.d.e", "cognitoIdentityPoolId": "r:p", "appsyncUri": "/v2", "dataFiles": {"x": "/7.minor.0/.minor./x"}}""");
        // The region is the third label of the host, here c, and the pool's region is what stands
        // before the colon, here r.
        Assert.Equal(("c", "r", "/v2"), (BackendSettings.AppsyncRegion, BackendSettings.CognitoIdentityPoolRegion, BackendSettings.AppsyncUri));
        // The word minor is replaced by the game's minor version wherever it stands between dots,
        // here twice.
        Assert.Equal($"/7.{GameVersion.Minor}.0/.{GameVersion.Minor}./x", BackendSettings.RouteConfigData!["x"]);
        Assert.Throws<BackendRouteConfigDataNotFountException>(() => BackendSettings.RouteConfigData["y"]);
    }
}
