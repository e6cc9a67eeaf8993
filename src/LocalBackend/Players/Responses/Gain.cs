/*
 * Returns the profile together with what the operation gave.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record Gain(Profile Profile, ChestContains Contains);
