namespace Drayline.Core.States;

public sealed class SocketFitPartSetupWindowTutorialState() : ComingTutorialState("SocketFitPartSetupWindowTutorialState");
