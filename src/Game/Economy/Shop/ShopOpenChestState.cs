namespace Drayline.Core.States;

public sealed class ShopOpenChestState() : ComingStepState("ShopOpenChestState");
