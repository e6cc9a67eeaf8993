namespace Drayline.Core.States;

public sealed class SocketFitAfterPartSetupTutorialState() : ComingTutorialState("SocketFitAfterPartSetupTutorialState");
