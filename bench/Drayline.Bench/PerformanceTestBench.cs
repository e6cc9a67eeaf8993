using Drayline.Core;
using Drayline.Debugging;
using Velmora.Debugging;
using Velmora.Engine;

namespace Drayline.Bench;

/// <summary>The race that drives itself, in a window: the same truck must win in the same time, and the memory must stay.</summary>
static class PerformanceTestBench
{
    /// <summary>Until then the runtime is still compiling.</summary>
    const int RacesToWarmUp = 3;

    /// <summary>Now and then the track before is still held when a race ends, so the least of a few races counts.</summary>
    const int RacesCompared = 3;
    const double MostGrowth = 0.05;

    public static async Task<bool> Run(int races)
    {
        if (!Debug.IsDebugMode || races < RacesToWarmUp + 2 * RacesCompared)
        {
            Console.WriteLine($"This needs a debug build, and {RacesToWarmUp + 2 * RacesCompared} races or more.");
            return false;
        }
        List<(bool IsWon, float Time, long Memory)> results = [];
        await RaceMemoryBench.InWindow(() => Drive(races, results));

        var growth = (double)results.TakeLast(RacesCompared).Min(static race => race.Memory)
            / results.Skip(RacesToWarmUp).Take(RacesCompared).Min(static race => race.Memory) - 1;
        var spread = results.Max(static race => race.Time) - results.Min(static race => race.Time);
        Console.WriteLine($"{results.Count(static race => race.IsWon)} of {races} won, times within {spread * 1000:0.0} ms, memory grew by {growth:P1}");
        return results.Count(static race => race.IsWon) == races && spread < 0.001 && growth < MostGrowth;
    }

    static async Task Drive(int races, List<(bool, float, long)> results)
    {
        await Platform.Loop.Until(static () => RaceMemoryBench.Phase.StartsWith("MainStore/"));
        Debug.PerformanceTest = PerformanceTestEnum.PerformanceTestWin;
        DebugLevels.Start(DebugLevels.Create("Port_Night", ConfigManager.Config));
        // Memory does not care for smoothness.
        (Platform.Clock.VerticalSync, Platform.Clock.TargetFrameRate) = (false, 5);
        while (results.Count < races)
        {
            await Platform.Loop.Until(static () => RaceMemoryBench.Phase.EndsWith("InRace"));
            await Platform.Loop.Until(static () => RaceMemoryBench.Phase.EndsWith("EndRace"));
            var race = RaceSceneController.Instance!;
            var (time, memory) = (race.LocalCarController!.FinishTime, RaceMemoryBench.WholeMemory());
            results.Add((race.IsLocalPlayerWinner, time, memory));
            Console.WriteLine($"race {results.Count,2}: {time:0.0000} s, {GC.GetTotalMemory(false) / 1e6:0.0} MB of objects, {memory / 1e6:0} MB in all");
        }
        Platform.Application.Quit();
    }
}
