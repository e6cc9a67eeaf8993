/*
 * Describes a rival by id, time, nickname, avatar and truck looks.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record Opponent(string UserID, int Time, string Nickname, Avatar Avatar, string TruckVisuals);
