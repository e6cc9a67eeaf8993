namespace Drayline.Core.States;

public sealed class RouletteBannerWindowState() : ComingState("RouletteBannerWindow", isPreviousState: true);
