/*
 * Presents one sure prize of the wheel, measuring the model's live spin count against its own
 * fixed stage value. Claiming goes back through the model, which asks the backend and takes the
 * stage off its list.
 */
using Drayline.Profiles;
using Drayline.Rewards;

namespace Drayline.MVVM.Models;

/// <summary>A sure prize of the wheel, after so many spins.</summary>
public sealed class RouletteRewardStage(IRoulette model, int stageValue, IReadOnlyList<Collectible> reward) : IRewardStage
{
    static readonly ILogger _logger = LoggingService.GetLogger<RouletteRewardStage>();

    public string IconKey => "";
    public string DescriptionTerm => "Windows/HalloweenHarvest/Description";
    public IReadOnlyDictionary<string, object> DescriptionParameters { get; } = new Dictionary<string, object> { ["count"] = stageValue };
    public IReadOnlyList<Collectible> Reward => reward;
    public int StageValue { get; } = stageValue;
    public ReadOnlyReactiveProperty<int> Progress => model.SpinsMade;
    /// <summary>
    /// Reaching the value is enough: a stage at 25 is completed with the 25th spin. Nothing is
    /// announced here, so whoever shows it must read it again when Progress changes.
    /// </summary>
    public bool Completed => Progress.CurrentValue >= StageValue;

    /// <summary>A claimed stage leaves the wheel's list instead.</summary>
    public bool Rewarded => false;

    public async Task<ChestContains?> CompleteStageAsync()
    {
        if (Completed)
            return await model.GetGuaranteedRewardAsync(StageValue);
        _logger.LogError("Trying to claim stage which is not completed.");
        return null;
    }
}
