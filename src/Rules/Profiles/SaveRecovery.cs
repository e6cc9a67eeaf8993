namespace Drayline.Profiles;

/// <summary>What the game's own backend had to do about a damaged saved game.</summary>
/// <param name="SetAside">The path under which the damaged file is kept; empty when there was none to keep.</param>
public sealed record SaveRecovery(SaveLoss Loss, string SetAside);
