/*
 * Tracks silver and gold chests separately: a count of opened ones and the rewards collected.
 */
namespace Drayline.Profiles;

public sealed class LoyaltyRewardsServerData
{
    public int SilverChestTrucksOpened;
    public int GoldChestTrucksOpened;
    public List<string> SilverChestTrucksRewardsCollected = [];
    public List<string> GoldChestTrucksRewardsCollected = [];
}
