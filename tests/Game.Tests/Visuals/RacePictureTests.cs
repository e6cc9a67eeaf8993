/*
 * Draws race scenes through a headless host and checks what comes of it: triangles, draw calls,
 * HDR, the sun's flare and the mirror's texture. Each test loads a Place, hands it to a Scenery,
 * adds a Camera and draws through the static Platform, whose LastFrame is read right after a
 * picture. xunit builds the class anew for each case, so the host starts before the test's body
 * and is disposed after it, later than the place.
 */
using System.Numerics;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Visuals;

/// <summary>What the pictures of a race cost, counted without drawing them.</summary>
public sealed class RacePictureTests : IDisposable
{
    const int MostTriangles = 60_000, MostDrawCalls = 150;

    readonly HeadlessHost host = HeadlessHost.Start();

    public void Dispose() => host.Dispose();

    public static TheoryData<string> Tracks =>
    [
        "Arizona_Day", "Arizona_Night", "Farm_Day", "Farm_Night", "Festival_Day", "Festival_Night", "Port_Day", "Port_Night",
        "Scrapyard_Day", "Scrapyard_SunLow",
    ];

    [Theory]
    [MemberData(nameof(Tracks))]
    public void EveryPictureOfARaceStaysWithinItsBudget(string track)
    {
        using var place = Place.Load(Platform.Content, track, hasPictures: false);
        var scenery = new SceneObject("scenery").Add<Scenery>();
        scenery.Place = place;
        Platform.Graphics.Choose(isRich: true);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 60;
        // The two heaviest ones there are on tracks, each with a trailer.
        SceneObject[] lanes = [Drive("T5_Kesterwood_K80", -2), Drive("T3_Kesterwood_K61", 2)];
        host.Frame();

        var costs = new List<(RenderCount Cost, string Where)>();
        // At 201 m the camera stops at x = -20, 17 and so on up to 350. That is eleven places with
        // three looks each, so 33 pictures, and longer races give more.
        foreach (var distance in new[] { 201f, 402f, 804f, 1609f })
        {
            scenery.LayOut(distance);
            for (var x = -20f; x < distance + 150; x += 37)
                foreach (var look in new[] { new Vector3(1, -0.05f, 0), new Vector3(-1, -0.05f, 0), new Vector3(-0.6f, 0, 0.8f) })
                {
                    // The lanes move before each look, not once per place, so the particles are
                    // simulated by another 0.3 for each picture.
                    foreach (var lane in lanes)
                        Move(lane, x);
                    // The camera backs off six units against its look from a point beside the
                    // lanes. Looking ahead, it stands at (x - 6, 2.5, -6.5).
                    camera.Transform.Position = new Vector3(x, 2.2f, -6.5f) - look * 6;
                    camera.Transform.Rotation = PlacePoint.Towards(look);
                    Platform.Graphics.MotionBlur.Intensity = 1;
                    Platform.Graphics.DrawFrame(new(1280, 720));
                    costs.Add((Platform.Graphics.LastFrame, $"{distance} m, at {x} m towards {look}"));
                }
        }
        // The picture with the most triangles need not be the one with the most draw calls, so
        // each limit is held against its own worst picture.
        var (heaviest, busiest) = (costs.MaxBy(picture => picture.Cost.Triangles), costs.MaxBy(picture => picture.Cost.DrawCalls));
        TestContext.Current.TestOutputHelper?.WriteLine($"{heaviest.Cost.Triangles} triangles, {busiest.Cost.DrawCalls} draw calls");
        // The lower bound keeps a scene that is nearly empty from passing as a cheap one.
        Assert.True(heaviest.Cost.Triangles is > 20_000 and <= MostTriangles && busiest.Cost.DrawCalls <= MostDrawCalls, $"{heaviest}; {busiest}");
    }

    [Theory]
    [MemberData(nameof(Tracks))]
    public void TheStartsLightsAreGoneOnceTheRacesCameraHasPassedThem(string track)
    {
        using var place = Place.Load(Platform.Content, track, hasPictures: false);
        var scenery = new SceneObject("scenery").Add<Scenery>();
        scenery.Place = place;
        scenery.Object.Add<StartTree>();
        var camera = new SceneObject("camera").Add<Camera>();
        // Below x = 9 the camera looks ahead, and from there on it looks back, so 4 and 15 see the
        // start from its two sides.
        int Triangles(float x)
        {
            camera.Transform.Position = new(x, 1.2f, -2);
            camera.Transform.Rotation = PlacePoint.Towards(new(x < 9 ? 1 : -1, 0, 0.3f));
            // Far things have all got their pictures by then, which count too.
            host.Frame(20);
            return Platform.Graphics.LastFrame.Triangles;
        }

        RaceEventsHelper.PreCountdown();
        // Both counts must be taken before the countdown reaches 0, as they are the base for the
        // differences below.
        var (ahead, behind) = (Triangles(4), Triangles(15));
        RaceEventsHelper.RaceCountdown(0);
        // The view from before the start may change by ten triangles at most, while the view back
        // must lose the 1000 to 1500 that the lights take.
        Assert.InRange(ahead - Triangles(4), -10, 10);
        Assert.InRange(behind - Triangles(15), 1000, 1500);
    }

