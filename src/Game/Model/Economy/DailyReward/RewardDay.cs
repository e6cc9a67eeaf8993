using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Utils.Extensions;

namespace Drayline.MVVM.Models;

/// <summary>A day of the calendar of daily rewards.</summary>
/// <param name="state">Whether the player's current day can be claimed, and which day that is.</param>
public sealed class RewardDay(Observable<(bool Available, int DayIndex)> state, PossibleReward reward, int dayIndex, bool isLastDay)
    : IDisposable
{
    public IReadOnlyList<Collectible> Reward { get; } = reward.ToCollectibles();

    /// <summary>From 1.</summary>
    public int Day { get; } = dayIndex + 1;

    public bool IsLastDay { get; } = isLastDay;

    public ReadOnlyReactiveProperty<DailyRewardStatus> Status { get; } = state.Select(now => (dayIndex - now.DayIndex, now.Available) switch
    {
        (0, true) => DailyRewardStatus.Available,
        ( <= 0, _) => DailyRewardStatus.Collected,
        (1, false) => DailyRewardStatus.Unavailable,
        _ => DailyRewardStatus.Next,
    }).ToReadOnlyReactiveProperty(DailyRewardStatus.Next);

    public void Dispose() => Status.Dispose();
}
