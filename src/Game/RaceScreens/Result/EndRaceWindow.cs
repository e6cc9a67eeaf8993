using Drayline.Ads;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.UI.Windows;
using Helpers;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The screen after a race. It stays unseen until the backend has heard of the race, then shows both racers and counts up what was
/// earned, offers a video for some more, and leads on: the same race again, the next one of the ladder, the map or the garage.
/// </summary>
public sealed class EndRaceWindow : Window
{
    /// <summary>Results with a video that nobody watched, after which the hint comes again.</summary>
    const int MAX_SKIPPED_ADS_TO_SHOW_HINT = 5;

    UIButton _garageButton = null!, _mapButton = null!, _nextRaceButton = null!, _restartRaceButton = null!, _skipPanel = null!;
    UIButton _watchAdButton = null!;
    Amount _restartFuel = null!, _nextRaceFuel = null!;
    DifficultyBar _nextRaceDifficultyBar = null!;
    SceneObject _nextRaceDifficulty = null!;
    Text _progressLabel = null!, _titleLabel = null!, _marginLabel = null!, _watchAdRewardAmount = null!, _nextRaceDifficultyLabel = null!;
    UIRaceStatisticsPanel _raceStatisticsPanel = null!;
    UIRaceEarningsPanel _raceEarningsPanel = null!;

    readonly Value<bool> _needToSkip = new(false), _isBonusTaken = new(false);

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;

    static IPlayerModelService Player => Managers.Player;

    protected override void OnActivate() => PresentResult().RunLogged();

    async Task PresentResult()
    {
        (CanvasGroup!.Alpha, CanvasGroup.Interactable) = (0, true);
        if (Player.SelectedLevelModel.Value is not { } level || RaceSceneController.Instance is not { } race)
        {
            base.OnActivate();
            return;
        }
        var isWinner = race.IsLocalPlayerWinner;
        ShowProgress(level, isWinner, NextOfLadder(level));

        var (stepBefore, wasTaught) = (Player.TutorialStep.CurrentValue, RaceLinks.Tutorial.IsFinished);
        var rankRewardedLevel = Math.Max(Player.RankRewarded.Value, 0);
        await ServerRaceFinishAsync(level, race, isWinner, rankRewardedLevel);

        // Left while the report was under way.
        if (!this.Alive() || !IsShowing)
            return;
        base.OnActivate();
        var next = NextAfter(level, wasTaught);
        OfferNextRace(level, next);
        _mapButton.Object.ActiveSelf = level.LevelType == LevelTypeEnum.Ladder && isWinner && next is null;
        NameWayOut(level);
        _restartRaceButton.Object.ActiveSelf = next is null && !_mapButton.Object.ActiveSelf
            && level is not ({ LevelType: LevelTypeEnum.Tournament } or { LevelType: LevelTypeEnum.ZorereRadu, IsCompleted.Value: true });
        Bind(level.CanRestart, can => OfferRestart(level, can && RaceLinks.Tutorial.IsFinished));
        _restartRaceButton.ExplainWhileDead(level.WhyNoRestart).AddTo(ActivateDisposables);
        OfferVideo(level, race, isWinner, rankRewardedLevel);
        _needToSkip.Value = false;
        _skipPanel.Object.ActiveSelf = true;
        SkipAndDo(_skipPanel, static () => { });
        SkipAndDo(_restartRaceButton, () => RaceEventsHelper.RestartAsync(level).RunLogged());
        SkipAndDo(_mapButton, () => Exit(level, static () => RaceEventsHelper.Exit(toMap: true)).RunLogged());
        SkipAndDo(_garageButton, () => Exit(level, LeaveToGarage).RunLogged());

        if (await IsNeedToShowResults(stepBefore, level, isWinner))
            await ShowResults(isWinner, race).SuppressThrow();
        if (!this.Alive())
            return;
        _manager.FindWindow<TopPanel>()?.PlayProfileChangedAnimation();
        _needToSkip.Value = false;
        _skipPanel.Object.ActiveSelf = false;
        if (!isWinner && wasTaught && CanvasGroup is { Interactable: true, Alpha: 1 } && Player.AvailableUpgradesModel.IsTuningOverdue)
            _manager.GetWindow<HintWindow>().ShowHint(Translation.Text("Windows/EndRace/HintUpgrade"), _garageButton.Transform, new(0, 40, 0));
    }

