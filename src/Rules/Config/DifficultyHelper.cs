/*
 * Grades a race by the player's lead in points over the opponent.
 */
using Drayline.Config;

namespace Velmora.Helpers;

public static class DifficultyHelper
{
    public static Difficulty Calculate(Config config, int playerPoints, int competitorPoint, CarTierEnum competitorTier)
    {
        // Without any configured limits all three are 0: a tie is Easy, one point behind is
        // Extreme.
        var limits = config.TierDifficultyRanges is { } byTier && byTier.TryGetValue(competitorTier, out var own) && own is not null
            ? own
            : config.DifficultyRanges ?? new DifficultyRanges();
        var lead = playerPoints - competitorPoint;
        // The first limit reached decides, so they must fall from Easy to Hard.
        if (lead >= limits.DifferenceForEasy)
            return Difficulty.Easy;
        if (lead >= limits.DifferenceForChallenging)
            return Difficulty.Challenging;
        return lead >= limits.DifferenceForHard ? Difficulty.Hard : Difficulty.Extreme;
    }
}
