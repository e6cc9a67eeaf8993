/*
 * Reveals the rows of a race's earnings one after another while two running totals grow, and lets
 * coins fly from the cash total for the safe. ShowEarningsList resets rows and totals, then runs
 * ShowEarning for each earning type, which fills the row and adds to the totals. The totals live
 * in two fields and reach the screen only through UpdateTotalAmounts. The bonus is left out of
 * them until AddRewardBonus is called.
 */
using Drayline.Config;
using Drayline.Physics;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Counts up what a race has earned, row by row.</summary>
public sealed class UIRaceEarningsPanel : Component
{
    // Seconds of game time.
    const float RowPause = 0.15f;
    const float TotalPause = 0.4f;

    readonly List<UIRaceEarning> _earningsList = [];
    Text _earnedRespect = null!, _earnedCash = null!;
    int _rewardedCash, _rewardedRespect;

    /// <summary>
    /// Looked up anew at each use, and null when there is no race, so callers have to cope with
    /// that.
    /// </summary>
    static Earnings? Earnings => RaceSceneController.Instance?.Earnings;

    public async Task ShowEarningsList(CancellationToken token, ReadOnlyReactiveProperty<bool> needToSkip)
    {
        foreach (var row in _earningsList)
            row.State = UIRaceEarning.EarningState.Hidden;
        // Cleared before the race is looked for, so that without one the panel shows zero cash and
        // no rows rather than the last result.
        _rewardedCash = _rewardedRespect = 0;
        UpdateTotalAmounts();
        if (Earnings is not { } earnings)
            return;
        // Rows appear in the order of the enum's numeric values, so renumbering the enum reorders
        // the reveal.
        foreach (var type in Enum.GetValues<EarningType>())
        {
            await ShowEarning(type, earnings.GetRewards()[type], token, needToSkip);
            // Skipping drops the pauses, not the work: the remaining types still go through
            // ShowEarning, so their rows are filled and summed. A pause already running is waited
            // out first.
            if (needToSkip.CurrentValue)
                continue;
            UpdateTotalAmounts();
            await Platform.Loop.Delay(TotalPause, token: token);
        }
        // Needed after a skip, when the loop no longer writes the totals.
        UpdateTotalAmounts();
    }

    /// <summary>A full safe gains nothing, but the coins remind the player of it.</summary>
    public void FlyToSafe()
    {
        // A fixed number for show, not the gold gained.
        const int coins = 5;

        var safe = Managers.Player.SafeModel;
        var gold = safe.CurrentPoints.CurrentValue;
        // Nothing flies while the gold is unchanged and below the maximum: 40 now, 40 last seen,
        // 100 at most returns here. With 100 of 100 the coins fly even though nothing was added.
        if (!safe.IsActive.CurrentValue || !RaceLinks.Tutorial.IsFinished || (gold == safe.LastVisiblePoints.Value && gold < safe.MaxPoints.CurrentValue))
            return;
        Managers.Windows.GetWindow<FloatingCollectibleWindow>().SetCollectible(Enumerable.Repeat(new CollectibleSafeGold(1), coins), _earnedCash.Transform);
    }

    public async Task ShowEarning(EarningType earningType, int rewardAmount, CancellationToken token, ReadOnlyReactiveProperty<bool> needToSkip)
    {
        // Only the bonus can be dim or hidden: an amount of 1 or more shows it dim, 0 hides it.
        var state = earningType != EarningType.RewardBonus ? UIRaceEarning.EarningState.Available
            : rewardAmount >= 1 ? UIRaceEarning.EarningState.Unavailable
            : UIRaceEarning.EarningState.Hidden;
        if (!needToSkip.CurrentValue)
        {
            if (state != UIRaceEarning.EarningState.Hidden)
                UISounds.Play(SoundsEnum.RaceScoreAdd, 0.75f);
            await Platform.Loop.Delay(RowPause, token: token);
        }
        // When skipping, no delay has looked at the token, so it is checked here before rows and
        // totals are touched.
        token.ThrowIfCancellationRequested();
        if (_earningsList.Find(row => row.Type == earningType) is { } row)
        {
            row.UpdateAmount(rewardAmount);
            // A start that was rated, but not perfect, shows its rating in place of the count. A
            // perfect or unrated one falls through to the count.
            if (earningType == EarningType.PerfectStart && Earnings?.Launch is { } launch and not (GearChangeRating.PerfectLaunch or GearChangeRating.NotSet))
                row.TellInstead(UITachometer.TermOf(launch));
            else
                row.UpdateCount(Earnings?.GetEarnings()[earningType] ?? 0);
            // Set last, so the row becomes visible with its texts already filled in.
            row.State = state;
        }
        // The bonus counts only once the video was watched.
        if (earningType != EarningType.RewardBonus)
            AddToTotalAmounts(earningType, rewardAmount);
    }

    /// <summary>
    /// Adds the bonus at each call, so call it once per showing and after the list is through,
    /// since ShowEarningsList starts the totals from zero.
    /// </summary>
    public void AddRewardBonus()
    {
        AddToTotalAmounts(EarningType.RewardBonus, Earnings?.RewardBonus ?? 0);
        UpdateTotalAmounts();
        if (_earningsList.Find(static row => row.Type == EarningType.RewardBonus) is { } row)
            row.State = UIRaceEarning.EarningState.Available;
    }

    /// <summary>
    /// Whatever is not respect is summed as cash. Only the fields change; UpdateTotalAmounts has to
    /// follow.
    /// </summary>
    public void AddToTotalAmounts(EarningType type, int amount)
    {
        if (EarningsHelper.GetRewardType(type) == RewardType.Respect)
            _rewardedRespect += amount;
        else
            _rewardedCash += amount;
    }

    public void UpdateTotalAmounts()
    {
        _earnedCash.Text = TextMeshStyles.CashStyle(_rewardedCash);
        // Every race pays some, so a zero would only say that it is still being counted.
        _earnedRespect.Text = _rewardedRespect > 0 ? TextMeshStyles.RespectStyle(_rewardedRespect) : "";
    }
}