    /// <summary>
    /// Truck and trailer hang below one lane, so shifting the lane carries both and Move finds both
    /// rigs. The lane keeps its z, since Move changes X alone.
    /// </summary>
    static SceneObject Drive(string truck, float z)
    {
        var lane = new SceneObject("lane");
        lane.Transform.Position = new(0, 0, z);
        lane.Transform.LocalEuler = new(0, 90, 0);
        foreach (var name in new[] { truck, "T2_trailer_open_wood" })
        {
            var rig = TruckTemplates.Create(name, lane.Transform, isNear: false)!;
            rig.SetActiveAllParticleSystem(true);
            rig.SetLightEnabledState(CarLightEnableStateEnum.NightLight);
        }
        return lane;
    }

    /// <summary>At full speed, with all that can smoke and burn.</summary>
    static void Move(SceneObject lane, float x)
    {
        lane.Transform.Position = lane.Transform.Position with { X = x };
        foreach (var rig in lane.GetAllBelow<CarVisuals>())
        {
            rig.UpdateWheelRotation(60, 1, 1);
            rig.UpdateWheelPosition(0.02f, 50);
            rig.UpdateThrottleEffects(1, 1);
        }
        foreach (var system in lane.GetAllBelow<ParticleSystem>())
            system.Simulate(0.3f);
    }

    /// <summary>
    /// The cases differ in x alone. Height, side and direction stay the same, so the scenery around
    /// each place decides whether the flare shows.
    /// </summary>
    [Theory]
    [InlineData(33, false)]
    [InlineData(148, true)]
    [InlineData(748, false)]
    public void TheLowSunFlaresOnlyBetweenTheWallsOfScrap(float x, bool isVisible)
    {
        using var place = Place.Load(Platform.Content, "Scrapyard_SunLow", hasPictures: false);
        var scenery = new SceneObject("scenery").Add<Scenery>();
        scenery.Place = place;
        scenery.LayOut(1609);
        var (sun, camera) = (scenery.Object.Add<SunFlare>(), new SceneObject("camera").Add<Camera>());
        (camera.Transform.Position, camera.Transform.Rotation) = (new(x, 2.1f, 1.8f), PlacePoint.Towards(Vector3.UnitX));

        Platform.Graphics.DrawFrame(new(1280, 720));
        Assert.Equal(isVisible, sun.StateFor(camera).IsVisible);
    }

    [Fact]
    public void HdrAndDepthOfFieldFollowTheQualityAtOnceInAWindowOfAnySize()
    {
        using var place = Place.Load(Platform.Content, "Farm_Day", hasPictures: false);
        new SceneObject("scenery").Add<Scenery>().Place = place;
        var (camera, graphics) = (new SceneObject("camera").Add<Camera>(), Platform.Graphics);
        camera.FocusWeight = 1;
        using var quality = new QualityManager();
        // Declared after the manager, so it is disposed first and stops following before the
        // manager goes.
        using var following = GraphicsQuality.Follow(quality, graphics);
        // Until all imposters have their tiles.
        for (var frame = 0; frame < 20; frame++)
            graphics.DrawFrame(frame < 10 ? new(1, 1) : new(1280, 720));
        var calls = graphics.LastFrame.DrawCalls;
        Assert.True(graphics.IsHdr);

        quality.HDR_Enabled.Value = quality.DepthOfFieldEnabled.Value = false;
        graphics.DrawFrame(new(1280, 720));
        // A single frame after the change has to be enough: HDR is off and the picture takes
        // exactly two draw calls fewer.
        Assert.Equal((false, calls - 2), (graphics.IsHdr, graphics.LastFrame.DrawCalls));
    }

    /// <summary>
    /// A higher bias narrows the mirror, for Port_Night from 1280 at -5 down to none at 2. The same
    /// 2 leaves the Garage 320, and Port_Day has none even at 0, so the place counts as well as the
    /// bias.
    /// </summary>
    [Theory]
    [InlineData("Port_Night", -5, 1280)]
    [InlineData("Port_Night", 0, 422)]
    [InlineData("Port_Night", 1, 320)]
    [InlineData("Port_Night", 2, 0)]
    [InlineData("Garage", 2, 320)]
    [InlineData("Port_Day", 0, 0)]
    public void TheMirrorFollowsTheQualityAtOnce(string name, int bias, int width)
    {
        using var place = Place.Load(Platform.Content, name, hasPictures: false);
        new SceneObject("scenery").Add<Scenery>().Place = place;
        new SceneObject("camera").Add<Camera>();
        using var quality = new QualityManager();
        using var following = GraphicsQuality.Follow(quality, Platform.Graphics);
        // This frame is drawn before the bias is set, so the next one has to replace a state
        // already in use.
        Platform.Graphics.DrawFrame(new(1280, 720));

        quality.PlanarReflectionResolutionMultiplierBias.Value = bias;
        Platform.Graphics.DrawFrame(new(1280, 720));
        // No texture counts as width 0, which is what the cases without a mirror expect.
        Assert.Equal(width, Platform.Graphics.Reflections.Texture?.Width ?? 0);
    }
}
