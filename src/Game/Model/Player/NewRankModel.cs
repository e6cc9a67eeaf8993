using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>Whether the reward of a new rank waits for the player.</summary>
public sealed class NewRankModel(IPlayerModelService player, IPlayerBackend backend)
{
    readonly Value<bool> _needToGetNewRank = new(false);
    readonly Value<bool> _needToShowNewRank = new(false);
    CompositeDisposable _compositeDisposable = [];

    public ReadOnlyReactiveProperty<bool> NeedToGetNewRank => _needToGetNewRank;

    /// <summary>The garage tells of it; during the tutorial the race does.</summary>
    public ReadOnlyReactiveProperty<bool> NeedToShowNewRank => _needToShowNewRank;

    public IDisposable ApplyData(Observable<int> rank, Observable<int> rankRewarded)
    {
        _compositeDisposable.Dispose();
        return _compositeDisposable =
        [
            rank.CombineLatest(rankRewarded, static (reached, rewarded) => reached > rewarded)
                .Subscribe(isWaiting => _needToGetNewRank.Value = isWaiting),
            _needToGetNewRank.CombineLatest(player.IsTutorialFinished, static (isWaiting, isFinished) => isWaiting && isFinished)
                .Subscribe(show => _needToShowNewRank.Value = show),
        ];
    }

    /// <summary>Has the backend pay the next rank, one at a time. None when no reward waits.</summary>
    public async Task<ChestContains?> TakeReward() =>
        _needToGetNewRank.Value ? await backend.TakeRankReward(player.RankRewarded.Value + 1) : null;
}
