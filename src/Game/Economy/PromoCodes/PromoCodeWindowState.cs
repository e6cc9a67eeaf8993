namespace Drayline.Core.States;

public sealed class PromoCodeWindowState() : ComingState("PromoCodeWindow", isPreviousState: true);
