namespace Drayline.Core.States;

public sealed class SocketFitUpgradesWindowSlotTutorialState() : ComingTutorialState("SocketFitUpgradesWindowSlotTutorialState");
