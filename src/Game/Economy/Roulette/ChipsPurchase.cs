using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.UI;

static class ChipsPurchase
{
    /// <returns>None when nothing was bought. Whoever lacks the gold is led to it.</returns>
    public static async Task<ChestContains?> Buy(IBuyChipsModel pack)
    {
        // The wheel may have closed while the player thought about it.
        if (!Managers.Player.Roulette.IsOpen)
            return null;
        if (!Managers.Currency.IsEnoughGoldToBuyChips(pack.GoldCost))
        {
            MenuEventHelper.ShowShopGoldTab(showNotEnoughMessage: true);
            return null;
        }
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        return (await pack.BuyChipsAsync().SuppressThrow()).Value;
    }
}
