/*
 * Wraps an amount of gold as a collectible; type, amount and styled message are set on
 * construction.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

public sealed class CollectibleGold : Collectible
{
    public CollectibleGold(int amount)
    {
        Amount = amount;
        Type = RewardType.Gold;
        CollectMessage = AmountMessage("Collectible/Gold/Title", TextMeshStyles.GoldStyle(amount));
    }
}
