/*
 * Describes an amount of safe gold, whose collect message uses the same title and text style as
 * ordinary gold.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

/// <summary>Gold that goes into the safe.</summary>
public sealed class CollectibleSafeGold : Collectible
{
    public CollectibleSafeGold(int amount)
    {
        Amount = amount;
        Type = RewardType.SafeGold;
        CollectMessage = AmountMessage("Collectible/Gold/Title", TextMeshStyles.GoldStyle(amount));
    }
}
