
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.UI.Dialogs;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The screen after a race. It stays unseen until the backend has heard of the race, then shows both racers and counts up what was
/// earned, and leads on: the same race again, the next one of the ladder, the map or the garage.
/// </summary>
public sealed class EndRaceWindow : Window
{
    UIButton _garageButton = null!, _mapButton = null!, _nextRaceButton = null!, _restartRaceButton = null!, _skipPanel = null!;
    Text _progressLabel = null!, _titleLabel = null!, _marginLabel = null!;
    UIRaceStatisticsPanel _raceStatisticsPanel = null!;
    UIRaceEarningsPanel _raceEarningsPanel = null!;

    readonly Value<bool> _needToSkip = new(false);

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;

    static IPlayerModelService Player => Managers.Player;

    protected override void OnActivate() => _Activate().Run();

    async Task _Activate()
    {
        CanvasGroup!.Alpha = 0;
        if (Player.SelectedLevelModel.Value is not { } level || RaceSceneController.Instance is not { } race)
        {
            base.OnActivate();
            return;
        }
        var isWinner = race.IsLocalPlayerWinner;
        var nextRace = _NextOfLadder(level);
        _ShowProgress(level, isWinner, nextRace);
        _mapButton.Object.ActiveSelf = level.LevelType == LevelTypeEnum.Ladder && isWinner && nextRace is null;
        _nextRaceButton.Object.ActiveSelf = isWinner && nextRace is not null;
        _restartRaceButton.Object.ActiveSelf = !isWinner || level.LevelType != LevelTypeEnum.Ladder;

        var stepBefore = Player.TutorialStep.CurrentValue;
        await _ReportRace(level, race, isWinner);

        // Left while the report was under way.
        if (!this.Alive() || !IsShowing)
            return;
        base.OnActivate();
        level.CanRestart.CombineLatest(Player.IsTutorialFinished, static (can, isFinished) => can && isFinished)
            .Subscribe(can => _restartRaceButton.Interactable = can).AddTo(ActivateDisposables);
        _needToSkip.Value = false;
        _skipPanel.Object.ActiveSelf = true;
        _Bind(_skipPanel, static () => { });
        _Bind(_restartRaceButton, () => RaceEventsHelper.RestartAsync(level).Run());
        _Bind(_nextRaceButton, () => RaceEventsHelper.RestartAsync(nextRace!).Run());
        _Bind(_mapButton, () => _Exit(level, showMap: true).Run());
        _Bind(_garageButton, () => _Exit(level, showMap: false).Run());

        if (await _IsNeedToShowResults(stepBefore, level, isWinner))
            await _ShowResults(isWinner, race).SuppressThrow();
        if (!this.Alive())
            return;
        _needToSkip.Value = false;
        _skipPanel.Object.ActiveSelf = false;
    }

    protected override void OnDeactivate()
    {
        CanvasGroup!.Alpha = 0;
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        if (CanvasGroup!.Alpha > 0 && Player.SelectedLevelModel.Value is { } level)
        {
            _needToSkip.Value = true;
            _Exit(level, showMap: false).Run();
        }
        return true;
    }

    /// <summary>Every button also ends the counting.</summary>
    void _Bind(UIButton button, Action action) => button.OnClickAsObservable.Subscribe(_ =>
    {
        _needToSkip.Value = true;
        action();
    }).AddTo(ActivateDisposables);

    /// <summary>
    /// A race counts as won only once the backend has it. When it could not be told, the player may send it again; else the race is
    /// open as before.
    /// </summary>
    async Task _ReportRace(LevelModel level, RaceSceneController race, bool isWinner)
    {
        if (level.LevelType is LevelTypeEnum.TutorialInitial or LevelTypeEnum.NotSet)
        {
            _Count(level, isWinner);
            return;
        }
        var report = new RaceReport(level, race, isWinner);
        RaceFinishWithChestContainsResponse? response;
        do
        {
            using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
            response = (await report.Send().SuppressThrow()).Value;
        }
        while (response is null && this.Alive() && await Managers.Dialogs.ShowCharacterQuestionWindow(new RaceNotReportedMessage()));
        if (response is null)
            return;

        _Count(level, isWinner);
        Player.PlayerStatsModel.LevelFinished(level, isWinner, race.LocalCarController!.FinishTime);
        var rank = Math.Max(Player.RankRewarded.Value, 0);
        if (response.Reward is { } reward)
            race.Earnings.UpdateRewardsFromServer(
                reward.RacePrize, reward.PerfectStart, reward.PerfectShifts, reward.GoodShifts, reward.Exp, rewardBonus: 0);
    }

