using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>A race of a career or a ladder as lists and marks show it.</summary>
/// <param name="raceNumber">Its place in the whole list of the tier, from 1.</param>
public sealed class StoryElementPresentation(LevelModel levelModel, int raceNumber = 1)
{
    public LevelModel LevelModel { get; } = levelModel;
    public int RaceNumber { get; } = raceNumber;
    public Value<bool> IsSelected { get; } = new(false);

    RaceConfigServerData? Race => LevelModel.RaceConfigServerData;

    public bool HasCashReward => Race?.Reward.ContainsKey(ResourceTypeEnum.Silver) == true;
    public bool HasGoldReward => Race?.Reward.ContainsKey(ResourceTypeEnum.Gold) == true;
    public int CashReward => Race?.Reward.GetValueOrDefault(ResourceTypeEnum.Silver) ?? 0;
    public int GoldReward => Race?.Reward.GetValueOrDefault(ResourceTypeEnum.Gold) ?? 0;
    public string SilverRewardText => HasCashReward ? TextMeshStyles.CashStyle(CashReward) : "";
    public string GoldRewardText => HasGoldReward ? TextMeshStyles.GoldStyle(GoldReward) : "";

    /// <summary>Fuel.</summary>
    public int Price => Race?.Fuel ?? 0;

    /// <summary>Key of the opponent.</summary>
    public string EnemyLabel => Race?.Racer ?? "";

    /// <summary>Nothing in the game uses it today.</summary>
    public int CompetitorPoints => LevelModel.GetCompetitorPoints();

    /// <inheritdoc cref="RacePointsExtensions.CalculateCompetitorPoints"/>
    public Task CalculateCompetitorPoints(CancellationToken token) => LevelModel.CalculateCompetitorPoints(token);
}
