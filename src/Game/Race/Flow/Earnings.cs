/*
 * Keeps two tables with the same keys, one for counts and one for rewards. During the race
 * ConsiderGearChange fills the counts; afterwards UpdateRewardsFromServer writes the rewards and
 * uses the counts to blank those that were not earned. ResetData must run before the object serves
 * another race.
 */
using Drayline.Physics;
using Drayline.Rewards;

namespace Drayline.Core;

/// <summary>What one race has earned: how often each thing was done, and what the backend paid for it.</summary>
public sealed class Earnings
{
    readonly Dictionary<EarningType, int> _earnings = [];
    readonly Dictionary<EarningType, int> _rewards = [];

    public Earnings() => ResetData();

    public GearChangeRating Launch { get; private set; }

    public int RewardBonus => _rewards[EarningType.RewardBonus];

    /// <summary>
    /// Hands out the live table, not a copy: a later count or reset shows in it.
    /// </summary>
    public IReadOnlyDictionary<EarningType, int> GetEarnings() => _earnings;

    public IReadOnlyDictionary<EarningType, int> GetRewards() => _rewards;

    /// <summary>
    /// Gives each type an entry, which the increments and lookups here rely on; a missing key would
    /// throw.
    /// </summary>
    public void ResetData()
    {
        foreach (var type in Enum.GetValues<EarningType>())
            _earnings[type] = _rewards[type] = 0;
        Launch = GearChangeRating.NotSet;
    }

    public void AddEarning(EarningType type) => _earnings[type]++;

    public void CommonRaceCompleted()
    {
        AddEarning(EarningType.RacePrize);
        AddEarning(EarningType.RespectPoints);
    }

    public void ConsiderGearChange(GearChangeRating gearChangeRating)
    {
        // Relies on the order of the enum: launch ratings come up to WheelspinLaunch, shifts after
        // it. A new rating must keep to that. A perfect launch is both remembered here and counted
        // below.
        if (gearChangeRating <= GearChangeRating.WheelspinLaunch)
            Launch = gearChangeRating;
        switch (gearChangeRating)
        {
            case GearChangeRating.PerfectLaunch: AddEarning(EarningType.PerfectStart); break;
            case GearChangeRating.Perfect: AddEarning(EarningType.PerfectShifts); break;
            case GearChangeRating.Good: AddEarning(EarningType.GoodShifts); break;
        }
    }

    /// <summary>Takes what the backend paid. What did not happen in this race shows no reward.</summary>
    /// <param name="rewardBonus">What a watched video adds; 0 where none is offered.</param>
    public void UpdateRewardsFromServer(int racePrize, int perfectStart, int perfectShifts, int goodShifts, int exp, int rewardBonus)
    {
        _rewards[EarningType.PerfectStart] = OfDone(EarningType.PerfectStart, perfectStart);
        _rewards[EarningType.GoodShifts] = OfDone(EarningType.GoodShifts, goodShifts);
        _rewards[EarningType.PerfectShifts] = OfDone(EarningType.PerfectShifts, perfectShifts);
        _rewards[EarningType.RacePrize] = racePrize;
        _rewards[EarningType.RespectPoints] = exp;
        _rewards[EarningType.RewardBonus] = rewardBonus;
    }

    /// <summary>
    /// The reward is not multiplied by the count: with 3 perfect shifts and a reward of 40 it stays
    /// 40, with none it is 0.
    /// </summary>
    int OfDone(EarningType type, int reward) => _earnings[type] > 0 ? reward : 0;
}
