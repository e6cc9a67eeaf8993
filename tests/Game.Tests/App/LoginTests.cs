/*
 * Follows a new player from the start of the game through the login into the first race, with a
 * real backend that is healthy, stopped, damaged or answered for. `StartGame` goes as far as the
 * logo, and from there a test waits either for a message box or for `entered` to become 1. Where
 * calls have to go wrong, `Trouble` is put around `Platform.Http` before the start. Closing the
 * box with the back key is the player's OK, and most tests then expect the login to go on.
 */
using System.Text;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Game.Tests.Cloud;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Game.Tests.App;

public sealed class LoginTests : IDisposable
{
    readonly OwnBackend backend = new();
    readonly Stage stage;
    /// <summary>
    /// Counts the arrivals in the first race. Tests compare with exactly 1, so entering twice does
    /// not pass for success.
    /// </summary>
    int entered;

    public LoginTests()
    {
        // The stage needs the options of the running backend, so the backend is made first and
        // disposed last.
        stage = new Stage(backend.Options);
        EventSystem<GoToRaceGameEvent>.Subscribe(Enter);
        EventSystem<GoToMainMenuGameEvent>.Subscribe(Leave);
    }

    public void Dispose()
    {
        // The event system is static and outlives the test; a handler left behind would also hear
        // the games of later tests.
        EventSystem<GoToRaceGameEvent>.Unsubscribe(Enter);
        EventSystem<GoToMainMenuGameEvent>.Unsubscribe(Leave);
        stage.Dispose();
        backend.Dispose();
    }

    void Enter(GoToRaceGameEvent _) => entered++;
    void Leave(GoToMainMenuGameEvent _) => Assert.Fail("A new player has no garage yet");

    /// <summary>
    /// Looks anew at each call and gives null for a box that exists but is hidden. That is why
    /// waiting for null means waiting until it has closed.
    /// </summary>
    MessageBoxWindow? Box => stage.Windows.FindWindow<MessageBoxWindow>() is { IsShowing: true } box ? box : null;
    /// <summary>
    /// May be read only while a box is showing.
    /// </summary>
    string Message => Box!.Object.GetBelow<Text>()!.Text;

