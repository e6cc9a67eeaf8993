using System.Diagnostics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.States;
using Drayline.Debugging;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Bench;

/// <summary>
/// Races in a window, with dials and sounds, from the green light to the finish. Without a graphics card the processor draws, so
/// the time it needs for a picture says more than the frames of a busy computer.
/// </summary>
static class PictureBench
{
    /// <summary>As on the home screen of a player who does nothing: no picture is that of the frame before.</summary>
    const string TurningGarage = "GarageTurning";

    static readonly (string Track, string Group)[] runs =
    [
        ("Arizona_Day", "Low"), ("Scrapyard_Day", "Low"), ("Farm_Night", "Low"), ("Festival_Night", "Low"),
        ("Arizona_Day", "Default"), ("Festival_Night", "Default"), ("Garage", "Low"), (TurningGarage, "Low"),
    ];

    /// <summary>Each race has a process of its own, and so its own memory.</summary>
    public static void Run()
    {
        foreach (var (track, group) in runs)
        {
            using var race = Process.Start(Environment.ProcessPath!, ["picture", track, group]);
            race.WaitForExit();
        }
    }

    /// <summary>Sets a race or a room up, and waits until there is something to measure.</summary>
    /// <param name="group">Name of a quality group.</param>
    /// <returns>Whether there still is.</returns>
    static async Task<Func<bool>> Begin(string track, string group)
    {
        var isRace = SceneNames.Tracks.Contains(track);
        if (isRace)
            RaceRun.Start(new RaceRunOptions { Track = track, Level = 5, DrivesItself = true });
        else
            Furnish(track == TurningGarage ? "Garage" : track, turns: track == TurningGarage);
        Choose(group);
        bool IsRacing() => isRace ? RaceSceneController.Instance?.RaceStatus.Value == RaceStatusEnum.InRace : Platform.Clock.Time is > 3 and < 9;
        await Platform.Loop.Until(IsRacing);
        return IsRacing;
    }

    static void Choose(string group)
    {
        var quality = new QualityManager();
        quality.ApplyQualitySettingsGroupInfo(
            LocalDatabase.Read<HardwareConfig>("hardware").QualitySettingsGroupsInfo.QualitySettingsGroups.First(known => known.Name == group));
        GraphicsQuality.Follow(quality, Platform.Graphics);
    }

    /// <summary>The same ten pictures a second in each run, step by step.</summary>
    /// <param name="pictures">A folder for every twentieth of them.</param>
    public static void Profile(string track, string group, string? pictures) => InWindow(async host =>
    {
        if (pictures != null)
            Directory.CreateDirectory(pictures);
        host.FixedFrameTime = 0.1;
        var isRacing = await Begin(track, group);
        var (profile, frames) = (host.Profile = new FrameProfile(), 0);
        for (; isRacing(); frames++)
        {
            await host.Loop.NextFrame(Phase.EndOfFrame);
            if (pictures != null && frames % 20 == 10)
                File.WriteAllBytes(Path.Combine(pictures, $"{track}-{group}-{frames:000}.png"), host.TakePicture());
        }
        foreach (var (step, (milliseconds, triangles)) in profile.Steps)
            Console.WriteLine($"{step,-28} {milliseconds / frames,5:0.0} ms {triangles / frames,6} triangles");
        Console.WriteLine($"{track} {group}: {profile.Steps.Values.Sum(static step => step.Milliseconds) / frames:0.0} ms of all cores a frame");
    });

    /// <summary>A mile of a track, ten steps a second, as one sees it when one wins and when one loses.</summary>
    /// <param name="pictures">A folder for a picture of every half second, from the trucks' way to the line until after the finish.</param>
    public static void Look(string track, string group, bool isAhead, string pictures) => InWindow(async host =>
    {
        const string slow = "T3_Stannard_A_line", fast = "T4_Grendal_G63";
        Directory.CreateDirectory(pictures);
        host.FixedFrameTime = 0.1;
        RaceRun.Start(new RaceRunOptions
        {
            Track = track,
            Distance = 1609,
            Level = 5,
            DrivesItself = true,
            Truck = isAhead ? fast : slow,
            Against = isAhead ? slow : fast,
        });
        Choose(group);
        await Platform.Loop.Until(static () => RaceSceneController.Instance?.RaceStarted == true);
        for (int frames = 0, afterFinish = 0; afterFinish < 50; frames++)
        {
            if (RaceSceneController.Instance?.RaceStatus.Value == RaceStatusEnum.EndRace)
                afterFinish++;
            await host.Loop.NextFrame(Phase.EndOfFrame);
            if (frames % 5 == 0)
                File.WriteAllBytes(Path.Combine(pictures, $"{track}-{(isAhead ? "ahead" : "behind")}-{frames:0000}.png"), host.TakePicture());
        }
    });

