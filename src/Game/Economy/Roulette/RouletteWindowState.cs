namespace Drayline.Core.States;

public sealed class RouletteWindowState() : ComingState("RouletteWindow", isPreviousState: true);
