using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.Game.Tests.Garage;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class VideoBonusTests : IDisposable
{
    const string VideoButton = "EndRaceWindow/_watchAdButton";

    readonly GarageStage stage = GarageStage.AtHome();

    public void Dispose() => stage.Dispose();

    static TestVideo Video => (TestVideo)Platform.RewardedVideo;

    bool IsOffered => stage.Game.Find(VideoButton).Get<UIButton>()!.Interactable;

    [Fact]
    public void ABonusThatIsLeftIsCounted()
    {
        WinARace(withHint: false);

        stage.Click("EndRaceWindow/_garageButton");
        stage.Game.Until(() => stage.State.StartsWith("MainGarage"), atMost: 60);

        Assert.Equal(1, Managers.Player.SkipedWatchAdAfterRace.Value);
    }

    [Fact]
    public void WithoutAVideoAPressSaysSoAndATakenBonusIsNotOfferedAgain()
    {
        WinARace(withHint: false);
        Video.IsReady = false;
        stage.Game.Press(VideoButton);
        stage.Game.Release();
        stage.Game.Until(() => stage.Game.Shows("HintWindow"), atMost: 1);

        Video.IsReady = true;
        var cash = Managers.Profiles.Current!.Silver;
        stage.Click(VideoButton);
        Video.End(isRewarded: true);
        // Both are waited for: the silver is paid and the button is closed, while the panel may
        // still show the old sum.
        stage.Game.Until(() => Managers.Profiles.Current.Silver > cash && !IsOffered);
        // The coins have not flown there yet.
        Assert.Equal(TextMeshStyles.CashTopPanelStyle(cash), stage.Text("TopPanel/_cash"));
        // Readiness goes off and on again, because a video that becomes ready must not open the
        // button of a bonus already taken.
        Video.IsReady = false;
        Video.IsReady = true;

        Assert.False(IsOffered);
    }

    [Fact]
    public void TheHintAtTheVideoLeavesTheFiguresFree()
    {
        WinARace(withHint: true);

        var screen = stage.Game.Find("TutorialWindow").Transform;
        // Both rectangles are measured in the tutorial window, since overlap means nothing between
        // different coordinate spaces.
        Velmora.Engine.Maths.Rect Place(string path) => ((RectTransform)stage.Game.Find(path).Transform).RectIn(screen);
        Assert.False(stage.Game.Shows("TutorialWindow/_character"));
        foreach (var figures in new[] { "EndRaceWindow/_raceStatisticsPanel", "EndRaceWindow/_raceEarningsPanel", VideoButton })
            Assert.False(Place("TutorialWindow/_balloon").Overlaps(Place(figures)), figures);
    }

    [Fact]
    public void TheHintAtTheVideoDoesNotComeBackAfterIt()
    {
        WinARace(withHint: true);
        Assert.True(stage.Game.Shows("TutorialWindow"));

        stage.Click(VideoButton);
        stage.Settle();
        Video.End(isRewarded: true);
        stage.Click("CharacterChestCollectWindow/_buttonCollect");
        stage.Settle();

        Assert.False(stage.Game.Shows("TutorialWindow"));
    }

    void WinARace(bool withHint)
    {
        // With today noted as the last day with videos the hint stays away, so this is set before
        // the race.
        if (!withHint)
            PlayerPreferencesSingleton.Instance.LastSessionDayWithAdsAvailable.Value = Platform.Clock.Now.DayOfYear;
        MainEventsHelper.ToGame(Managers.Player.Tiers[0].SeriesLevels[0]);
        stage.Game.Until(() =>
        {
            // The driver acts anew at each check of the condition, until the end screen is there.
            GoodDriver.Drive();
            return stage.Game.Shows("EndRaceWindow");
        }, atMost: 120);
        // The panel must first be seen to come. Waiting only for its absence would succeed before
        // it had opened.
        stage.Game.Until(() => stage.Game.Shows("EndRaceWindow/_skipPanel"));
        stage.Game.Until(() => !stage.Game.Shows("EndRaceWindow/_skipPanel"));
        Assert.True(IsOffered);
    }
}
