using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.UI;
using static Drayline.MVVM.Models.DailyRewardStatus;

namespace Drayline.Game.Tests.Economy.Daily;

public sealed class DailyRewardTests : IDisposable
{
    readonly DailyStage stage = new();

    SoftwarePlayer Player => stage.Player;

    static DailyRewardModel Model => Managers.Player.DailyRewardModel;

    static IEnumerable<DailyRewardStatus> Week => Model.Days.Select(static day => day.Status.CurrentValue);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void EachNewDayBringsOnePresentAndOnlyTheFirstWeekATruck()
    {
        // Days left out, a second start on one day, and a clock that is put back and passes two days again.
        int[] steps = [1, 1, 4, 0, 1, 1, -2, 1, 1, 1, 1, 1, 9, 1, 1, 1, 1, 1];
        var (day, latest) = (0, 0);
        List<RewardType> presents = [];
        foreach (var step in steps)
        {
            day += step;
            Player.StartAgain(TimeSpan.FromDays(step));
            Player.Until(() => Player.State.StartsWith("MainGarage", StringComparison.Ordinal), atMost: 60, "the garage");
            Player.Wait(2);
            Assert.Equal(day > latest, stage.Shows("DailyRewardWindow"));
            if (day <= latest)
                continue;
            latest = day;
            presents.Add(Model.Days[Model.DayIndex.CurrentValue].Reward[0].Type);
            stage.DoubleClick("_buttonClaimReward");
            stage.TakeCards();
            Player.GoHome();
            stage.AssertAgreesWithTheServer();
        }

        RewardType[] week = [RewardType.Gold, RewardType.ItemUncommon, RewardType.Cash, RewardType.Gold, RewardType.ItemRare];
        Assert.Equal([.. week, RewardType.Truck, RewardType.Cash, .. week, RewardType.ItemEpic, RewardType.Cash], presents);
        Assert.Equal(2, DailyStage.Profile.Trucks.Count);
    }

    [Fact]
    public void AtTheWeeksLastMidnightTheOpenCalendarBeginsAnew()
    {
        for (var day = 1; day < 7; day++)
        {
            Player.Game.Frame(dt: TimeSpan.FromDays(1).TotalSeconds);
            Player.Until(() => Model.Available.CurrentValue, atMost: 15, "the next day");
            Player.Game.Await(Backend.TakeDailyReward());
        }
        stage.ComeBackBeforeMidnight(40);
        Player.Click("_buttonDailyReward");
        Player.Wait(1);
        Assert.All(Week, static status => Assert.Equal(Collected, status));
        Assert.Contains("truck", stage.Text("DailyRewardWindow/_heading"));

        Player.Until(() => Player.Find("_buttonClaimReward") is not null, atMost: 60, "the new week");
        Assert.Equal([Available, Next, Next, Next, Next, Next, Next], Week);
        Assert.Contains("epic part", stage.Text("DailyRewardWindow/_heading"));

        Player.Key("Return");
        stage.TakeCards();
        Assert.Equal([Collected, Unavailable, Next, Next, Next, Next, Next], Week);
        stage.AssertAgreesWithTheServer();
    }

    [Fact]
    public void SixClicksLeadFromTheStartOfAMorningIntoTheDailyRace()
    {
        Player.StartAgain(TimeSpan.FromDays(1));

        Player.Click("_buttonClaimReward");
        foreach (var button in (string[])["_buttonCollect", "_buttonOk", "_buttonRace"])
            ClickSoon(button);
        Player.Until(() => Managers.Tutorial.IsTutorialWindowShowing, atMost: 2, "the hint at the daily race");
        Player.Wait(1);
        Player.Press(DailyStage.Window<RaceSelectionWindow>().Map.TiersScrollView.ButtonDailyRace.Object.GetBelow<UIButton>()!);
        ClickSoon("buttonStartRace");

        Player.Until(() => Player.State == "MainRace/PreviewRace", atMost: 5, "the race");

        void ClickSoon(string button)
        {
            Player.Until(() => Player.Find(button) is not null, atMost: 3, button);
            Player.Click(button);
        }
    }

