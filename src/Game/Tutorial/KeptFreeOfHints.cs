namespace Drayline.UI.Windows;

/// <summary>The player reads its rectangle while a hint is shown, so the hint's character and balloon keep off it.</summary>
public sealed class KeptFreeOfHints : Component;
