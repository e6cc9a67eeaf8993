namespace Drayline.Core.States;

public sealed class RoulettePopupCondition : ComingCondition;
