using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Points at the free chest. Opening it leads on.</summary>
public sealed class FreeChestShopTutorialState() : AbstractShopTutorialState("FreeChestShopTutorialState")
{
    protected override bool EnableSwipe => false;

    protected override Task TutorialTask(ShopWindow shop)
    {
        // The top bar leads here too, to other tabs.
        shop.SetTab(ShopTab.Chest);
        return Managers.Tutorial.ShowTutorialWindow(shop.FreeChestButton, new TutorialHint
        {
            MessageTerm = "Windows/Tutorial/FreeChest/ShopWindow/Message",
            MessageAlign = MessageAlign.TopRight,
            CharacterType = Characters.Type.Durir,
        });
    }
}
