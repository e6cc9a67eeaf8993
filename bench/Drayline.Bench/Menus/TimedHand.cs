using System.Diagnostics;
using System.Globalization;
using Drayline.Core;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.UI;

namespace Drayline.Bench.Menus;

/// <summary>Presses buttons in a real window and says how long the player waits after each.</summary>
/// <param name="pictures">Folder for a picture of each screen; none takes none.</param>
sealed class TimedHand(WindowHost host, string? pictures)
{
    /// <summary>Seconds that a player may wait: for a sign of life, for a window, for another scene.</summary>
    public const double ForChange = 0.1, ForWindow = 0.6, ForScene = 2;

    /// <summary>Seconds after which something is taken never to come.</summary>
    const double Patience = 30;

    int taken;

    /// <summary>Clicks that took longer than they may.</summary>
    public int Late { get; private set; }

    /// <summary>Megabytes of the whole game after the click that left the most.</summary>
    public long MostMemory { get; private set; }

    public static void PrintHead() => Console.WriteLine($"{"milliseconds",-34} {"change",7} {"usable",7} {"longest frame",14} {"loop's work",12} {"megabytes",10} {"managed",8}");

    /// <param name="button">Path of what is pressed.</param>
    /// <param name="usable">Path of the button that the player wants next.</param>
    public async Task Click(string name, string button, string usable, double aim = ForWindow)
    {
        await Until(button);
        await Measure(name, ScreenReader.Find(button)!.Get<Control>()!.Submit, usable, aim);
    }

    public Task Back(string name, string usable, double aim = ForWindow) => Measure(name, static () => Managers.Windows.OnBackKey(), usable, aim);

    /// <summary>A change counts when its frame has been drawn; the look of the pressed button is none.</summary>
    public async Task Measure(string name, Action press, string usable, double aim = ForWindow)
    {
        // Where a real click arrives.
        await host.Loop.Next(Phase.BeforeUpdate);
        var before = Screen();
        var watch = Stopwatch.StartNew();
        double? change = null;
        double longest = 0, last = 0;
        var work = WorkOfTheLoop();
        press();
        do
        {
            await host.Loop.EndOfFrame();
            var now = watch.Elapsed.TotalSeconds;
            (longest, last) = (Math.Max(longest, now - last), now);
            if (change is null && Screen() != before)
                change = now;
            GiveUpAfter(watch, usable);
        }
        while (change is null || !CanPress(usable));

        var isLate = change > ForChange || last > aim;
        Late += isLate ? 1 : 0;
        work = WorkOfTheLoop() - work;
        var memory = Environment.WorkingSet >> 20;
        MostMemory = Math.Max(MostMemory, memory);
        Console.WriteLine($"{name,-34} {change * 1000,7:0} {last * 1000,7:0} {longest * 1000,14:0} {work * 1000,12:0} {memory,10} {GC.GetGCMemoryInfo().TotalCommittedBytes >> 20,8}{(isLate ? "  late" : "")}");
        await Look(name);
    }

    /// <summary>Lets the screen come to rest, as a player does who reads it.</summary>
    public async Task Look(string name, double seconds = 0.8)
    {
        await host.Loop.Delay(seconds, Platform.Clock.RealTime);
        if (pictures is null)
            return;
        await host.Loop.EndOfFrame();
        Directory.CreateDirectory(pictures);
        File.WriteAllBytes(Path.Combine(pictures, $"{++taken:00} {name}.png".Replace(' ', '_')), host.TakePicture());
        await host.Loop.NextFrame();
    }

    public Task Until(string button) => Until(() => CanPress(button), button);

    public Task Until(Func<bool> isThere, string what)
    {
        var watch = Stopwatch.StartNew();
        return Wait();

        async Task Wait()
        {
            while (!isThere())
            {
                GiveUpAfter(watch, what);
                await host.Loop.NextFrame();
            }
        }
    }

    /// <summary>Seconds that this thread has computed, which other programs do not stretch. Only Linux tells.</summary>
    static double? WorkOfTheLoop()
    {
        const string account = "/proc/thread-self/schedstat";
        return File.Exists(account) ? double.Parse(File.ReadAllText(account).Split(' ')[0], CultureInfo.InvariantCulture) / 1e9 : null;
    }

    static void GiveUpAfter(Stopwatch watch, string what)
    {
        if (watch.Elapsed.TotalSeconds > Patience)
            throw new TimeoutException($"{what} did not come.\n{ScreenReader.Tree()}");
    }

    public static bool CanPress(string path) => ScreenReader.Find(path) is { } found && found.Get<Control>() is not { IsInteractable: false }
        && HitTest.At(ScreenReader.PlaceOf(found)) is { } hit && (hit == found || hit.GetAbove<Control>()?.Object == found);

    /// <summary>Which pictures and texts are on the screen. Running times do not count.</summary>
    static int Screen()
    {
        var sum = new HashCode();
        foreach (var graphic in Managers.Windows.MenuCanvas.Object.GetAllBelow<Graphic>())
        {
            sum.Add(graphic);
            sum.Add((graphic as Image)?.Sprite);
            if (graphic.Get<UI.UITimerValue>() is null)
                sum.Add((graphic as Text)?.Text);
        }
        foreach (var group in Managers.Windows.MenuCanvas.Object.GetAllBelow<CanvasGroup>())
            sum.Add(group.Alpha > 0);
        return sum.ToHashCode();
    }
}
