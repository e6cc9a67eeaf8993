/*
 * Identifies a team by id and name, with its access type as text.
 */
namespace Drayline.LocalBackend.Players;

sealed record Team(string ID, string Name, string AccessType);