    static void _Count(LevelModel level, bool isWinner)
    {
        if (isWinner)
            level.IsCompleted.Value = true;
        else
            level.FailedCount++;
    }

    static LevelModel? _NextOfLadder(LevelModel level)
    {
        if (level.LevelType != LevelTypeEnum.Ladder || Player.SelectedTierModel.Value is not { } tier)
            return null;
        var at = tier.LadderLevels.IndexOf(level);
        return at >= 0 ? tier.LadderLevels.ElementAtOrDefault(at + 1) : null;
    }

    void _ShowProgress(LevelModel level, bool isWinner, LevelModel? nextRace)
    {
        if (level.LevelType != LevelTypeEnum.Ladder || Player.SelectedTierModel.Value is not { } tier)
        {
            _progressLabel.Text = "";
            return;
        }
        var isLadderFinished = isWinner && nextRace is null;
        var shown = isWinner && nextRace is not null ? nextRace : level;
        _progressLabel.Text =
            $"<color={(isLadderFinished ? "#73C02B" : "white")}>{tier.LadderLevels.IndexOf(shown) + 1}/{tier.LadderLevels.Count}</color>";
    }

    /// <summary>A race that was lost while learning leads straight on instead.</summary>
    async Task<bool> _IsNeedToShowResults(TutorialGlobalStepsEnum step, LevelModel level, bool isWinner)
    {
        if (level.LevelType == LevelTypeEnum.TutorialInitial)
        {
            await Platform.Loop.Delay(1, Platform.Clock.RealTime, DestroyToken);
            RaceEventsHelper.Exit();
            return false;
        }
        if (Player.IsTutorialFinished.CurrentValue || isWinner)
            return true;
        if (step == TutorialGlobalStepsEnum.RaceCareerInvincible)
        {
            await _Exit(level, showMap: false);
            return false;
        }
        var talk = step == TutorialGlobalStepsEnum.RaceCareerWithNitrous ? "Old_CareerWithNitrousNotWinner" : "Old_RaceNotWinner";
        if (ConfigManager.Config.GetDialog(talk) is { } dialog)
            await Managers.Dialogs.ShowDialogWindow(dialog);
        if (!await RaceEventsHelper.RestartAsync(level))
            await _Exit(level, showMap: false);
        return false;
    }

    async Task _ShowResults(bool isWinner, RaceSceneController race)
    {
        _titleLabel.Term = isWinner ? "Labels/YouWin" : "Labels/YouLose";
        var margin = MathF.Abs(race.LocalCarController!.FinishTime - race.OtherCarController!.FinishTime);
        _marginLabel.Object.ActiveSelf = race.OtherCarController.IsFinished;
        _marginLabel.Text = Platform.Texts.Translate("Labels/By", [new RacerStatistics(margin, isWinner).FormattedFinishTime]);
        _raceStatisticsPanel.ShowStatistics();
        CanvasGroup!.Alpha = 1;
        await _raceEarningsPanel.ShowEarningsList(DestroyToken, _needToSkip);
    }

    async Task _Exit(LevelModel level, bool showMap)
    {
        var hasTeam = level.LevelType == LevelTypeEnum.Career && Player.SelectedTierModel.Value is { } tier
            && TierConfigContainer.Instance.TierConfig.TryGetValue(tier.Tier, out var info) && info.ShowOpponentTeam;
        if (hasTeam)
        {
            CanvasGroup!.Alpha = 0;
            if (level.RaceConfigServerData?.Tier <= CarTierEnum.TIER_1)
            {
                await Managers.Dialogs.ShowBossEndRaceDialogWindow(RaceSceneController.Instance?.IsLocalPlayerWinner == true);
                level.DialogEndRaceShowedCount++;
            }
        }
        RaceEventsHelper.Exit(showMap);
    }
}
