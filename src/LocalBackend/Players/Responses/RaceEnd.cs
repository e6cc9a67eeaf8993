/*
 * Splits the outcome of a race into its pay, Reward, and its contents, Contains.
 */
using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

sealed record RaceEnd(Profile Profile, RaceReward Reward, ChestContains Contains);
