namespace Drayline.Core.States;

/// <summary>The hall with nothing over it, for a pop-up that brings all it needs. Nothing in the game uses it today.</summary>
public sealed class PopupGarageState() : AbstractGarageState("Popup Garage State");
