/*
 * Sorts races into classes by number: DifficultyHelper grades the player's lead in points over the
 * opponent, and RaceDistanceHelper turns metres into a nominal length. Both test their limits in
 * order and take the first that fits.
 */
using Drayline.Config;

namespace Velmora.Helpers;

public enum Difficulty
{
    Easy,
    Challenging,
    Hard,
    Extreme,
}

public enum RaceDistanceTypeEnum
{
    EighthMile,
    QuarterMile,
    HalfMile,
    Mile,
}

public static class DifficultyHelper
{
    public static Difficulty Calculate(Config config, int playerPoints, int competitorPoint, CarTierEnum competitorTier)
    {
        // The limits of the opponent's tier win; a missing map, tier or entry falls back to the
        // common limits, then to the defaults.
        var limits = config.TierDifficultyRanges is { } byTier && byTier.TryGetValue(competitorTier, out var own) && own is not null
            ? own
            : config.DifficultyRanges ?? new DifficultyRanges();
        var lead = playerPoints - competitorPoint;
        // Relies on limits that fall from easy to hard: with 50, 20 and -10, a lead of 30 is
        // Challenging.
        if (lead >= limits.DifferenceForEasy)
            return Difficulty.Easy;
        if (lead >= limits.DifferenceForChallenging)
            return Difficulty.Challenging;
        return lead >= limits.DifferenceForHard ? Difficulty.Hard : Difficulty.Extreme;
    }
}

public static class RaceDistanceHelper
{
    /// <param name="distance">Metres.</param>
    public static RaceDistanceTypeEnum Calculate(int distance) => distance switch
    {
        < 202 => RaceDistanceTypeEnum.EighthMile,
        < 403 => RaceDistanceTypeEnum.QuarterMile,
        < 805 => RaceDistanceTypeEnum.HalfMile,
        _ => RaceDistanceTypeEnum.Mile,
    };
}