    [Fact]
    public void WithoutAnAnswerNothingIsShownAndThePresentWaits()
    {
        Player.StartAgain(TimeSpan.FromDays(1));
        DailyStage.GiveNoAnswerTo("profile_daily_reward");

        Player.Click("_buttonClaimReward");
        Player.Wait(2);
        Assert.False(stage.Shows("CharacterChestCollectWindow"));

        // The top bar would not show this if it were still held.
        Player.Game.Await(Backend.ChestFreeOpen());
        Player.Wait(3);
        Assert.Equal(Account.Shown().Money, Account.OnTheServer(Player).Money);
        Player.Click("_buttonClaimReward");
        stage.TakeCards();
        stage.AssertAgreesWithTheServer();
    }

    [Fact]
    public void MidnightChangesTheOpenDailyRaceAndARaceAcrossItLeavesTheNewOneOpen()
    {
        stage.ComeBackBeforeMidnight(40);
        OpenDailyRace();
        var before = TodaysCell();
        Player.Wait(45);
        Assert.Equal((before + 1) % DailyRaceModel.DAILY_RACE_SERIES_PERIOD, TodaysCell());

        stage.ComeBackBeforeMidnight(60);
        var race = Managers.Player.DailyRaceModel;
        var day = race.CurrentDay.CurrentValue;
        OpenDailyRace();
        Player.Until(() => race.SecondsToNext.CurrentValue < 12, atMost: 60, "the last seconds of the day");
        Player.DrivesWell = true;
        Player.Click("buttonStartRace");
        Player.Until(() => Player.State.Contains("Aftermath"), atMost: 120, "the result");
        Player.Wait(10);
        Player.GoHome();

        Assert.Equal((day + 1, true, true), (race.CurrentDay.CurrentValue, race.IsAvailable.CurrentValue, Model.Available.CurrentValue));
        stage.AssertAgreesWithTheServer();

        static int TodaysCell() => DailyStage.Window<StartDailyRaceWindow>().Object.GetAllBelow<UIDailyRaceView>()
            .FindIndex(static cell => cell.Object.GetBelow<UIRewardParticles>() is not null);
    }

    [Fact]
    public void TheResultOfADailyRaceShowsTheCashThatItPaid()
    {
        var prize = 0;
        for (var day = 0; day < DailyRaceModel.DAILY_RACE_SERIES_PERIOD && prize == 0; day++)
        {
            Player.StartAgain(TimeSpan.FromDays(1));
            Player.GoHome();
            prize = Managers.Player.DailyRaceModel.CurrentReward.Silver;
        }
        OpenDailyRace();
        Player.Click("buttonStartRace");
        Assert.Equal(prize, Player.DriveRace().Earnings.GetRewards()[EarningType.RacePrize]);
    }

    [Fact]
    public void TodaysPrizeOfTheDailyRaceGlittersOnlyWhileItCanBeWon()
    {
        OpenDailyRace();
        var today = DailyStage.Window<StartDailyRaceWindow>().Object.GetAllBelow<UIDailyRaceView>()[Managers.Player.DailyRaceModel.CurrentRewardIndex].Object;
        Assert.NotNull(today.GetBelow<UIRewardParticles>());

        Managers.Player.DailyRaceModel.ServerData.Available = false;

        Assert.Null(today.GetBelow<UIRewardParticles>());
        Assert.Contains(today.GetAllBelow<Velmora.Engine.UI.Text>(), static text => text.Text == Translation.Text("Labels/Today"));
    }

    void OpenDailyRace()
    {
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_1, LevelTypeEnum.DailyBattle);
        Player.Until(() => stage.Shows("StartDailyRaceWindow"), atMost: 10, "the daily race");
        Player.Wait(1);
    }
}
