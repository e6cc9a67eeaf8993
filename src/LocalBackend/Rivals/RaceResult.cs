using Drayline.Profiles;

namespace Drayline.LocalBackend.Rivals;

/// <summary>Somebody's best race in a tournament.</summary>
/// <param name="Racer">Id of a player or a rival.</param>
/// <param name="Truck">Its key.</param>
sealed record RaceResult(string Racer, int TimeMs, string Name, Avatar Avatar, string Truck, string Replay, string Look);
