namespace Drayline.Core.States;

/// <summary>Shows one hint and is done when the player has followed it.</summary>
public abstract class AbstractTutorialState(string name) : DraylineState(name);

public sealed class HomeMenuTutorialsState() : DraylineState("HomeMenuTutorialsState");

public sealed class RaceSelectionTutorialsState() : DraylineState("RaceSelectionTutorialsState");

public sealed class ShopTutorialsState() : DraylineState("ShopTutorialsState");
