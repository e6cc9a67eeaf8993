using System.Diagnostics;
using System.Numerics;
using Drayline.Core;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Bench;

/// <summary>
/// Drives two trucks down several tracks in a window and counts frames. Without a graphics card the processor draws, so the time it
/// needs for a picture says more than the frames of a busy computer.
/// </summary>
static class PictureBench
{
    const int Warmup = 30, Measured = 240;
    const float Speed = 30;

    static readonly (string Track, bool IsRich)[] runs =
    [
        ("Arizona_Day", false), ("Port_Day", false), ("Scrapyard_Day", false), ("Farm_Night", false), ("Festival_Night", false),
        ("Arizona_Day", true), ("Festival_Night", true),
    ];

    public static void Run()
    {
        using var host = new WindowHost(new HostOptions { IgnoresFocus = true });
        Console.WriteLine($"{host.Graphics}, {Environment.ProcessorCount} cores");
        host.Run(() =>
        {
            host.Loop.Clock.VerticalSync = false;
            host.Loop.Clock.TargetFrameRate = 0;
            _ = Measure(host);
        });
    }

    static async Task Measure(WindowHost host)
    {
        var scenery = new SceneObject("scenery").Add<Scenery>();
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 54;
        foreach (var (track, isRich) in runs)
        {
            var watch = Stopwatch.StartNew();
            using var place = Place.Load(Platform.Content, track);
            scenery.Place = place;
            scenery.LayOut(804);
            await scenery.Prepare();
            var loading = watch.ElapsedMilliseconds;
            Platform.Graphics.Settings.Choose(isRich);
            Platform.Graphics.Renderer.IsFast = !isRich;
            SceneObject[] lanes = [Start("T3_Grendal_G63", -2), Start("T2_Kesterwood_K61", 2)];

            var (triangles, calls, processor) = (0, 0, TimeSpan.Zero);
            for (var frame = -Warmup; frame < Measured; frame++)
            {
                if (frame == 0)
                {
                    watch.Restart();
                    processor = Process.GetCurrentProcess().TotalProcessorTime;
                }
                var x = 150 + (frame + Warmup) * Speed / 60;
                lanes[0].Transform.Position = new(x, 0, -2);
                lanes[1].Transform.Position = new(x - 3, 0, 2);
                camera.Transform.Position = new(x + 4.6f, 1.4f, -8.6f);
                camera.Transform.Rotation = PlacePoint.Towards(new Vector3(x - 2, 1.8f, -2) - camera.Transform.Position);
                Platform.Graphics.SpeedBlur = 0.9f;
                await host.Loop.NextFrame();
                triangles = Math.Max(triangles, Platform.Graphics.LastFrame.Triangles);
                calls = Math.Max(calls, Platform.Graphics.LastFrame.DrawCalls);
            }
            var spent = (Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / Measured;
            Console.WriteLine($"{track,-15} {(isRich ? "rich" : "low "),-5} {Measured / watch.Elapsed.TotalSeconds,5:0} frames a second "
                + $"{spent,5:0} ms of all cores a frame {triangles,7} triangles {calls,4} calls   loaded in {loading} ms");
            foreach (var lane in lanes)
                lane.DestroyNow();
        }
        host.Quit();
    }

    static SceneObject Start(string truck, float z)
    {
        var lane = new SceneObject("lane");
        lane.Transform.Position = new(150, 0, z);
        lane.Transform.LocalEuler = new(0, 90, 0);
        var rig = TruckTemplates.Create(truck, lane.Transform, isNear: false)!;
        rig.SetActiveAllParticleSystem(true);
        rig.SetLightEnabledState(
            Platform.Graphics.Lighting.IsNight ? CarLightEnableStateEnum.NightLight : CarLightEnableStateEnum.DayLight);
        return lane;
    }
}
