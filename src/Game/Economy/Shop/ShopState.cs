namespace Drayline.Core.States;

/// <summary>Offers, chests, gold and cash.</summary>
public sealed class ShopState() : ComingState("Shop", isPreviousState: true);
