/*
 * Builds the collectible for experience: the reward type and the text style tell it from fuel, as
 * the title does not.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

/// <summary>Experience. It shares the title of fuel.</summary>
public sealed class CollectibleRespect : Collectible
{
    public CollectibleRespect(int amount)
    {
        Amount = amount;
        Type = RewardType.Respect;
        CollectMessage = AmountMessage("Collectible/Fuel/Title", TextMeshStyles.RespectStyle(amount));
    }
}
