using Drayline.Config;
using Drayline.Economy;
using Drayline.Profiles;

namespace Drayline.UI;

/// <summary>How far the player has come on the two ladders of trucks that opened chests bring.</summary>
public static class LoyaltyExtractDataHelper
{
    /// <summary>Trucks of both ladders that wait to be claimed.</summary>
    public static int ReadyCount => GetReadyCount(isGold: false) + GetReadyCount(isGold: true);

    static LoyaltyRewardsServerData Progress => Managers.Profiles.Current?.LoyaltyRewards ?? new();

    public static int GetOpened(bool isGold) => isGold ? Progress.GoldChestTrucksOpened : Progress.SilverChestTrucksOpened;

    /// <summary>In the ladder's order.</summary>
    public static List<LoyaltyChestTrucksRewards> GetUnclaimed(bool isGold)
    {
        var claimed = isGold ? Progress.GoldChestTrucksRewardsCollected : Progress.SilverChestTrucksRewardsCollected;
        return Ladder(isGold).FindAll(row => !claimed.Contains(row.Id));
    }

    /// <summary>What the unclaimed rows bring this player.</summary>
    public static List<TruckServerData?> GetTrucks(bool isGold) => Presents.OfChests(
        ConfigManager.AdditionalConfig, GetUnclaimed(isGold), Managers.Player.MaxUnlockedTierModel.CurrentValue?.Tier ?? CarTierEnum.TIER_1,
        [.. Managers.Player.Trucks.Select(static truck => truck.ConfigKey)]);

    /// <summary>The first truck that is not claimed; -1 and none when all are.</summary>
    public static (int Index, LoyaltyChestTrucksRewards? Row) GetRewardsConfig(bool isGold) =>
        GetUnclaimed(isGold) is [var next, ..] ? (Ladder(isGold).IndexOf(next), next) : (-1, null);

    /// <summary>Chests since the truck before; more than the total while a truck waits. Both are -1 when all are claimed.</summary>
    public static (int Completed, int Total) GetProgressBarValuesRelative(bool isGold)
    {
        if (GetRewardsConfig(isGold) is not (var index, { } next))
            return (-1, -1);
        var before = index == 0 ? 0 : Ladder(isGold)[index - 1].ChestsToOpen;
        return (GetOpened(isGold) - before, next.ChestsToOpen - before);
    }

    public static int GetReadyCount(bool isGold) => GetUnclaimed(isGold).Count(row => row.ChestsToOpen <= GetOpened(isGold));

    static List<LoyaltyChestTrucksRewards> Ladder(bool isGold) =>
        isGold ? ConfigManager.AdditionalConfig.LoyaltyGoldChestTrucksRewards : ConfigManager.AdditionalConfig.LoyaltySilverChestTrucksRewards;
}
