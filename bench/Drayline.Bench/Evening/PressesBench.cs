/*
 * Lets a random player press through a career and reports the states it came to. Run plays the
 * given point or else each one, and passes if none fails. It counts the failures instead of
 * stopping at the first, so a later point is still played.
 */
using System.Diagnostics;

namespace Drayline.Bench.Evening;

/// <summary>Long evenings of random presses, from several points of the career.</summary>
static class PressesBench
{
    /// <param name="start">None: from each point, one after the other.</param>
    public static bool Run(int presses, int seed, CareerPoint? start) =>
        (start is { } one ? [one] : Enum.GetValues<CareerPoint>()).Count(point => !Play(presses, seed, point)) == 0;

    static bool Play(int presses, int seed, CareerPoint point)
    {
        var watch = Stopwatch.StartNew();
        try
        {
            Evenings.Play(point, isTold: false, player =>
            {
                // Gives each point its own sequence: seed 3 with a point of value 2 becomes 32.
                var presser = new RandomPressPlayer(player, seed * 10 + (int)point);
                presser.Play(presses);
                Console.WriteLine($"{point}, seed {seed}: {presses} presses in {presser.Visits.Count} states, {player.Connection.LostCalls} of "
                    + $"{player.Connection.Calls} calls lost, no error, no dead end, the accounts agree ({watch.Elapsed.TotalSeconds:0} s)");
                foreach (var (state, count) in presser.Visits)
                    Console.WriteLine($"{count,8} {state}");
            });
            return true;
        }
        catch (InvalidOperationException failure)
        {
            Console.WriteLine($"{point}, seed {seed}: {failure}");
            return false;
        }
    }
}
