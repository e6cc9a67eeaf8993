/*
 * Holds one series level with its difficulty and derives the label and cash texts from them. A
 * click goes out through SelectFromView and the SelectedFromView event. The subscriber answers by
 * setting IsSelected, which the view watches.
 */
using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>One of the three series races of a tier.</summary>
public sealed class SeriesElementPresentation
{
    public SeriesElementPresentation(LevelModel levelModel, DifficultySeries difficulty)
    {
        // A missing config gives null here, which also differs from true, so it throws just like a
        // reward without silver. CashReward relies on this when it indexes the reward unchecked.
        if (levelModel.RaceConfigServerData?.Reward.ContainsKey(ResourceTypeEnum.Silver) != true)
            throw new InvalidDataException("Only cash reward is allowed for the series races");
        (LevelModel, Difficulty) = (levelModel, difficulty);
    }

    public LevelModel LevelModel { get; }
    public DifficultySeries Difficulty { get; }
    public Value<bool> IsSelected { get; } = new(false);
    public int CashReward => LevelModel.RaceConfigServerData!.Reward[ResourceTypeEnum.Silver];
    public string NameTerm => $"Labels/{Difficulty}";
    public string CashRewardText => TextMeshStyles.CashStyle(CashReward);

    /// <summary>A story race has to be won before.</summary>
    public bool IsLocked => LevelModel is { IsStoryLocked.CurrentValue: true, StoryLocked: not null };

    public event Action<SeriesElementPresentation>? SelectedFromView;

    /// <inheritdoc cref="RacePointsExtensions.CalculateCompetitorPoints"/>
    public Task CalculateCompetitorPoints(CancellationToken token) => LevelModel.CalculateCompetitorPoints(token);

    public void SelectFromView() => SelectedFromView?.Invoke(this);
}
