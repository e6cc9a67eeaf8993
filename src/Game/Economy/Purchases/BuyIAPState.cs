namespace Drayline.Core.States;

public sealed class BuyIAPState() : ComingState("Buy IAP State", isPreviousState: true);