    protected override void OnDeactivate()
    {
        if (_watchAdButton is { Object.ActiveSelf: true, Interactable: true })
            Player.SkipedWatchAdAfterRace.Value++;
        _watchAdButton.Interactable = false;
        CanvasGroup!.Alpha = 0;
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        if (CanvasGroup!.Alpha > 0 && Player.SelectedLevelModel.Value is { } level)
        {
            _needToSkip.Value = true;
            Exit(level, LeaveToGarage).RunLogged();
        }
        return true;
    }

    /// <summary>Where the lit button leads; none where the same race can be driven again.</summary>
    static LevelModel? NextAfter(LevelModel level, bool wasTaught) => level switch
    {
        { CanRestart.CurrentValue: true } => null,
        { LevelType: LevelTypeEnum.Ladder, IsCompleted.Value: true } => NextOfLadder(level),
        { LevelType: LevelTypeEnum.Ladder or LevelTypeEnum.Career, IsCompleted.Value: false } when wasTaught => level,
        { LevelType: LevelTypeEnum.Career } when wasTaught => NextRace.Find(Player),
        _ => null,
    };

    /// <summary>From the races of an event it leads back to the event, where the next one starts.</summary>
    void NameWayOut(LevelModel level) => (_garageButton.Icon, _garageButton.Term) = level.LevelType switch
    {
        LevelTypeEnum.Tournament => ("trophy", "Windows/RaceSelection/Tournament"),
        // With the last prize, and after its end, it leads home.
        LevelTypeEnum.ZorereRadu when Player.ZorereRadu.CanRace.CurrentValue => ("festival", "Windows/StartRace/ZorereRadu/Title"),
        _ => ("garage", "Windows/Trucks/Garage"),
    };

    void OfferNextRace(LevelModel level, LevelModel? next)
    {
        _nextRaceButton.Object.ActiveSelf = next is not null;
        _nextRaceDifficulty.ActiveSelf = false;
        if (next is null)
            return;
        _nextRaceButton.Term = next == level ? "Labels/OnceMore" : "Labels/NextRace";
        _nextRaceFuel.ShowFuelPrice(next);
        ShowNextRaceDifficulty(next).RunLogged();
        SkipAndDo(_nextRaceButton, () => GoOn(level, next).RunLogged());
    }

    async Task GoOn(LevelModel level, LevelModel next)
    {
        if (!await NextRaceStart.CanGoStraight(level, next, DestroyToken))
            await Exit(level, () => NextRaceStart.GoByTheGarage(next));
        else if (await RaceEventsHelper.GetFuel(next))
            await Exit(level, () => NextRaceStart.GoStraight(level, next).RunLogged());
    }

    async Task ShowNextRaceDifficulty(LevelModel next)
    {
        await next.CalculateCompetitorPoints(DestroyToken);
        if (!this.Alive())
            return;
        var difficulty = next.GetDifficulty(next.GetCompetitorTier());
        _nextRaceDifficultyBar.SetDifficulty(difficulty);
        _nextRaceDifficultyLabel.Term = DifficultyConstants.GetTerm(difficulty);
        _nextRaceDifficulty.ActiveSelf = true;
    }

    /// <summary>The likeliest way on is lit: the next race, else the same race again, else the garage.</summary>
    void OfferRestart(LevelModel level, bool canRestart)
    {
        var leadsOn = _nextRaceButton.Object.ActiveSelf || _mapButton.Object.ActiveSelf;
        _restartRaceButton.Interactable = canRestart;
        _restartFuel.ShowFuelPrice(canRestart ? level : null);
        _restartRaceButton.Style = canRestart ? "main big" : "steel big";
        _garageButton.Style = canRestart || leadsOn ? "steel" : "main";
    }

    /// <summary>Every button also ends the counting.</summary>
    void SkipAndDo(UIButton button, Action action) => OnClick(button, () =>
    {
        _needToSkip.Value = true;
        action();
    });

    /// <summary>Reports the race, then hands out what the backend paid for it.</summary>
    async Task ServerRaceFinishAsync(LevelModel level, RaceSceneController race, bool isWinner, int rankRewardedLevel)
    {
        if (await new RaceReporter(level, race, isWinner).ReportAsync(DestroyToken) is not { } response)
            return;
        if (response.Contains is { } contents && CharacterChestCollectWindow.HasCards(contents))
            await OpenReward(contents);
        // The daily race pays its cash in a chest.
        var cashInChest = level.LevelType == LevelTypeEnum.DailyBattle ? response.Contains?.Silver ?? 0 : 0;
        if (response.Reward is { } reward)
            race.Earnings.UpdateRewardsFromServer(
                reward.RacePrize + cashInChest, reward.PerfectStart, reward.PerfectShifts, reward.GoodShifts, reward.Exp,
                isWinner && level.RewardBonusAvailable.CurrentValue ? EarningsHelper.GetRewardBonus(rankRewardedLevel) : 0);

        // Later the home screen tells of a new rank.
        if (isWinner && !Player.IsTutorialFinished.CurrentValue)
            await Player.NewRankModel.GetNewRank().SuppressThrow();
    }

