/*
 * Checks how AdService turns the events of a rewarded video into answers for the game.
 * ScriptedVideo takes the place of the platform's video and raises its events on command. The
 * constructor puts it into Platform.RewardedVideo before it creates the service, and collects the
 * service's answers in one list in their order of arrival. The tests steer the video, let the
 * stage's clock run and compare what was heard.
 */
using Drayline.Ads;
using Drayline.Core;
using Helpers;
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Services;

namespace Drayline.Game.Tests.Economy;

public sealed class VideoTests : IDisposable
{
    sealed class ScriptedVideo : IRewardedVideo
    {
        public event Action<bool>? ReadyChanged;
        public event Action? Opened, Rewarded, Closed;

        public bool IsReady
        {
            get;
            // Raises the event even when the value stays the same; the initial true goes straight
            // to the field and raises nothing.
            set
            {
                field = value;
                ReadyChanged?.Invoke(value);
            }
        } = true;

        public bool IsPaused { get; private set; }
        public Dictionary<string, string> Options { get; } = [];

        public void Start(string appKey) => ReadyChanged?.Invoke(IsReady);
        public void SetPaused(bool isPaused) => IsPaused = isPaused;
        public void Show() => Opened?.Invoke();
        public void SetOption(string name, string value) => Options[name] = value;
        public void Report(string what) => (what == "reward" ? Rewarded : Closed)?.Invoke();
    }

    readonly Stage stage = new();
    readonly ScriptedVideo video = new();
    readonly List<string> heard = [];
    readonly AdService ads;

    public VideoTests()
    {
        // Field initialisers run before this body, so the stage exists already and this assignment
        // comes after whatever it set up.
        Platform.RewardedVideo = video;
        ads = new AdService();
        ads.AdShown += _ => heard.Add("shown");
        ads.AdHidden += _ => heard.Add("hidden");
        ads.RewardedVideoWatched += result => heard.Add(result.TillTheEnd ? "watched" : "left");
    }

    public void Dispose()
    {
        ads.Dispose();
        stage.Dispose();
    }

    [Theory]
    [InlineData("", "hidden left")]
    [InlineData("reward close", "shown watched hidden")]
    [InlineData("close reward", "shown hidden watched")]
    [InlineData("close", "shown hidden left")]
    [InlineData("close wait reward", "shown hidden left watched")]
    public void EveryRequestIsAnsweredWheneverTheRewardComes(string reports, string expected)
    {
        // An empty script means that no video is ready: nothing is shown, yet the request is still
        // answered with "hidden left".
        video.IsReady = reports.Length > 0;
        ads.ShowRewardedVideo(AdZones.RewardedVideo);
        // Each report is followed by 0.7 s of play. In "close reward" the reward comes 0.7 s after
        // the close and "left" is never said; in "close wait reward" it comes after 1.4 s, when
        // "left" has already been said and "watched" follows it.
        foreach (var report in reports.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (report != "wait")
                video.Report(report);
            stage.Game.Run(0.7);
        }
        stage.Game.Run(2);

        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void AnOpenWindowHearsOfTheVideoAfterTheOneThatWasWatched()
    {
        ServiceContainer.Default = new ServiceContainer();
        ServiceContainer.Default.Register<IAdService>(ads);
        using var isReady = AdHelper.GetAdReadyReactive();

        ads.ShowRewardedVideo(AdZones.RewardedVideo);
        // The next video is not ready yet while this one is still being reported, so the window
        // must say no until readiness is raised again.
        video.IsReady = false;
        video.Report("reward");
        video.Report("close");
        Assert.False(isReady.CurrentValue);
        video.IsReady = true;
        Assert.True(isReady.CurrentValue);
    }

    [Fact]
    public void AVideoRestsWhileTheGameIsMinimised()
    {
        stage.Game.Minimise(true);
        Assert.True(video.IsPaused);
        stage.Game.Minimise(false);
        Assert.False(video.IsPaused);
    }

    [Theory]
    [InlineData(true, "true")]
    [InlineData(false, "false")]
    public void ThePlayersWordIsPassedOnAsItIs(bool answer, string passed)
    {
        ads.GDPRConsent(answer);
        PlayerPreferencesSingleton.Instance.CCPANotShare.Value = answer;

        Assert.Equal((passed, passed), (video.Options["consent"], video.Options["do_not_sell"]));
    }
}
