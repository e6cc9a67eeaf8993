/*
 * Joins the profile, what the roll gave and, as Params, the state after it.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record Roll(Profile Profile, ChestContains Contains, RollState Params);
