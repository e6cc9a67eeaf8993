/*
 * Times a race that drives itself, frame by frame, and counts what the frames allocate. Run starts
 * one host and one race run and measures twice on them. Measure waits until a race is under way,
 * steps the host itself until the status changes, and prints average, longest frame and
 * allocations.
 */
using System.Diagnostics;
using Drayline.Core;
using Drayline.Debugging;
using Velmora.Engine.Hosts;
using Velmora.Utils;

namespace Drayline.Bench;

/// <summary>Races with both trucks, their sounds and the dials, without drawing.</summary>
static class RaceBench
{
    /// <summary>
    /// Null as long as there is no race scene, so it equals no status and a wait for one goes on.
    /// </summary>
    static RaceStatusEnum? Status => RaceSceneController.Instance?.RaceStatus.Value;

    /// <summary>A mile, twice: the runtime compiles during the first.</summary>
    public static void Run()
    {
        using var host = Start(new RaceRunOptions { Distance = 1609, Level = 2, DrivesItself = true });
        Measure(host, "first race");
        // Nothing here starts another race: this call waits on the same host until the status is
        // InRace again.
        Measure(host, "second race");
    }

    static HeadlessHost Start(RaceRunOptions options)
    {
        var host = HeadlessHost.Start(new HostOptions { Width = 1920, Height = 1080, ContentFolder = ContentFolder.Path });
        RaceRun.Start(options);
        return host;
    }

    static void Measure(HeadlessHost host, string name)
    {
        host.Until(static () => Status == RaceStatusEnum.InRace, atMost: 60);
        var (frames, allocating, bytes, total, longest) = (0, 0, 0L, 0.0, 0.0);
        // The status is read before each frame, so the frame that ends the race is still counted.
        for (; Status == RaceStatusEnum.InRace; frames++)
        {
            // Counts this thread only; what other threads allocate meanwhile is left out.
            var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            host.Frame();
            var (time, taken) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - before);
            (total, longest) = (total + time, Math.Max(longest, time));
            (bytes, allocating) = (bytes + taken, allocating + (taken > 0 ? 1 : 0));
        }
        Console.WriteLine(
            $"{name,-12} {total / frames:0.000} ms a frame, longest {longest:0.0} ms; {allocating} of {frames} frames allocate, {bytes} bytes in all");
    }
}
