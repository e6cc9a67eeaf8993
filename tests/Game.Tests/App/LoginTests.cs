using System.Text;
using AWS;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Game.Tests.Cloud;
using Drayline.Server;
using Drayline.StandIns;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.App;

public sealed class LoginTests : IDisposable
{
    readonly OwnBackend backend = new();
    readonly Stage stage;
    int entered;

    public LoginTests()
    {
        stage = new Stage(backend.Options);
        EventSystem<GoToRaceGameEvent>.Subscribe(Enter);
        EventSystem<GoToMainMenuGameEvent>.Subscribe(Leave);
    }

    public void Dispose()
    {
        EventSystem<GoToRaceGameEvent>.Unsubscribe(Enter);
        EventSystem<GoToMainMenuGameEvent>.Unsubscribe(Leave);
        stage.Dispose();
        backend.Dispose();
    }

    void Enter(GoToRaceGameEvent _) => entered++;
    void Leave(GoToMainMenuGameEvent _) => Assert.Fail("A new player has no garage yet");

    MessageBoxWindow? Box => stage.Windows.FindWindow<MessageBoxWindow>() is { IsShowing: true } box ? box : null;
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
    public void WithoutTheBackendThePlayerIsToldAndEachOkTriesAgain()
    {
        ErrorLog.Expect("HttpRequestException");
        backend.Stop();
        StartGame();
        for (var i = 0; i < 2; i++)
        {
            stage.Game.Until(() => Box != null, atMost: 30);
            Assert.StartsWith("The server does not answer", Message);
            Box!.OnBackKey();
            stage.Game.Until(() => Box == null);
        }
        backend.Start();
        stage.Game.Until(() =>
        {
            Box?.OnBackKey();
            return entered == 1;
        }, atMost: 60);
    }

    /// <summary>Answers some calls in the backend's place.</summary>
    sealed class Trouble(IHttp backend, string where, string answer, int status) : IHttp
    {
        public bool IsOver { get; set; }
        public int UnderWay => backend.UnderWay;

        public Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress, CancellationToken cancellationToken) =>
            !IsOver && call.Method != "HEAD" && (call.Url + Encoding.UTF8.GetString(call.Body ?? [])).Contains(where)
                ? Task.FromResult(ScriptedCloud.Answer(answer, status))
                : backend.Send(call, progress, cancellationToken);

        public IWebSocket CreateWebSocket(string url, string subProtocol) => backend.CreateWebSocket(url, subProtocol);
    }

    [Theory]
    [InlineData("/v7.8-", "", 403, "This version is too old to race.")]
    [InlineData("/v7.8-", "<html>", 200, "Something went wrong.")]
    [InlineData("/v7.8-", "", 500, "The server does not answer")]
    [InlineData("/7.8.0/badwords", "<html>", 200, "Something went wrong.")]
    [InlineData("/7.8.0/config", "<html>", 502, "The server does not answer")]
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
        ErrorLog.Expect("HttpRequestException", "Fatal error: ", "Desync: ", "Can not read additional config", "brought no profile");
        var trouble = new Trouble(Platform.Http, where, answer, status);
        Platform.Http = trouble;
        StartGame();
        stage.Game.Until(() => Box != null, atMost: 30);
        Assert.StartsWith(message, Message);

        trouble.IsOver = true;
        Box!.OnBackKey();
        stage.Game.Until(() => entered == 1, atMost: 60);
        Assert.Null(Box);
    }
}

/// <summary>Accounts that meet others, with the windows in which the player decides.</summary>
public sealed class AccountTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("accounts").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Presses a card, and says yes where that is asked for.</summary>
    static void Choose(Stage stage, string card, bool isAskedTwice)
    {
        stage.Game.Until(() => stage.Game.Shows($"PlayerProgressConflictWindow/{card}/_claimButton"), atMost: 30);
        stage.Game.Run(1);
        stage.Game.Click($"PlayerProgressConflictWindow/{card}/_claimButton");
        if (isAskedTwice)
        {
            stage.Game.Until(() => stage.Game.Shows("CharacterQuestionWindow/_buttonConfirm"));
            stage.Game.Run(1);
            stage.Game.Click("CharacterQuestionWindow/_buttonConfirm");
        }
        stage.Game.Until(() => !stage.Game.Shows("PlayerProgressConflictWindow"));
    }

    [Fact]
    public void OnAFreshDeviceAnAccountWithProgressMayBeginAnew()
    {
        string id;
        using (var game = new CloudGame(folder))
        {
            game.Wait(Backend.Login());
            game.Wait(Backend.ProfileTruckBuy("truck_T1_Fairhaul_C12", forGold: true));
            id = CloudGame.Profile.ID;
        }
        Directory.Delete(Path.Combine(folder, "preferences"), recursive: true);

        using var backend = new OwnBackend(folder);
        using var stage = new Stage(backend.Options);
        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Game.Shows("PlayerProgressConflictWindow"), atMost: 30);
        Assert.Equal(id, Managers.Profiles.Current!.ID);

        Choose(stage, "_localProgressView", isAskedTwice: true);
        stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 30);
        Assert.NotEqual(id, Managers.Profiles.Current!.ID);
        Assert.True(Managers.Profiles.Current!.IsNew);
    }

    [Fact]
    public void ASocialAccountOfAnotherPlayerBringsThatProgressWhenThePlayerWantsIt()
    {
        using var backend = new OwnBackend(folder);
        using var stage = new Stage(backend.Options);
        stage.Manager.StartGame();

        (bool Switched, bool Failed) Link(string account, string? card)
        {
            stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 30);
            // The screen behind the login clears all windows when it comes.
            stage.Game.Run(2);
            var link = ProfileUtils.LinkProfile(
                Credential.FacebookConnect<AlternativeProfileWrapper>(
                    Managers.Profiles.Current!.ID, TestSignIn.TokenFor(account), AlternativeProfile.Request, default),
                ProfileMergeSource.Facebook, null);
            if (card != null)
                Choose(stage, card, isAskedTwice: card == "_cloudProgressView");
            return stage.Game.Await(link);
        }

        Assert.Equal((false, false), Link("driver", null));
        var first = Managers.Profiles.Current!.ID;

        stage.Game.Await(Credential.ProfileMerge(ProfileMergeSource.Facebook, ProfileMergeAction.MergeUsingNew, default));
        MainEventsHelper.RestartGame();
        stage.Game.Until(() => Managers.Profiles.Current!.ID is { Length: > 0 } id && id != first, atMost: 30);

        Assert.Equal((false, true), Link("driver", "_localProgressView"));
        Assert.Equal((true, false), Link("driver", "_cloudProgressView"));
        MainEventsHelper.RestartGame();
        stage.Game.Until(() => Managers.Profiles.Current!.ID == first, atMost: 30);
    }
}

/// <summary>The computer's clock is wrong by an hour, in both directions.</summary>
public sealed class WrongClockTests
{
    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void TheLoginGoesByTheServersClock(int hours)
    {
        using var backend = new OwnBackend();
        using var stage = new Stage(backend.Options, TestDate.Start.AddHours(hours));
        stage.Manager.StartGame();
        stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 30);
        Assert.Equal(0, (AWS.SigningDateTime.Get - TestDate.Start.UtcDateTime).TotalMinutes, 1.0);
    }
}