    Task OpenReward(ChestContains contents) => new RewardOpener(_manager).Open(contents, false, false, true, true).SuppressThrow();

    /// <summary>A video adds to the prize. Without a video the button stays, and says why it cannot be used.</summary>
    void OfferVideo(LevelModel level, RaceSceneController race, bool isWinner, int rankRewardedLevel)
    {
        _watchAdRewardAmount.Text = TextMeshStyles.CashStyle(EarningsHelper.GetRewardBonus(rankRewardedLevel));
        var ready = AdHelper.GetAdReadyReactive();
        ActivateDisposables.Add(ready);
        Bind(level.RewardBonusAvailable, isOffered => _watchAdButton.Object.ActiveSelf = isOffered && isWinner);
        _isBonusTaken.Value = false;
        Bind(ready.CombineLatest(_isBonusTaken, static (isReady, isTaken) => isReady && !isTaken),
            isOpen => _watchAdButton.Interactable = isOpen && race.Earnings.RewardBonus > 0);
        Bind(_watchAdButton.IsPressed.Where(isPressed => isPressed && !ready.CurrentValue && !_isBonusTaken.Value), _ => _manager.GetWindow<HintWindow>()
            .ShowHint(Translation.Text("Windows/NotEnoughFuel/AdUnavailable"), _watchAdButton.Transform, new(0, 40, 0)));
        SkipAndDo(_watchAdButton, () =>
        {
            Player.SkipedWatchAdAfterRace.Value = 0;
            AdHelper.ShowWithBlocker(AdHandler.ShowRewardBonusAd, _ => TakeBonus(rankRewardedLevel).RunLogged());
        });
    }

    async Task TakeBonus(int rankRewardedLevel)
    {
        var bonus = await RewardRequest.Send(async () =>
        {
            // The video was watched, so the bonus is fetched even when the player has left meanwhile. It is only not presented then.
            var contents = (await Backend.TakeAdsReward(rankRewardedLevel).SuppressThrow()).Value?.Contains;
            return contents is { Silver: > 0 } && this.Alive() && IsShowing ? contents : null;
        });
        if (bonus is null)
            return;
        _isBonusTaken.Value = true;
        _raceEarningsPanel.AddRewardBonus();
        await OpenReward(new ChestContains { Silver = bonus.Silver });
    }

    /// <summary>Points at the video once a day, and again when it was left out several times.</summary>
    void ShowAdHint()
    {
        if (_watchAdButton is not { Object.IsActive: true, Interactable: true })
            return;
        var today = Platform.Clock.Now.DayOfYear;
        var lastDay = PlayerPreferencesSingleton.Instance.LastSessionDayWithAdsAvailable;
        if (lastDay.Value == today && Player.SkipedWatchAdAfterRace.Value < MAX_SKIPPED_ADS_TO_SHOW_HINT)
            return;
        lastDay.Value = today;
        Player.SkipedWatchAdAfterRace.Value = 0;
        // While gold flies into the safe the hint steps aside, and hears no tap.
        var isFollowed = false;
        OnClick(_watchAdButton, () => isFollowed = true);
        Managers.Tutorial.ShowTutorialWindow(new TutorialHint
        {
            MessageTerm = "Windows/EndRace/HintWatchAd",
            CharacterType = Characters.Type.Durir,
            MessageAlign = MessageAlign.Top,
            IsFadeActive = false,
            ArrowTarget = _watchAdButton.RectTransform,
            ArrowOffset = new(0.5f, 1),
            NeedListenTaps = true,
            ShowWhilePredicate = () => !isFollowed,
            IsBeyondTargetY = true,
            IsTextInverted = true,
        }).RunLogged();
    }

    static LevelModel? NextOfLadder(LevelModel level)
    {
        if (level.LevelType != LevelTypeEnum.Ladder || Player.SelectedTierModel.Value is not { } tier)
            return null;
        var at = tier.LadderLevels.IndexOf(level);
        return at >= 0 ? tier.LadderLevels.ElementAtOrDefault(at + 1) : null;
    }

