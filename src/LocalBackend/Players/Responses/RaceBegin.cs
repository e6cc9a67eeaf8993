/*
 * Answers the start of a race with the profile and a replay as text.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record RaceBegin(Profile Profile, string Replay);
