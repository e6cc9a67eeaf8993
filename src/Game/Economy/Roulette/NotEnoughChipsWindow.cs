/*
 * Lists the model's chip packs as buttons. A click goes through Perform, which ignores it while
 * another purchase runs, then through ChipsPurchase.Buy, and what was bought is opened as a
 * reward.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Sells packs of chips for gold.</summary>
public sealed class NotEnoughChipsWindow : AbstractRouletteWindow
{
    RectTransform _packs = null!;

    public override string LocalizedName => "Windows/Shop/Chips";

    protected override void OnActivate()
    {
        base.OnActivate();
        CollectionInstantiator.Update<NotEnoughChipsButton, IBuyChipsModel>(_packs, Model.BuyChipsModels, (button, pack) =>
        {
            button.Data = pack;
            OnClick(button.BuyButton, () => Perform(() => BuyChipsAsync(pack)));
        });
    }

    async Task BuyChipsAsync(IBuyChipsModel pack)
    {
        // Null means that nothing was bought. The window may also have been destroyed during the
        // wait, and the opener needs its manager.
        if (await ChipsPurchase.Buy(pack) is { } chips && this.Alive())
            await new RewardOpener(_manager).Open(chips, showHomeMenu: false, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
    }
}
