namespace Drayline.Core.States;

public sealed class FreeChestShopTutorialState() : ComingTutorialState("FreeChestShopTutorialState");
