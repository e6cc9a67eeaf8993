using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Offers, chests, gold and cash.</summary>
public sealed class ShopState() : AbstractGarageState("Shop", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // A pop-up that led here has had its say, and a purchase cannot be gone back to.
        if (ToPreviousConnection.Target is PopupState or BuyIAPState)
            ToPreviousConnection.Target = Machine!.StartState;

        var window = Managers.Windows.GetWindow<ShopWindow>();
        window.SetHighlightedOffer(DraylineBlackboard.OfferId);
        if (DraylineBlackboard.IsShowNotEnoughMessage)
            window.ShowNotEnoughMessage(DraylineBlackboard.TabToOpen);
        DraylineBlackboard.IsShowNotEnoughMessage = false;
    }
}
