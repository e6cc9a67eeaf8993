using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>Whether the reward of a new rank waits for the player.</summary>
public sealed class NewRankModel(IPlayerModelService player, IPlayerBackend backend)
{
    readonly Value<bool> needToGetNewRank = new(false);
    readonly Value<bool> needToShowNewRank = new(false);
    CompositeDisposable compositeDisposable = [];

    public ReadOnlyReactiveProperty<bool> NeedToGetNewRank => needToGetNewRank;

    /// <summary>The garage tells of it; during the tutorial the race does.</summary>
    public ReadOnlyReactiveProperty<bool> NeedToShowNewRank => needToShowNewRank;

    public IDisposable ApplyData(Observable<int> rank, Observable<int> rankRewarded)
    {
        compositeDisposable.Dispose();
        return compositeDisposable =
        [
            rank.CombineLatest(rankRewarded, static (reached, rewarded) => reached > rewarded)
                .Subscribe(isWaiting => needToGetNewRank.Value = isWaiting),
            needToGetNewRank.CombineLatest(player.IsTutorialFinished, static (isWaiting, isFinished) => isWaiting && isFinished)
                .Subscribe(show => needToShowNewRank.Value = show),
        ];
    }

    /// <summary>Has the backend pay the next rank, one at a time. None when no reward waits.</summary>
    public async Task<ChestContains?> TakeReward() =>
        needToGetNewRank.Value ? await backend.TakeRankReward(player.RankRewarded.Value + 1) : null;
}
