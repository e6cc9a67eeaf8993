namespace Drayline.Core.States;

public sealed class PaintsMenuState() : ComingState("Paints Menu");
