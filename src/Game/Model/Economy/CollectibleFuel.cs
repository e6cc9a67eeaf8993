/*
 * Wraps an amount of fuel as a collectible, whose message is styled by the same amount.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

public sealed class CollectibleFuel : Collectible
{
    public CollectibleFuel(int amount)
    {
        Amount = amount;
        Type = RewardType.Fuel;
        CollectMessage = AmountMessage("Collectible/Fuel/Title", TextMeshStyles.FuelStyle(amount));
    }
}
