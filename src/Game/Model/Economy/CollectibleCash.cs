/*
 * Turns an amount of cash into a collectible, with the message's text style picked from that
 * amount.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

public sealed class CollectibleCash : Collectible
{
    public CollectibleCash(int amount)
    {
        Amount = amount;
        Type = RewardType.Cash;
        CollectMessage = AmountMessage("Collectible/Cash/Title", TextMeshStyles.CashStyle(amount));
    }
}
