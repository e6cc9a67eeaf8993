/*
 * States of the shop and of purchases that add only names, and for some the previous-state mark,
 * to their base classes.
 */
namespace Drayline.Core.States;

/// <summary>Offers, chests, gold and cash.</summary>
public sealed class ShopState() : ComingState("Shop", isPreviousState: true);

public sealed class ShopWindowState() : DraylineState("ShopWindowState");
public sealed class ShopOpenChestState() : ComingStepState("ShopOpenChestState");
public sealed class BuyIAPState() : ComingState("Buy IAP State", isPreviousState: true);
