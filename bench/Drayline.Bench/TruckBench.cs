/*
 * Prints for each truck the quarter mile time and index without upgrades and with all of them,
 * then how long the computer takes for one such run. Both parts call the same measurement; the
 * second repeats it over all trucks for 200 rounds, with stock trucks only.
 */
using System.Diagnostics;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Bench;

/// <summary>Drives every truck of the game over an off-screen quarter mile and prints how fast truck and computer were.</summary>
static class TruckBench
{
    public static void Run()
    {
        var config = Documents.Config;
        var stock = new CarUpgradeSetup();
        var full = new CarUpgradeSetup();
        // Sets each valid upgrade to its highest level, while the stock setup stays as it was
        // created.
        foreach (var component in CarUpgrades.ValidUpgrades)
            full.UpgradeStatus[component] = UpgradeInfo.NUM_UPGRADE_LEVELS;

        Console.WriteLine($"{"truck",-34}{"stock",8}{"index",6}{"full",9}{"index",6}");
        foreach (var (key, truck) in config.Cars)
        {
            var (before, after) = (TruckPerformance.Measure(truck, stock), TruckPerformance.Measure(truck, full));
            Console.WriteLine($"{key,-34}{before.QuarterMileTime,8:0.000}{before.Index,6}{after.QuarterMileTime,9:0.000}{after.Index,6}");
        }

        // The first rounds let the runtime compile the loop.
        var best = double.MaxValue;
        long bytes = 0;
        for (var round = 0; round < 200; round++)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            foreach (var truck in config.Cars.Values)
                TruckPerformance.Measure(truck, stock);
            // The average over all trucks in one round; the fastest round counts, as the least
            // disturbed one.
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds / config.Cars.Count);
            // Overwritten in each round, so the last one is printed, when compiling is long done.
            // As a whole-number division it needs at least one truck.
            bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / config.Cars.Count;
        }
        Console.WriteLine($"one quarter mile: {best:0.000} ms, {bytes} bytes");
    }
}
