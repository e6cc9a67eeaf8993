namespace Drayline.LocalBackend.Identity;

/// <summary>Who sent a signed request.</summary>
/// <param name="IsGuest">An installation that has not said yet which player it belongs to.</param>
readonly record struct Caller(string Identity, bool IsGuest);
