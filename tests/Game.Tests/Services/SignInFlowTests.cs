/*
 * Checks signing in with an account, from the sheet and its networks to the choice between two
 * careers and the picture of the account. Most tests press the profile window's buttons and
 * compare Profile with the account held in Platform.SignIns. Restarts show what the backend keeps,
 * as opposed to what only the running game knows. Network and Download replace the outside world
 * where an answer must be late, refused or of a certain size.
 */
using AWS;
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.Device;
using Velmora.Engine.UI;
using Velmora.Services;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class SignInFlowTests : PlayerFixture
{
    sealed class Network : ISignIn
    {
        public SocialAccount? Account { get; set; }
        public bool IsAsking => false;
        /// <summary>
        /// Unless a test gives an answer, this task never ends, which plays a network that stays
        /// silent.
        /// </summary>
        public Task<SocialAccount?> Answer { get; init; } = new TaskCompletionSource<SocialAccount?>().Task;
        public string? Picture { get; set; }

        /// <summary>
        /// The wait ends with the token even if the answer never comes, and Account is set only
        /// after an answer.
        /// </summary>
        public async Task<SocialAccount?> SignIn(CancellationToken token) => Account = await Answer.WaitAsync(token);
        public void SignOut() => Account = null;
        public Task<string?> Query(string method, string query) => Task.FromResult(Picture);
    }

    /// <summary>
    /// Gives the same file for each call and notes the call, so a test can tell a refused address
    /// from a fetched one.
    /// </summary>
    sealed class Download(byte[] file) : IHttp
    {
        public List<HttpCall> Calls { get; } = [];
        public int UnderWay => 0;

        public Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress = null, CancellationToken cancellationToken = default)
        {
            Calls.Add(call);
            return Task.FromResult(new HttpAnswer(HttpOutcome.Success, 200, file, new Dictionary<string, string>(), null));
        }

        public IWebSocket CreateWebSocket(string url, string subProtocol) => throw new NotSupportedException();
    }

    [Fact]
    public void TwoCareersTakeTurnsWholeAndUnmixed()
    {
        Begin();
        ErrorLog.Expect(UnreliableHttp.Complaint);
        // The fixed seed makes the same moves in each run, so a failure can be repeated.
        new SwitchingPlayer(Player, seed: 1).Play(switches: 4);
        Assert.Empty(Player.Faults);
    }

    [Fact]
    public void NobodyIsKeptInTheTutorialOfAnother()
    {
        Begin();
        var anna = Profile.ID;
        Click("_buttonProfile", "_buttonSignInFacebook");
        Type("Anna");
        Click("_buttonAdd");
        Player.StartAgain();
        Player.GoHome();
        // Whoever has lost the first race hears the talk before it no more, but Ben has not heard it yet.
        Managers.Tutorial.InitialRace.FailedCount = 1;
        Click("_buttonProfile", "_buttonSignInFacebook", "_newName");
        Type("Ben");
        Click("_buttonAdd", "_buttonConfirm", "_buttonConfirm");
        Player.Until(() => Shows("GDPRWindow"), atMost: 60, "the first talk");
        // Ben's step is moved on the backend only; the restart below makes the game read it from
        // there.
        Player.Game.Await(Backend.SetCurrentTutorialStep((int)TutorialGlobalStepsEnum.TruckBuy));

        Player.StartAgain();
        Click("_buttonCancel");
        Player.Until(() => Player.State.StartsWith("MainGarage", StringComparison.Ordinal), atMost: 60, "Ben's garage");
        Player.StartAgain();
        Click("Anna");
        // Anna's career lies on the backend while Ben's is on the device, so the cloud side is the
        // one to claim.
        Player.Game.Click("PlayerProgressConflictWindow/_cloudProgressView/_claimButton");
        Click("_buttonConfirm");
        Player.Until(() => Profile.ID == anna && Player.Find("_buttonRace") is not null, atMost: 60, "Anna's home screen");
    }

    [Fact]
    public void EachCareerOfARunIsAskedForConsentOnce()
    {
        Begin();
        foreach (var career in (string[])["anna", "ben"])
        {
            var asked = Ask(career);
            Click("_buttonOk");
            Player.Until(() => asked.IsCompleted, atMost: 5, "the consent");
            // The second question for the same career is answered at once, without a window. Ben
            // is still asked after Anna has agreed.
            Assert.True(Ask(career).IsCompletedSuccessfully);
        }

        static Task Ask(string career)
        {
            var own = Profile.ID;
            // The ID is changed only while the question is started, then put back so that the
            // running game keeps its own career.
            Profile.ID = career;
            var asked = RaceLinks.Tutorial.ShowGDPR();
            Profile.ID = own;
            return asked;
        }
    }

    [Fact]
    public void TheSheetWaitsAsLongAsThePlayerAndNobodyIsSignedInAtTheNextStart()
    {
        Begin();
        // The sheet is cancelled once first, which must leave the button usable for the next try.
        Click("_buttonProfile", "_buttonSignInFacebook", "_buttonCancel", "_buttonSignInFacebook");
        // Longer than the fifteen seconds a silent network gets, because here it is the player who
        // takes the time.
        Player.Wait(20);
        Type("Tess");
        Player.Key("Return");
        Player.Wait(1);
        // The id is the same for " TESS" and "Tess": neither letter case nor the space in front
        // makes another account.
        Assert.Equal((new LocalAccount(" TESS").Id, "Tess"), (Profile.FacebookID, TextOf("LocalProfileWindow/_accountName")));
        Assert.Null(Player.Find("_buttonSignInFacebook"));

        Player.StartAgain();
        Player.GoHome();
        Click("_buttonProfile");
        Assert.True(Shows("LocalProfileWindow/_panelNotSignedIn"));
        // The name is known on this device, so it is picked from the sheet instead of typed.
        Click("_buttonSignInFacebook", "Tess");
        Assert.False(Shows("LocalProfileWindow/_panelNotSignedIn"));
    }

    [Fact]
    public void TheConsolesLogoutFreesTheAccountOnTheBackendToo()
    {
        Begin();
        Click("_buttonProfile", "_buttonSignInFacebook");
        Type("Tess");
        Click("_buttonAdd");

        Assert.Equal("FB logging out", Player.Game.Await(Drayline.Debugging.DebugOptions.Current.FacebookLogout()).Text);
        Assert.Equal(("", null), (Profile.FacebookID, Platform.SignIns["Facebook"].Account));
        Player.StartAgain();
        Player.GoHome();
        // The profile was loaded anew after the restart, so an empty ID shows that the backend has
        // let go of the account as well.
        Assert.Empty(Profile.FacebookID);
    }

    [Fact]
    public void TheChoiceShowsTheTierReachedAndEndsWhenItsWindowIsClearedAway()
    {
        Begin(CareerPoint.SecondTier);
        // The task is kept and not awaited, since it would end only with a choice.
        var choice = Managers.Dialogs.ShowPlayerProgressConflictWindow(
            new Drayline.UI.Dialogs.LocalPlayerProgress(showConfirm: false), new Drayline.UI.Dialogs.NewEmptyProgress(), "", "");
        Player.Wait(0.5);
        Assert.Equal(2, Player.Game.Find("PlayerProgressConflictWindow/_localProgressView/_tierColor").Get<TierPlate>()!.Tier);
        // The rank is counted from zero and shown from one.
        Assert.Equal($"Rank {Managers.Player.Rank.Value + 1}", TextOf("PlayerProgressConflictWindow/_localProgressView/_rank"));
        Managers.Windows.ClearStack();
        Player.Game.Frame(2);
        // Without the cancellation, whoever awaits the choice would wait for a window that is
        // gone.
        Assert.True(choice.IsCanceled);
    }

    [Fact]
    public void ANetworkThatNeverAnswersIsGivenUpAfterFifteenSeconds()
    {
        Begin();
        Platform.SignIns["Facebook"] = new Network();
        Click("_buttonProfile", "_buttonSignInFacebook");
        // Click has already waited half a second, so the checks fall at about 13.5 and 16.5
        // seconds, on either side of the limit.
        Player.Wait(13);
        Assert.True(Shows("ServerWaitingWindow"));
        Player.Wait(3);
        Assert.NotNull(Player.Find("_buttonSignInFacebook"));
    }

    [Theory]
    [InlineData(PlatformTypeEnum.Standalone, ProfileMergeSource.Facebook, "_buttonSignInFacebook")]
    [InlineData(PlatformTypeEnum.Android, ProfileMergeSource.Google, "_buttonSignInGoogle")]
    [InlineData(PlatformTypeEnum.iOS, ProfileMergeSource.Apple, "_buttonSignInApple")]
    public void ARefusedAccountGetsASentenceAndOnlyALinkedOneIsRecorded(PlatformTypeEnum platform, ProfileMergeSource network, string button)
    {
        Begin();
        // The platform decides which sign-in buttons are offered, so the service is exchanged
        // before the profile window opens.
        ServiceContainer.Default!.Unregister<ISystemInfoService>();
        ServiceContainer.Default.Register<ISystemInfoService>(new DebugSystemInfoService("phone", platform));
        Platform.SignIns[network.ToString()] = new Network { Answer = Task.FromResult<SocialAccount?>(new("1", "Tess", "forged")) };
        Click("_buttonProfile");
        Assert.Equal(platform == PlatformTypeEnum.Standalone ? 1 : 2, Player.Reachable().Count(control => control.Object.Name.StartsWith("_buttonSignIn")));
        // The three IDs are joined, so the comparison at the end also fails if a second network
        // was recorded.
        string Linked() => Profile.FacebookID + Profile.GoogleId + Profile.AppleId;

        // Announced before the click, because the refusal is logged as an error during it.
        ErrorLog.Expect("Very ugly", "SocialAccessCheckError");
        Click(button);
        Assert.Contains("does not take this account", TextOf("MessageBoxWindow/_message"));
        Click("_okButton");
        Assert.Equal(("", null), (Linked(), Platform.SignIns[network.ToString()].Account));

        // Without the replaced network the same button leads to the sheet, where a name can be
        // typed.
        Platform.SignIns.Clear();
        Player.Key("Escape");
        Click("_buttonProfile", button);
        Type("Tess");
        Click("_buttonAdd");
        Assert.Equal(new LocalAccount("Tess").Id, Linked());
        Player.Key("Escape");
        Click("_buttonProfile");
        Assert.Null(Player.Find(button));
    }

    [Fact]
    public void AnAccountsPictureIsTakenOnlyFromASafeAddressAndOnlyWhenItIsSmall()
    {
        Begin();
        var network = new Network { Account = new("1", "Tess", "") };
        Platform.SignIns["Facebook"] = network;
        // An https picture of 2000 pixels is fetched but not shown. Plain http and file addresses
        // are not even called. A face name shows a picture of the game without a call, unless it
        // leads out of its folder.
        foreach (var (address, side, isFetched, isShown) in new[]
        {
            ("https://example.com/a.png", 8, true, true), ("https://example.com/a.png", 2000, true, false),
            ("http://example.com/a.png", 8, false, false), ("file:///etc/passwd", 8, false, false),
            ("face:avatar_free_2", 8, false, true), ("face:../../icons/lock", 8, false, false),
        })
        {
            // The picture is side by 8 pixels with four bytes each, so only the width changes
            // between the cases.
            var download = new Download(Velmora.Engine.Rendering.PictureFiles.EncodePng(new(side, 8, 4, new byte[side * 8 * 4])));
            Platform.Http = download;
            network.Picture = $$"""{"data": {"is_silhouette": false, "url": "{{address}}"} }""";
            using var source = new FacebookPlayerPictureSource();
            Player.Wait(0.2);
            // The address stands on both sides only so that a failure names its case.
            Assert.Equal((address, isFetched, isShown), (address, download.Calls.Count > 0, source.Picture.CurrentValue is not null));
            // Passes for an address that was not called; for the others the limit on the answer's
            // size must go along with the call.
            Assert.All(download.Calls, call => Assert.Equal(FacebookPlayerPictureSource.MostBytes, call.MaxAnswerBytes));
        }
    }
}
