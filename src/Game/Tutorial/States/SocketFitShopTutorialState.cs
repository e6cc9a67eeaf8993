namespace Drayline.Core.States;

public sealed class SocketFitShopTutorialState() : ComingTutorialState("SocketFitShopTutorialState");