    public static void Run(string track, string group) => InWindow(async host =>
    {
        var isRacing = await Begin(track, group);
        var (most, seconds) = (default(RenderCount), new List<double>());
        var (start, processor) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        while (isRacing())
        {
            await host.Loop.NextFrame();
            seconds.Add(Stopwatch.GetElapsedTime(start).TotalSeconds);
            var cost = Platform.Graphics.LastFrame;
            most = new(Math.Max(most.Triangles, cost.Triangles), Math.Max(most.DrawCalls, cost.DrawCalls));
        }
        var spent = (Environment.CpuUsage.TotalTime - processor).TotalMilliseconds / seconds.Count;
        var frames = seconds.Skip(1).Zip(seconds, static (end, begin) => (Length: end - begin, Begin: begin)).Order().ToArray();
        SceneGraphics.GiveMemoryBack();
        var held = Environment.WorkingSet >> 20;
        var worst = seconds.CountBy(static time => (int)time).SkipLast(1).Min(static second => second.Value);
        Console.WriteLine($"{track,-15} {group,-8} {seconds.Count / seconds[^1],4:0} frames a second, {worst,3} in the worst, {spent,5:0.0} ms of all cores a frame, "
            + $"the longest {frames[^1].Length / frames[frames.Length / 2].Length:0.0} times the median, at {frames[^1].Begin:0.00} s, "
            + $"{most.Triangles,6} triangles, {most.DrawCalls,3} calls, {held} MB at the end, {Process.GetCurrentProcess().PeakWorkingSet64 >> 20} at most");
    });

    /// <summary>A room with three trucks, all of them in the picture.</summary>
    static void Furnish(string room, bool turns)
    {
        new SceneObject("scenery").Add<Scenery>().Place = Place.Load(Platform.Content, room);
        foreach (var (truck, x) in new[] { ("T3_Grendal_G63", 0), ("T4_Kesterwood_K61", -7.6f), ("T1_Fairhaul_C12", 7.6f) })
        {
            var spot = new SceneObject("spot").Transform;
            spot.Position = new(x, 0, 0);
            TruckTemplates.Create(truck, spot, isNear: true)!.SetLightEnabledState(CarLightEnableStateEnum.GarageLight);
        }
        var eye = new SceneObject("camera").Add<Camera>().Transform;
        (eye.Position, eye.LocalEuler) = (new(-4, 1.9f, 7), new(0, 160, 0));
        if (turns)
            Platform.Loop.Add(Phase.LateUpdate, () => eye.LocalEuler = new(0, 160 + MathF.Sin(Platform.Clock.Time), 0));
    }

    /// <summary>How long each place takes from its files to the graphics card.</summary>
    public static void LoadPlaces() => InWindow(static async _ =>
    {
        var scenery = new SceneObject("scenery").Add<Scenery>();
        foreach (var name in SceneNames.Tracks.Concat(["Garage", "Store", "TournamentFinished", Place.Studio]))
        {
            var watch = Stopwatch.StartNew();
            using var place = Place.Load(Platform.Content, name);
            scenery.Place = place;
            await scenery.Prepare();
            Console.WriteLine($"{name,-20} {watch.ElapsedMilliseconds,5} ms");
        }
    });

    static void InWindow(Func<WindowHost, Task> measure)
    {
        using var host = new WindowHost(new HostOptions { IgnoresFocus = true });
        var measuring = Task.CompletedTask;
        host.Loop.Add(Phase.EndOfFrame, () =>
        {
            (host.Loop.Clock.VerticalSync, host.Loop.Clock.TargetFrameRate) = (false, 0);
            if (measuring.IsCompleted)
                host.Quit();
        });
        host.Run(() => measuring = measure(host));
        measuring.GetAwaiter().GetResult();
    }
}
