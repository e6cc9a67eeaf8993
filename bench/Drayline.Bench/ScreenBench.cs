/*
 * Measures what the user interface costs per frame for one crowded screen under different kinds of
 * change. Run builds a grid of cells, prints how much there is to draw, and passes Measure one
 * small change after another to make before each frame. All measurements share the same screen and
 * host, so what one leaves behind is there for the next.
 */
using System.Diagnostics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Bench;

/// <summary>A screen of 300 pictures and 100 texts: at rest, with running numbers, fading, scrolling, and laid out anew.</summary>
static class ScreenBench
{
    /// <summary>
    /// Each of the 100 cells has a panel, two icons and a text, which makes the 300 pictures and
    /// 100 texts. The warmup frames are run but not measured.
    /// </summary>
    const int Cells = 100, Warmup = 2000, Frames = 1000;

    public static void Run()
    {
        using var host = HeadlessHost.Start();
        var canvas = Make<Canvas>(null);
        var group = canvas.Object.Add<CanvasGroup>();
        var grid = Make<Grid>(canvas);
        (grid.Cell, grid.Gap, grid.Padding) = (new(170, 90), 12, new(48));
        var texts = new List<Text>();
        for (var i = 0; i < Cells; i++)
        {
            var cell = Make<Panel>(grid);
            cell.Style = "cell";
            var row = Make<Row>(cell);
            (row.Gap, row.Padding) = (8, new(12));
            var icon = Make<Icon>(row);
            (icon.Name, icon.Size) = (i % 2 == 0 ? "engine" : "turbo", 40);
            texts.Add(Make<Text>(row));
            texts[^1].Text = $"Part {i}";
            var star = Make<Icon>(row);
            (star.Name, star.Size) = ("star", 24);
        }
        host.Frame(3);
        var painter = new CountingPainter();
        Platform.Ui.Draw(painter);
        Console.WriteLine($"{painter.DrawCalls} draw calls, {painter.Quads} quads");

        Measure(host, "at rest", static _ => { });
        // Switches between two texts, so that the value is a different one in every frame.
        Measure(host, "one number runs", i => texts[0].Text = i % 2 == 0 ? "1:23.4" : "1:23.5");
        // Runs from 0.5 up to 0.896 and starts over every 100 frames. The last value stays for the
        // measurements that follow.
        Measure(host, "all fades", i => group.Alpha = 0.5f + i % 100 / 250f);
        Measure(host, "all moves", i => ((RectTransform)grid.Transform).AnchoredPosition = new(i % 50, 0));
        Measure(host, "all texts change", i => texts.ForEach(text => text.Text = i % 2 == 0 ? "12,450" : "12,460"));
    }

    static void Measure(HeadlessHost host, string name, Action<int> change)
    {
        for (var i = 0; i < Warmup; i++)
        {
            change(i);
            host.Frame();
        }
        // Read after the warmup, so that compiling and first-time allocations there stay out of
        // the result.
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Frames; i++)
        {
            change(i);
            host.Frame();
        }
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames;
        // A whole-number division: fewer than 1000 bytes over all 1000 frames print as 0.
        Console.WriteLine($"{name,-18} {time,7:0.000} ms a frame, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames,6} bytes");
    }

    static T Make<T>(Component? parent) where T : Component, new() =>
        new SceneObject(typeof(T).Name, parent?.Transform, transform: new RectTransform()).Add<T>();
}