    void StartGame()
    {
        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Manager.MainStateMachine.Path == "MainLogo/Logo");
    }

    [Fact]
    public void ANewPlayerGetsAProfileAndIsLedIntoTheFirstRace()
    {
        StartGame();
        stage.Game.Until(() => entered == 1, atMost: 30);
        Assert.Null(Box);
        Assert.True(Managers.Profiles.Current!.IsNew);
        Assert.True(Managers.Player.IsProfileApplied.CurrentValue);
        Assert.False(PlayerPreferencesSingleton.Instance.NeverLoggedIn.Value);
    }

    [Fact]
    public void ARestoredGameIsToldBeforeItGoesOn()
    {
        var file = Path.Combine(backend.Options.DataFolder, "backend", "backend.db");
        // The file can be replaced only while the backend is stopped; the next start then meets
        // the damage and restores the copy.
        backend.Stop();
        File.WriteAllText(file, "no database");
        backend.Start();
        SaveRecoveryNotice.Source = backend;

        StartGame();
        stage.Game.Until(() => Box != null, atMost: 30);
        Assert.Contains("restored it from its copy", Message);
        // The damaged file is kept under a new name beside the old one, and the message has to
        // name it so that the player can find it.
        Assert.Contains(Path.GetFileName(Directory.GetFiles(Path.GetDirectoryName(file)!, "*.broken-*").Single()), Message);
        // The login waits behind the message until it is closed.
        Assert.Equal(0, entered);

        Box!.OnBackKey();
        stage.Game.Until(() => entered == 1, atMost: 30);
        // Once read, the news counts as told and would not appear again.
        Assert.True(backend.FindUntold() is { Result: null });
    }

    [Fact]
    public void WithoutTheBackendThePlayerIsToldAndEachOkTriesAgain()
    {
        ErrorLog.Expect("HttpRequestException");
        backend.Stop();
        StartGame();
        // Two rounds show that an OK really starts a new try, which fails with a new box.
        for (var i = 0; i < 2; i++)
        {
            stage.Game.Until(() => Box != null, atMost: 30);
            Assert.StartsWith("The server does not answer", Message);
            Box!.OnBackKey();
            // Without this wait the next round could take the closing box for the new one.
            stage.Game.Until(() => Box == null);
        }
        backend.Start();
        // A try begun before the backend was back may still fail, so boxes are closed as they come
        // until the race is reached.
        stage.Game.Until(() =>
        {
            Box?.OnBackKey();
            return entered == 1;
        }, atMost: 60);
    }

    /// <summary>Answers some calls in the backend's place.</summary>
    sealed class Trouble(IHttp backend, string where, string answer, int status) : IHttp
    {
        /// <summary>
        /// Once true, all calls go through to the backend, as if the fault had passed.
        /// </summary>
        public bool IsOver { get; set; }
        public int UnderWay => backend.UnderWay;

        /// <summary>
        /// Looks for `where` in the address and the body together, so it can name a path such as
        /// "/graphql" or an operation such as "profile_login". HEAD requests pass untouched.
        /// </summary>
        public Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress, CancellationToken cancellationToken) =>
            !IsOver && call.Method != "HEAD" && (call.Url + Encoding.UTF8.GetString(call.Body ?? [])).Contains(where)
                ? Task.FromResult(ScriptedCloud.Answer(answer, status))
                : backend.Send(call, progress, cancellationToken);

        public IWebSocket CreateWebSocket(string url, string subProtocol) => backend.CreateWebSocket(url, subProtocol);
    }

    [Fact]
    public void AFaultyTableOfTextsKeepsNobodyOutForGood()
    {
        ErrorLog.Expect("texts cannot be read", "expected a term");
        // The row "One" has no second column although the header promises one, so the table cannot
        // be read.
        Platform.Http = new Trouble(Platform.Http, $"/{GameVersion.Full}/localization", Compression.CompressBase64("Term,English\nOne", Encoding.UTF8), 200);
        StartGame();
        stage.Game.Until(() => Box != null, atMost: 30);

        Box!.OnBackKey();

        // The faulty answer is never switched off here. The game has to get in without that table
        // instead of asking for it forever.
        stage.Game.Until(() => entered == 1, atMost: 60);
        Assert.Null(Box);
    }

    [Fact]
    public void ALanguageThatOnlyTheBackendHasIsThereAtTheNextStart()
    {
        Platform.Http = new Trouble(Platform.Http, $"/{GameVersion.Full}/localization",
            Compression.CompressBase64("Term,English,Italian\nLabels/Rank,Rank,Grado", Encoding.UTF8), 200);
        // The choice is stored before the start, when the table with the Italian column has not
        // arrived yet.
        Platform.Store.Write("Language", "Italian");
        StartGame();

        stage.Game.Until(() => entered == 1, atMost: 30);

        Assert.Equal("Italian", Platform.Texts.CurrentLanguage);
    }

    [Fact]
    public void WhenTheGamesOwnConfigurationIsDamagedTooItsFileIsNamed()
    {
        ErrorLog.Expect("Can not read", "config.json");
        // The folder is a static setting, so its old value is kept here and put back in `finally`,
        // even when an assertion fails.
        var (folder, own) = (Directory.CreateTempSubdirectory("config"), LocalDatabase.Folder);
        try
        {
            LocalDatabase.Folder = folder.FullName;
            File.WriteAllText(Path.Combine(folder.FullName, "config.json"), "torn");
            // With the backend's configuration torn as well, neither source is left to fall back
            // on.
            Platform.Http = new Trouble(Platform.Http, $"/{GameVersion.Full}/config", Compression.CompressBase64("torn", Encoding.UTF8), 200);
            StartGame();
            stage.Game.Until(() => Box != null, atMost: 30);
            Assert.StartsWith("The game data can’t be read.", Message);

            Box!.OnBackKey();
            // Another try could not help here, so closing the message ends the game, and the
            // failure names the full path of the file.
            stage.Game.Until(() => stage.Game.HasQuit, atMost: 60);

            Assert.Contains(Path.Combine(folder.FullName, "config.json"), stage.Game.Failure!.Message);
        }
        finally
        {
            LocalDatabase.Folder = own;
            folder.Delete(recursive: true);
        }
    }

    /// <summary>
    /// The message depends on the call as well as on the answer. A page of "&lt;html&gt;" with
    /// status 200 is "Something went wrong." from the word list, but "The server does not answer."
    /// from "/graphql". Among the statuses, 403 on the version means too old, 507 a full disk, and
    /// 500, 502 and 503 a server that does not answer.
    /// </summary>
    [Theory]
    [InlineData($"/v{GameVersion.Number}-", "", 403, "This version is too old to race.")]
    [InlineData($"/v{GameVersion.Number}-", "<html>", 200, "Something went wrong.")]
    [InlineData($"/v{GameVersion.Number}-", "", 500, "The server does not answer")]
    [InlineData($"/{GameVersion.Full}/badwords", "<html>", 200, "Something went wrong.")]
    [InlineData($"/{GameVersion.Full}/config", "<html>", 502, "The server does not answer")]
    [InlineData("/graphql", "<html>", 200, "The server does not answer.")]
    [InlineData("/graphql", "{}", 200, "Something went wrong.")]
    [InlineData("/graphql", "", 507, "The disk is full.")]
    [InlineData("/graphql", """{"errors": [{"errorType": "InternalFailure", "message": "at line 3"}]}""", 200, "Something went wrong.")]
    [InlineData("/graphql", """{"errors": [{"errorType": "NotEnoughFuel"}]}""", 200, "We lost step with the server (wrong data).")]
    [InlineData("profile_login", """{"data": {"profile_login": null}}""", 200, "The server does not answer.")]
    [InlineData("profile_login", """{"data": {"profile_login": {"Gold": "much"}}}""", 200, "Something went wrong.")]
    [InlineData("profile_login", """{"data": {"profile_login": {}}}""", 200, "Something went wrong.")]
    [InlineData("profile_login", """{"errors": [{"errorType": "Profile migration required"}]}""", 200, "Something went wrong.")]
    [InlineData("{ profile_", """{"errors": [{"errorType": "Profile migration required"}]}""", 200, "Something went wrong.")]
    [InlineData("config_static", """{"data": {"Static": "H4sIAAAAAAAAA4uOBQApu0wNAgAAAA==", "Dynamic": "{}"}}""", 200, "The game data can’t be read.")]
    [InlineData("identity.", "<html>", 503, "The server does not answer")]
    [InlineData("/graphql", """{"errors": [{"errorType": "Unsupported profile version", "message": ""}]}""", 200, "This version is too old to race.")]
    public void NonsenseFromTheBackendIsToldAndTheNextTryWorks(string where, string answer, int status, string message)
    {
        // One list serves all rows, although they fail in different ways.
        ErrorLog.Expect("HttpRequestException", "Fatal error: ", "Desync: ", "Can not read additional config", "brought no profile");
        // Kept in a variable so that the fault can be ended later; calls that do not match still
        // reach the real backend.
        var trouble = new Trouble(Platform.Http, where, answer, status);
        Platform.Http = trouble;
        StartGame();
        stage.Game.Until(() => Box != null, atMost: 30);
        Assert.StartsWith(message, Message);

        // The fault must end before the box is closed, because closing it starts the next try.
        trouble.IsOver = true;
        Box!.OnBackKey();
        stage.Game.Until(() => entered == 1, atMost: 60);
        Assert.Null(Box);
    }
}
