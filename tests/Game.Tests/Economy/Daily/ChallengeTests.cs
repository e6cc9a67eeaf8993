/*
 * Tests the daily challenges from progress through toast and claim to renewal at midnight. Most
 * tests call PlayLongEnough, which completes the PlayTime challenge through the normal report to
 * the backend, and then act on the toast or the ChallengesWindow as a player would. DailyStage
 * holds the game and the profile, and can leave a named request unanswered to show how the client
 * recovers. AssertAgreesWithTheServer closes the tests in which a claim could make the two sides
 * differ.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy.Daily;

public sealed class ChallengeTests : IDisposable
{
    const string Toast = "ChallengesNotificationWindow";

    readonly DailyStage stage = new();

    SoftwarePlayer Player => stage.Player;

    /// <summary>
    /// Looks in the current profile on each call, so after a renewal it finds the new day's
    /// challenge. The result is null when the type is not among today's, which one test relies on.
    /// </summary>
    static DailyQuestServerData Quest(DailyQuestType type) => DailyStage.Profile.DailyQuests.Find(quest => quest.Type == type)!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AToastTellsOfAChallengeAndLeadsToItsRewardWhichADoubleClickTakesOnce()
    {
        // Noted before the toast appears, to prove below that it blocks none of the buttons that
        // could be reached until then.
        var buttons = Player.Reachable();
        PlayLongEnough();
        Player.Until(() => Player.Find("_button") is not null, atMost: 5, "the toast");
        Assert.Contains("Minutes in the game: 10", stage.Text(Toast + "/_description"));
        Assert.Empty(buttons.Except(Player.Reachable()));
        var cash = DailyStage.Profile.Silver;

        Player.Click("_button");
        stage.DoubleClick("_takeRewardButton");
        stage.TakeCards();

        // A second payment by the double click would make this 600.
        Assert.Equal(cash + 300, DailyStage.Profile.Silver);
        Assert.Equal("1 / 4", stage.Text("ChallengesWindow/_total/_progressLabel"));
        Player.GoHome();
        Assert.False(stage.Shows(Toast));
        stage.AssertAgreesWithTheServer();
    }

    [Fact]
    public void AToastTakesNoKeyAndOneForYesterdaysChallengeIsSkipped()
    {
        // A type missing from today's list stands for yesterday's challenge. Its mark as already
        // shown is removed, so that it can be skipped only because the challenge is gone.
        var gone = Enum.GetValues<DailyQuestType>().First(static type => Quest(type) is null);
        PlayerPreferencesSingleton.Instance.ShownChallengeNotifications.Remove(gone);
        // Queued ahead of the PlayTime toast: if it were not skipped, it would come first and the
        // text below would not be about minutes.
        DailyStage.Window<ChallengesNotificationWindow>().TryEnqueue([gone]);
        PlayLongEnough();
        Player.Until(() => Player.Find("_button") is not null, atMost: 5, "the toast");
        Assert.Contains("Minutes", stage.Text(Toast + "/_description"));

        // Return has to reach the main window beneath and open the map, not press the toast's
        // button.
        Player.Key("Return");
        Player.Until(() => stage.Shows("RaceSelectionWindow"), atMost: 2, "the map");
        Assert.False(stage.Shows(Toast));
    }

    [Fact]
    public void AToastLeavesTheKeysWhereTheyWereMovedMeanwhile()
    {
        Player.Key("Tab");
        PlayLongEnough();
        Player.Until(() => stage.Shows(Toast), atMost: 5, "the toast");
        // Moves the focus while the toast is up; its closing must not put back the focus from
        // before.
        Player.Key("Tab");
        var chosen = Platform.Ui.Focus.Current;

        Player.Until(() => !stage.Shows(Toast), atMost: 10, "the end of the toast");
        // Leaves a few frames in which a late change of focus would show.
        Player.Wait(0.1);

        Assert.Same(chosen, Platform.Ui.Focus.Current);
    }

    [Fact]
    public void ReturnClaimsWhatIsDoneAndTheLastClaimSaysWhatItWaitsFor()
    {
        PlayLongEnough();
        Player.Click("_buttonChallenge");
        // Presses the button for the whole list while rewards are still unclaimed, which should
        // bring a hint and no reward.
        Player.Press(Player.Game.Find("ChallengesWindow/_total/_takeRewardButton").Get<UIButton>()!);
        Player.Wait(0.5);
        Assert.StartsWith("Claim the reward of every", stage.Text("HintWindow/_message"));

        // The hint must not keep the key: Return goes on to claim the finished challenge.
        Player.Key("Return");
        stage.TakeCards();
        Assert.Equal("1 / 4", stage.Text("ChallengesWindow/_total/_progressLabel"));
    }

    [Fact]
    public void AClaimWithoutAnAnswerIsTakenBackAndCanBeMadeAgain()
    {
        ErrorLog.Expect("no answer");
        PlayLongEnough();
        DailyStage.GiveNoAnswerTo("profile_daily_quest_complete");
        Player.Click("_buttonChallenge");

        Player.Click("_takeRewardButton");
        Player.Wait(2);
        Assert.False(stage.Shows("CharacterChestCollectWindow"));
        // The claim may be shown before the answer comes, so both its traces have to be undone:
        // the Rewarded mark and the step towards CompleteAll.
        Assert.DoesNotContain(DailyStage.Profile.DailyQuests, static quest => quest.Rewarded);
        Assert.Equal(0, Quest(DailyQuestType.CompleteAll).Progress);

        // Drops what the failed claim left in the list, so that the second attempt starts with an
        // empty one.
        Player.Faults.Clear();
        Player.Click("_takeRewardButton");
        stage.TakeCards();
        stage.AssertAgreesWithTheServer();
    }

    [Fact]
    public void PlayedTimeCountsOnlyOnceTheBackendHasIt()
    {
        DailyStage.GiveNoAnswerTo("profile_daily_quests_playtime");
        PlayerPreferencesSingleton.Instance.PlayingTime.Value = TimeSpan.FromSeconds(600);
        Player.Wait(3);
        // The time is already over the goal locally, but the first report got no answer, so the
        // challenge must stay open until a later report succeeds.
        Assert.False(Quest(DailyQuestType.PlayTime).Completed);

        Player.Until(() => Quest(DailyQuestType.PlayTime).Completed, atMost: 15, "the second report");
        Account.OnTheServer(Player);
        Assert.True(Quest(DailyQuestType.PlayTime).Completed);
    }

    [Fact]
    public void APanelThatGetsAnotherChallengeStopsShowingTheTimePlayed()
    {
        Player.Click("_buttonChallenge");
        Player.Wait(1);
        var panel = DailyStage.Window<ChallengesWindow>().Object.GetAllBelow<ChallengePanel>()[^1];
        panel.Setup(Quest(DailyQuestType.PlayTime));
        // The same panel is given PlayTime first and then a challenge at 1 of 4. If it still
        // followed the time played, the two seconds of waiting would overwrite the bar's 0.25.
        panel.Setup(new DailyQuestServerData { Type = DailyQuestType.WinCount, Progress = 1, Goal = 4 });

        Player.Wait(2);

        Assert.Equal(0.25f, panel.Object.GetBelow<Bar>()!.Value);
    }

    [Fact]
    public void MidnightRenewsTheOpenListAndAClaimAtThatMomentIsNotRefused()
    {
        stage.ComeBackBeforeMidnight(90);
        PlayLongEnough();
        Player.Click("_buttonChallenge");
        Player.Until(() => Player.Find("_takeRewardButton") is not null, atMost: 5, "the claim");
        // The new list would else come with midnight's own tick, before anybody could claim.
        DailyStage.GiveNoAnswerTo("profile_daily_quests_renew");
        // Waits for the countdown to reach zero, so that the claim is made with the old list still
        // on screen although its day is over.
        Player.Until(() => Managers.Player.ToNextDailyQuestsReset.CurrentValue <= TimeSpan.Zero, atMost: 100, "midnight");
        Player.Click("_takeRewardButton");
        Player.Wait(2);
        // Either outcome is accepted, a reward or just the new list. What counts is that
        // afterwards the challenge is open again, the timer shows almost a full day and both sides
        // agree.
        if (stage.Shows("CharacterChestCollectWindow"))
            stage.TakeCards();

        Assert.False(Quest(DailyQuestType.PlayTime).Completed);
        Assert.StartsWith("23h", stage.Text("ChallengesWindow/_nextChallengesTimer"));
        stage.AssertAgreesWithTheServer();
    }

    [Fact]
    public void EveryGoLeadsWhereTheThingIsDone()
    {
        (DailyQuestType Type, string State)[] ways =
        [
            (DailyQuestType.WinCount, "StartSeriesRaceState"), (DailyQuestType.PerfectStartCount, "RaceSelectionState"),
            (DailyQuestType.PerfectShiftCount, "RaceSelectionState"), (DailyQuestType.SilverSpend, "Upgrades Menu"),
            (DailyQuestType.PartsChestCount, "Shop"), (DailyQuestType.RepaintCount, "Paints Menu"),
        ];
        var own = Managers.Player.SelectedCarModel.CurrentValue;
        var unpaintable = ConfigManager.AdditionalConfig.TrucksData.First(static truck => !truck.isPaintable);
        // Selects a truck that cannot be painted, so that the way to the paints has to change to
        // another one. The last assertion expects the player's own truck to be selected again.
        var guest = Managers.Player.AddCar(new() { TUID = "guest", ConfigKey = unpaintable.ConfigKey, PrefabName = unpaintable.PrefabName }, selectCar: false)!;
        guest.MarkUsed();
        Managers.Player.SelectCar(guest, applyToProfile: false);
        foreach (var (type, state) in ways)
        {
            MenuEventHelper.ShowChallenge();
            Player.Wait(1);
            // The list is replaced while its window is open and reduced to one challenge, so that
            // there is a single Go button to click. Raising the change makes the window show it.
            DailyStage.Profile.DailyQuests = [new() { Type = type, Goal = 1 }];
            DailyStage.Profile.RaiseProfileChanged();
            Player.Click("_goButton");
            Player.Until(() => Player.State.Contains(state), atMost: 5, $"{state} for {type}");
            Player.GoHome();
        }
        Assert.Same(own, Managers.Player.SelectedCarModel.CurrentValue);
    }

    /// <summary>
    /// Sets 600 seconds, the 10 minutes named in the toast, and waits for the report to complete
    /// the challenge. The mark of an earlier toast is removed first, as the toast would otherwise
    /// not appear. It may still be on its way when this returns, so callers wait for it themselves.
    /// </summary>
    void PlayLongEnough()
    {
        PlayerPreferencesSingleton.Instance.ShownChallengeNotifications.Remove(DailyQuestType.PlayTime);
        PlayerPreferencesSingleton.Instance.PlayingTime.Value = TimeSpan.FromSeconds(600);
        Player.Until(() => Quest(DailyQuestType.PlayTime).Completed, atMost: 5, "the report of the time played");
    }
}
