using Drayline.Profiles;
using Drayline.Rewards;

namespace Drayline.MVVM.Models;

/// <summary>A prize that is certain once a count has reached a value.</summary>
public interface IRewardStage
{
    /// <summary>A sprite; empty for none.</summary>
    string IconKey { get; }

    string DescriptionTerm { get; }
    IReadOnlyDictionary<string, object> DescriptionParameters { get; }
    IReadOnlyList<Collectible> Reward { get; }
    int StageValue { get; }
    ReadOnlyReactiveProperty<int> Progress { get; }
    bool Completed { get; }
    bool Rewarded { get; }

    /// <returns>None for a stage that is not completed.</returns>
    Task<ChestContains?> CompleteStageAsync();
}
