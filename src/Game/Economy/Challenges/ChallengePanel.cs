/*
 * Fills the views of one challenge from its server record. NotificationSetup sets what a toast and
 * a full panel share; Setup calls it first and then sets the rest, whose views may be missing.
 * Whoever wants the go button must subscribe before Setup, which counts its listeners. For an
 * unfinished play time challenge, Setup also follows the local playing time until the next Setup
 * or until the panel is disabled.
 */
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Utils.Extensions;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One challenge: what to do, how far it is, and what it pays. A toast has only the background, icon and description.</summary>
public sealed class ChallengePanel : Component
{
    public enum BgType
    {
        Black,
        Orange,
        Green,
    }

    const float FadedAlpha = 0.25f;

    /// <summary>
    /// Setting its Disposable disposes the one before, so at most one playing time subscription
    /// lives per panel.
    /// </summary>
    readonly SerialDisposable _playTime = new();

    Localized _description = null!;
    Image _icon = null!;
    Shade _bg = null!;
    CanvasGroup? _head = null;
    RectTransform? _rewardContainer = null;
    UIButton? _goButton = null, _takeRewardButton = null;
    Bar? _progress = null;
    Text? _progressLabel = null;
    UITimerValue? _playingTimer = null;
    SceneObject? _takeRewardButtonAnimation = null, _completeLabel = null, _rewardedLabel = null;
    IDisposable? _explanation;

    /// <summary>The button is usable only when somebody listens at the time of <see cref="Setup"/>.</summary>
    public Observable<UIButton> ActionGo => _goButton?.OnClickAsObservable ?? Observable.Never<UIButton>();

    public Observable<UIButton> ActionTakeReward => _takeRewardButton?.OnClickAsObservable ?? Observable.Never<UIButton>();

    /// <summary>
    /// The order of the cases matters: a paid summary turns black like any paid challenge, and an
    /// unpaid one stays orange even when it is completed.
    /// </summary>
    public static BgType GetBGType(DailyQuestServerData quest) => quest switch
    {
        { Rewarded: true } => BgType.Black,
        { Type: DailyQuestType.CompleteAll } => BgType.Orange,
        { Completed: true } => BgType.Green,
        _ => BgType.Black,
    };

    public void NotificationSetup(DailyQuestServerData quest)
    {
        _bg.Colours = GetBGType(quest) switch
        {
            BgType.Orange => "#FFA83D40 #FFA83D00",
            BgType.Green => "#3DDC8440 #3DDC8400",
            _ => "#00000000 #00000000",
        };
        // The parts chest icon is named apart because its file name lacks the "s" of the enum's
        // name. Others follow the rule: WinCount gives "icons/quest_wincount".
        _icon.Sprite = Platform.Ui.FindSprite(quest.Type == DailyQuestType.PartsChestCount
            ? "icons/quest_partchestcount" : $"icons/quest_{quest.Type}".ToLowerInvariant());
        _description.SetParameter("count", Counted(quest, quest.Goal));
        _description.Term = DailyQuestsConstants.Description(quest.Type);
    }

