using System.Diagnostics;
using Drayline.Core;
using Drayline.Debugging;
using Velmora.Engine.Hosts;
using Velmora.Utils;

namespace Drayline.Bench;

/// <summary>A mile with both trucks, their sounds and the dials, without drawing.</summary>
static class RaceBench
{
    const int Frames = 900;

    public static void Run()
    {
        using var host = HeadlessHost.Start(new HostOptions { Width = 1920, Height = 1080, ContentFolder = ContentFolder.Path });
        RaceRun.Start(new RaceRunOptions { Distance = 1609, DrivesItself = true });
        host.Until(static () => RaceSceneController.Instance?.RaceStatus.Value == RaceStatusEnum.InRace, atMost: 60);

        Measure(host, "first seconds");
        Measure(host, "later");
    }

    static void Measure(HeadlessHost host, string name)
    {
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var (start, longest) = (Stopwatch.GetTimestamp(), TimeSpan.Zero);
        for (var i = 0; i < Frames; i++)
        {
            var frame = Stopwatch.GetTimestamp();
            host.Frame();
            var time = Stopwatch.GetElapsedTime(frame);
            longest = time > longest ? time : longest;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Console.WriteLine(
            $"{name,-14} {Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames:0.000} ms a frame, longest {longest.TotalMilliseconds:0.0} ms, {bytes / Frames} bytes a frame");
    }
}
