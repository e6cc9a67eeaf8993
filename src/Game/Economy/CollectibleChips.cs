using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

/// <summary>Chips of the roulette. They share the title of cash.</summary>
public sealed class CollectibleChips : Collectible
{
    public CollectibleChips(int amount)
    {
        Amount = amount;
        Type = RewardType.RouletteChips;
        CollectMessage = AmountMessage("Collectible/Cash/Title", TextMeshStyles.ChipStyle(amount));
    }
}
