namespace Drayline.Core.States;

public sealed class RoulettePopupState() : ComingPopupState("RoulettePopupState");
