namespace Drayline.Customization;

/// <summary>An entry of the level above, as a tab.</summary>
/// <param name="Open">Does what a click on its cell would.</param>
/// <param name="Locked">The category that it stands for, when that cannot be opened.</param>
public sealed record ParkedEntry(string Name, bool IsOpen, Action Open, IUICustomizationCategory? Locked = null);
