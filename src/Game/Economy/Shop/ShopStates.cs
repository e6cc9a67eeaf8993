using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Offers, chests, gold and cash.</summary>
public sealed class ShopState() : ComingState("Shop", isPreviousState: true)
{
    /// <summary>Whoever was sent here by a price that he cannot pay hears at least why.</summary>
    protected override Task _Say() => DraylineBlackboard.IsShowNotEnoughMessage
        ? Managers.Store.ShowNotEnoughWindowAsync(forGold: DraylineBlackboard.TabToOpen == ShopTab.Gold, amount: 0)
        : base._Say();
}

public sealed class ShopWindowState() : DraylineState("ShopWindowState");
public sealed class ShopOpenChestState() : ComingStepState("ShopOpenChestState");
public sealed class BuyIAPState() : ComingState("Buy IAP State", isPreviousState: true);
