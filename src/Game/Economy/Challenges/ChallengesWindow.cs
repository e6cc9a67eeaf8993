/*
 * Draws the profile's challenges and claims their rewards. Activation draws the current profile,
 * redraws at each profile change and asks the backend for a fresh list. A claim waits for that
 * answer, marks the challenge as paid, asks the backend, and then either opens the reward or takes
 * the mark back.
 */
using Drayline.Profiles;
using Drayline.Server;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The challenges of the day: those whose reward waits, then the open ones, then those that are paid.</summary>
public sealed class ChallengesWindow : Window
{
    /// <summary>
    /// Holds the click subscriptions of all panels. It is emptied before each redraw, or a reused
    /// panel would answer one click several times.
    /// </summary>
    readonly CompositeDisposable _panelActions = [];
    /// <summary>
    /// One lock for all panels, as every claim also changes the shared summary.
    /// </summary>
    readonly AsyncLockHelper _claims = new();

    ChallengePanel _total = null!;
    RectTransform _challenges = null!;
    ScrollRect _scrollRect = null!;
    UITimerValue _nextChallengesTimer = null!;
    Task<bool> _refresh = Task.FromResult(false);

    public override string LocalizedName => "Labels/Challenges";

    protected override void OnActivate()
    {
        base.OnActivate();
        var profiles = Managers.Profiles;
        _scrollRect.VerticalNormalizedPosition = 1;
        Bind(Managers.Player.ToNextDailyQuestsReset, _nextChallengesTimer.Set);
        Bind(Observable.FromEvent<Profile>(show => profiles.ProfileChanged += show, show => profiles.ProfileChanged -= show)
            .Prepend(profiles.Current!), RefreshView);

        // Not every answer that moves a challenge on carries the list.
        _refresh = Backend.RefreshDailyQuests(SilenceDelegates.Default);
    }

    protected override void OnDeactivate()
    {
        _panelActions.Clear();
        base.OnDeactivate();
    }

    void RefreshView(Profile profile)
    {
        _panelActions.Clear();
        var summary = profile.DailyQuests.Find(static quest => quest.Type == DailyQuestType.CompleteAll);
        _total.Object.ActiveSelf = summary is not null;
        if (summary is not null)
            Connect(_total, summary);
        // False sorts before true, so unpaid ones come first and, among them, the completed ones.
        // A challenge marked as paid but not completed is left out.
        var listed = profile.DailyQuests.Where(static quest => quest.Type != DailyQuestType.CompleteAll && (quest.Completed || !quest.Rewarded))
            .OrderBy(static quest => quest.Rewarded).ThenBy(static quest => !quest.Completed);
        CollectionInstantiator.Update<ChallengePanel, DailyQuestServerData>(_challenges, listed, Connect);
    }

    void Connect(ChallengePanel panel, DailyQuestServerData challenge)
    {
        // This must come before Setup, which leaves the go button dead when nobody listens.
        if (ChallengePlaces.WayTo(challenge.Type) is { } go)
            panel.ActionGo.Subscribe(_ => go()).AddTo(_panelActions);
        panel.ActionTakeReward.Subscribe(_ => _claims.Lock(() => TakeReward(challenge.Type), Logger.LogException).RunLogged()).AddTo(_panelActions);
        panel.Setup(challenge);
    }

    async Task TakeReward(DailyQuestType type)
    {
        if (await RewardRequest.Send(() => Claim(type)) is { } reward)
            await new RewardOpener(_manager).Open(reward, showHomeMenu: false, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
    }

    /// <summary>The answer carries neither the list nor the reward, so both must be the backend's before it is asked.</summary>
    async Task<ChestContains?> Claim(DailyQuestType type)
    {
        var isDayOver = Managers.Player.ToNextDailyQuestsReset.CurrentValue <= TimeSpan.Zero;
        // A list fetched before the reset is stale even if its request succeeded. The new request
        // replaces _refresh, so later claims wait for its result.
        if ((!await _refresh || isDayOver) && !await (_refresh = Backend.RefreshDailyQuests()))
            return null;
        // Looked up again by type, because the refresh may have changed the list since the click.
        if (Managers.Profiles.Current is not { } profile
            || profile.DailyQuests.Find(quest => quest.Type == type) is not { Completed: true, Rewarded: false } challenge)
            return null;
        var summary = profile.DailyQuests.Find(static quest => quest.Type == DailyQuestType.CompleteAll);
        // Marked before the request, so a redraw while it runs shows the challenge as paid.
        Mark(challenge, summary, isRewarded: true);
        if (await Backend.CompleteDailyQuest(type).SuppressThrow())
            return challenge.Reward;
        Mark(challenge, summary, isRewarded: false);
        // The window may have closed during the request; the marks are undone regardless, but only
        // a showing window is redrawn.
        if (this.Alive() && IsShowing)
            RefreshView(profile);
        return null;
    }

    /// <summary>The summary counts every claim, even its own.</summary>
    static void Mark(DailyQuestServerData challenge, DailyQuestServerData? summary, bool isRewarded)
    {
        challenge.Rewarded = isRewarded;
        if (summary is null)
            return;
        // With 4 of 5, a claim makes 5 and completes the summary; a failure returns it to 4 and
        // opens it again. Claiming the summary itself makes 6, which still counts as completed.
        summary.Progress += isRewarded ? 1 : -1;
        summary.Completed = summary.Progress >= summary.Goal;
    }
}