    public void Setup(DailyQuestServerData quest)
    {
        NotificationSetup(quest);
        var (isCompleted, isRewarded, isSummary) = (quest.Completed, quest.Rewarded, quest.Type == DailyQuestType.CompleteAll);
        _head?.Alpha = isRewarded ? FadedAlpha : 1;
        _goButton?.Object.ActiveSelf = !isCompleted && !isSummary;
        _goButton?.Interactable = _goButton.OnClick.Listeners > 0;
        // The summary shows this button before it is completed, but dead; other challenges show it
        // only once completed. Paid ones never do.
        _takeRewardButton?.Object.ActiveSelf = !isRewarded && (isSummary || isCompleted);
        _takeRewardButton?.Interactable = isCompleted;
        _takeRewardButtonAnimation?.ActiveSelf = isCompleted && !isRewarded;
        _progress?.Object.ActiveSelf = !isRewarded;
        _progress?.Colour = Colour.Parse(isCompleted ? "good" : isSummary ? "headlight" : "chrome200");
        _progressLabel?.Object.ActiveSelf = !isCompleted;
        _completeLabel?.ActiveSelf = isCompleted && !isRewarded;
        _rewardedLabel?.ActiveSelf = isRewarded;
        _rewardContainer?.Object.ActiveSelf = !isRewarded;
        if (_rewardContainer is not null)
            CollectionInstantiator.Update<UIChallengeReward, Collectible>(_rewardContainer, RewardsOf(quest.Reward), static (view, reward) => view.Show(reward));

        // A panel can be set up again for another challenge, so the old subscription must end
        // before the new progress is shown, or it would overwrite it.
        _playTime.Disposable = null;
        _playingTimer?.Clear();
        // A completed challenge shows a full bar, whatever progress its record holds.
        ShowProgress(quest, isCompleted ? quest.Goal : quest.Progress);
        if (quest is { Type: DailyQuestType.PlayTime, Completed: false })
            _playTime.Disposable = PlayerPreferencesSingleton.Instance.PlayingTime.Subscribe(played => ShowPlayTime(quest, (int)played.TotalSeconds));
    }

    /// <summary>
    /// Explains the dead button of a summary that still waits for other claims. It is made anew at
    /// each enabling, as OnDisable disposes it.
    /// </summary>
    protected override void OnEnable() => _explanation = _takeRewardButton?.ExplainWhileDead(static () => Translation.Text("Windows/Challenges/ClaimAllFirst"));

    protected override void OnDisable()
    {
        _explanation?.Dispose();
        // Enabling does not bring this subscription back; only another Setup does.
        _playTime.Disposable = null;
    }

    /// <summary>
    /// Reaching the goal here fills the bar but does not complete the challenge: the claim button
    /// waits for a Setup with a completed record.
    /// </summary>
    void ShowPlayTime(DailyQuestServerData quest, int seconds)
    {
        _playingTimer?.SetSeconds(quest.Goal - seconds);
        ShowProgress(quest, Math.Min(seconds, quest.Goal));
    }

    void ShowProgress(DailyQuestServerData quest, int progress)
    {
        // A goal of zero counts as reached and avoids a division by zero.
        _progress?.Value = quest.Goal > 0 ? (float)progress / quest.Goal : 1;

        // Only whole minutes count as played.
        var shown = quest.Type == DailyQuestType.PlayTime && progress < quest.Goal ? progress - progress % 60 : progress;
        // With 125 of 600 seconds played, 120 are shown, so the label reads "2 / 10". At the goal
        // nothing is cut: 90 of 90 reads "1.5 / 1.5".
        _progressLabel?.Text = $"{Counted(quest, shown)} / {Counted(quest, quest.Goal)}";
    }

    /// <summary>Played time is counted in seconds and told in minutes.</summary>
    static string Counted(DailyQuestServerData quest, int count) => quest.Type == DailyQuestType.PlayTime
        ? (count / 60.0).ToString("0.##", Languages.Numbers)
        : count.Grouped();

    /// <summary>
    /// Shows only the first item of a reward. It works on a copy, so the reward that is later paid
    /// out keeps all its items; respect and chips are left out of the copy and added after it when
    /// above zero.
    /// </summary>
    static IEnumerable<Collectible> RewardsOf(ChestContains reward)
    {
        var shown = new ChestContains { Silver = reward.Silver, Gold = reward.Gold, Items = [.. reward.Items?.Take(1) ?? []] };
        foreach (var collectible in shown.ToCollectibles())
            yield return collectible;
        if (reward.Exp > 0)
            yield return new CollectibleRespect(reward.Exp);
        if (reward.RouletteChipsGetter?.Invoke() is > 0 and var chips)
            yield return new CollectibleChips(chips);
    }
}
