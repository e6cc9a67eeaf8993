/*
 * Holds the client's own account of a race, read from the RaceStatistics record and not checked
 * here; RaceResolvers and TournamentResolvers judge it.
 */
using Drayline.LocalBackend.Graph;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>A race as the client reports it.</summary>
readonly record struct RaceReport(bool Win, bool PerfectStart, int PerfectShifts, int GoodShifts, int TimeMs)
{
    public static RaceReport Read(Arguments args) => args.Record("RaceStatistics") is var race
        ? new RaceReport(race.Flag("Win"), race.Flag("PerfectStart"), race.Number("PerfectShifts"), race.Number("GoodShifts"), race.Number("Time"))
        : default;
}