    void ShowProgress(LevelModel level, bool isWinner, LevelModel? nextRace)
    {
        if (level.LevelType != LevelTypeEnum.Ladder || Player.SelectedTierModel.Value is not { } tier)
        {
            _progressLabel.Text = "";
            return;
        }
        var isLadderFinished = isWinner && nextRace is null;
        var leadsOn = isWinner && nextRace is not null;
        var place = $"{tier.LadderLevels.IndexOf(leadsOn ? nextRace! : level) + 1}/{tier.LadderLevels.Count}";
        _progressLabel.Text = $"<color={(isLadderFinished ? "#73C02B" : "white")}>{Translation.Text(leadsOn ? "Labels/NextIs" : "Labels/RaceIs", place)}</color>";
    }

    /// <summary>A race that was lost while learning leads straight on instead.</summary>
    async Task<bool> IsNeedToShowResults(TutorialGlobalStepsEnum step, LevelModel level, bool isWinner)
    {
        if (level.LevelType == LevelTypeEnum.TutorialInitial)
        {
            await Platform.Loop.Delay(1, Platform.Clock.RealTime, DestroyToken);
            RaceEventsHelper.Exit();
            return false;
        }
        // A race without a place in the career teaches nothing.
        if (Player.IsTutorialFinished.CurrentValue || isWinner || level.LevelType == LevelTypeEnum.NotSet)
            return true;
        if (step == TutorialGlobalStepsEnum.RaceCareerInvincible)
        {
            await Exit(level, LeaveToGarage);
            return false;
        }
        var talk = step == TutorialGlobalStepsEnum.RaceCareerWithNitrous ? "Old_CareerWithNitrousNotWinner" : "Old_RaceNotWinner";
        if (ConfigManager.Config.GetDialog(talk) is { } dialog)
            await Managers.Dialogs.ShowDialogWindow(dialog);
        if (!await RaceEventsHelper.RestartAsync(level))
            await Exit(level, LeaveToGarage);
        return false;
    }

    async Task ShowResults(bool isWinner, RaceSceneController race)
    {
        _titleLabel.Term = isWinner ? "Labels/YouWin" : "Labels/YouLose";
        _titleLabel.Colour = Colour.Parse(isWinner ? "headlight" : "chrome200");
        _titleLabel.Glow = isWinner ? Colour.Parse("headlightLow") : Colour.Clear;
        // Between the times as they stand on the cards.
        var margin = MathF.Abs(MathF.Round(race.LocalCarController!.FinishTime, 3) - MathF.Round(race.OtherCarController!.FinishTime, 3));
        _marginLabel.Object.ActiveSelf = float.IsFinite(margin);
        _marginLabel.Text = Translation.Text("Labels/By", [RacerStatistics.Format(margin)]);
        _raceStatisticsPanel.ShowStatistics();
        CanvasGroup!.Alpha = 1;
        ShowAdHint();
        await _raceEarningsPanel.ShowEarningsList(DestroyToken, _needToSkip);
        // Whoever is leaving already hears the rival, whose words the safe would cover.
        if (CanvasGroup.Interactable)
            _raceEarningsPanel.FlyToSafe();
    }

    static void LeaveToGarage() => RaceEventsHelper.Exit();

    /// <summary>The rival has the last word.</summary>
    /// <param name="leave">Ends the race.</param>
    async Task Exit(LevelModel level, Action leave)
    {
        // It stands below all that is still said.
        CanvasGroup!.Interactable = false;
        foreach (var above in new Window?[] { _manager.FindWindow<FloatingCollectibleWindow>(), _manager.FindWindow<HintWindow>() })
            if (above is { IsShowing: true })
                _manager.Hide(above, Transitions.WindowTransitions.InstantFadeWithoutBlock);
        var hasTeam = level.LevelType == LevelTypeEnum.Career && Player.SelectedTierModel.Value is { } tier
            && TierConfigContainer.Instance.TierConfig.TryGetValue(tier.Tier, out var info) && info.ShowOpponentTeam;
        if (hasTeam)
        {
            CanvasGroup.Alpha = 0;
            // In the higher tiers only a boss who has won has something to say; the beaten ones speak in their own window.
            var isWinner = RaceSceneController.Instance?.IsLocalPlayerWinner == true;
            if (level.RaceConfigServerData?.Tier <= CarTierEnum.TIER_1 || !isWinner)
            {
                await Managers.Dialogs.ShowBossEndRaceDialogWindow(isWinner);
                level.DialogEndRaceShowedCount++;
            }
            if (level.IsCompleted.Value)
            {
                RaceSceneController.Instance?.ExitRace();
                _manager.GetWindow<BossDefeatedWindow>().Leave = leave;
                _manager.Show<BossDefeatedWindow>(WindowPriority.AboveTopPanel);
                return;
            }
        }
        if (PaidRematch.IsDue(level))
            await PaidRematch.Offer(level);
        else
            leave();
    }
}
