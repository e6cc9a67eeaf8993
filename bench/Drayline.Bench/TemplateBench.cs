/*
 * Measures how long each window takes to build from its template, once cold and then repeatedly.
 * Run goes through the window templates by name, builds and destroys each under one canvas, prints
 * only the slow ones and ends with the sums over all of them.
 */
using System.Diagnostics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Bench;

/// <summary>Builds every window from its template: the first time, with reading the file, and again.</summary>
static class TemplateBench
{
    const int Times = 20;

    public static void Run()
    {
        // The templates name the game's own classes.
        System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(typeof(Drayline.UI.Window).TypeHandle);
        using var host = HeadlessHost.Start();
        var canvas = new SceneObject("canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        double first = 0, again = 0;
        var windows = Platform.Content.Names.Where(static name => name.StartsWith("windows/", StringComparison.Ordinal)).Order().ToList();
        foreach (var name in windows)
        {
            var path = Path.ChangeExtension(name, null);
            double Build()
            {
                var start = Stopwatch.GetTimestamp();
                var made = Platform.Templates.Create(path, canvas.Transform);
                var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                // Stands after the clock is read, so taking the window down is not counted, and
                // each build begins with an empty canvas.
                made.DestroyNow();
                return time;
            }
            var cold = Build();
            // Index 10 of 20 sorted times is the upper of the two middle ones, so a single slow
            // build does not shift the result.
            var warm = Enumerable.Range(0, Times).Select(_ => Build()).Order().ElementAt(Times / 2);
            (first, again) = (first + cold, again + warm);
            // Windows below both bounds are not listed, but they are in the sums.
            if (warm > 1 || cold > 20)
                Console.WriteLine($"{path,-44} first {cold,6:0.0} ms, again {warm,6:0.0} ms");
        }
        Console.WriteLine($"all {windows.Count} windows {first,27:0} ms, again {again,6:0} ms");
    }
}
