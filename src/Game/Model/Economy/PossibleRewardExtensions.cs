/*
 * Turns a reward into collectibles in a fixed order: gold, cash, parts from epic down to uncommon,
 * then trucks. Amounts of 0 or less are left out, so 50 gold, 2 rare parts and one truck give
 * three entries.
 */
using Drayline.Config;
using Drayline.Profiles;
using Drayline.Rewards;

namespace Drayline.Utils.Extensions;

public static class PossibleRewardExtensions
{
    /// <summary>
    /// Runs the iterator to its end at once, so callers get a finished list.
    /// </summary>
    public static IReadOnlyList<Collectible> ToCollectibles(this PossibleReward possibleReward) => [.. Convert(possibleReward)];

    static IEnumerable<Collectible> Convert(PossibleReward possibleReward)
    {
        if (possibleReward.Gold > 0)
            yield return new CollectibleGold(possibleReward.Gold);
        if (possibleReward.Silver > 0)
            yield return new CollectibleCash(possibleReward.Silver);
        if (possibleReward.epic > 0)
            yield return new CollectibleItem(CarItemRarityEnum.Epic, possibleReward.epic);
        if (possibleReward.rare > 0)
            yield return new CollectibleItem(CarItemRarityEnum.Rare, possibleReward.rare);
        if (possibleReward.uncommon > 0)
            yield return new CollectibleItem(CarItemRarityEnum.Uncommon, possibleReward.uncommon);
        foreach (var truck in possibleReward.Trucks ?? [])
            yield return new CollectibleTruck(truck);
    }
}
