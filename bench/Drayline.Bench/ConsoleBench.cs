/*
 * Measures what a frame costs in time and allocated bytes, first without a console and then with
 * one that is installed but closed, so that the two lines can be compared. In between it times two
 * openings, the first apart from the second.
 */
using System.Diagnostics;
using Drayline.Debugging;
using Velmora.Engine;
using Velmora.Engine.Debugging;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;

namespace Drayline.Bench;

/// <summary>The console with all its options and nothing else, without drawing.</summary>
static class ConsoleBench
{
    const int Frames = 10_000;

    public static void Run()
    {
        using var game = HeadlessHost.Start(new HostOptions { Width = 1024, Height = 576, ContentFolder = Velmora.Utils.ContentFolder.Path });
        // A game has its fonts and sprites before anybody opens the console.
        _ = Platform.Ui.Content;
        Measure("without a console");

        Platform.Console = new DebugConsole();
        DebugOptions.OnStartup();
        foreach (var time in new[] { "first", "second" })
        {
            var watch = Stopwatch.StartNew();
            game.Key(Key.F1);
            Console.WriteLine($"opened the {time} time in {watch.ElapsedMilliseconds} ms");
            // Closes the console again, so that the next pass really opens it and the last
            // measurement finds it closed.
            game.Key(Key.F1);
        }
        Measure("closed");

        void Measure(string what)
        {
            // These frames run before the counters are read, so one-time work in them is not
            // counted.
            game.Frame(100);
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            game.Frame(Frames);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            Console.WriteLine($"{what}: {Stopwatch.GetElapsedTime(start).TotalMicroseconds / Frames:0.0} µs a frame, {bytes} bytes in {Frames} frames");
        }
    }
}
