/*
 * Runs whole races in a headless host and measures how much of each truck the camera shows. Launch
 * starts a race that drives itself and notes what can stand in the way: the rectangles of the
 * controls and a box around the light tree. Drive then forces the rival to a chosen lead in each
 * physics step and calls back on every sixth frame. The callbacks use SeenShare, which casts a
 * grid of rays through the truck's outline and counts those that reach its box first. Launch has
 * to come before Drive and SeenShare, because it fills the fields they read.
 */
using System.Numerics;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;
using Velmora.Services;
using Velmora.Utils;

namespace Drayline.Game.Tests.Race;

/// <summary>What the player sees of both trucks: rays through the picture meet their boxes, unless a dial or something else is before them.</summary>
public sealed class RaceCameraTests : IDisposable
{
    /// <summary>
    /// Has to agree with the host's 1920 by 1080 and with the screen vector below, or rays and
    /// control rectangles would no longer describe the same picture.
    /// </summary>
    const float Aspect = 16 / 9f;

    static readonly Vector2 screen = new(1920, 1080);
    static readonly string[] controls = ["_tachometerView", "_nitrousButton", "_gearUpButton", "_gearDownButton", "_pauseButton", "_localCarDistanceValuer"];

    readonly HeadlessHost host = HeadlessHost.Start(new HostOptions { Width = 1920, Height = 1080, ContentFolder = ContentFolder.Path });
    /// <summary>
    /// In pixels of the screen. Launch fills it, and a test may empty it to stop counting the
    /// controls as cover.
    /// </summary>
    Rect[] hud = [];
    Box lightTree;

    public void Dispose()
    {
        host.Dispose();
        // The container is static and would outlive the host, so the next test would find services
        // of a host that is gone.
        ServiceContainer.Default = null;
    }

    static RaceSceneController Race => RaceSceneController.Instance!;
    static RaceCarView Own => Race.LocalCarController!.CarView;
    static RaceCarView Rival => Race.OtherCarController!.CarView;

    // The rival's lead in truck lengths: soon after the start, the opposite at half way, and at the line.
    [Theory]
    [InlineData("Farm_Day", "T1_Cardale_1948", "T1_Stannard_A_line", 201, 0, 2, 0)]
    [InlineData("Scrapyard_Day", "T1_Fenwick_F-Cab_2018", "T1_Talvik_Cab", 402, 2, -2, -0.5f)]
    [InlineData("Port_Night", "T2_Fairhaul_D12", "T2_Grendal_G66", 402, 1, -0.4f, -2)]
    [InlineData("Farm_Night", "T2_Kesterwood_K61", "T2_Fairhaul_D12", 402, 3, 0.3f, -0.25f)]
    [InlineData("Port_Day", "T3_Fairhaul_Meridian", "T3_Stannard_A_line", 804, 2, 2, 2)]
    [InlineData("Scrapyard_SunLow", "T3_Grendal_G63", "T3_Fairhaul_Meridian", 402, 4, -1, 0.5f)]
    [InlineData("Arizona_Day", "T4_Grendal_G63", "T4_West_Horn_W48", 804, 3, 1, -1)]
    [InlineData("Arizona_Night", "T4_West_Horn_W48", "T4_Kesterwood_K61", 804, 5, -2, 1)]
    [InlineData("Festival_Day", "T5_Pellbrook_P56", "T5_Hotrod_Red", 1609, 4, 2, -0.15f)]
    [InlineData("Festival_Night", "T5_Hotrod_Red", "T5_Macklin_M71", 1609, 5, -1.5f, 1.9f)]
    public void ACloseRaceShowsBothTrucks(string track, string truck, string rival, int distance, int level, float earlyLead, float lastLead)
    {
        Launch(new RaceRunOptions { Track = track, Truck = truck, Against = rival, Distance = distance, Level = level });
        var (frames, hidden) = (0, new List<string>());
        Drive(distance, [earlyLead, -earlyLead, lastLead], () =>
        {
            frames++;
            var (own, theirs) = (SeenShare(Own, Rival), SeenShare(Rival, Own));
            if (own <= 0.5f || theirs <= 0.5f)
                hidden.Add($"{Race.Timer.TimeMs:0.0} s: {own:P0} and {theirs:P0}");
        });

        // Counts looks, not drawn frames. The division drops the remainder, so 95 looks allow 9 in
        // which a truck is half hidden or worse.
        Assert.True(hidden.Count <= frames / 10, $"{hidden.Count} of {frames} frames: {string.Join("; ", hidden)}");
        // Drive has returned with the player on the line. Here the tenth allowed above does not
        // help: both trucks must be seen.
        Assert.InRange(SeenShare(Own, Rival), 0.5f, 1);
        Assert.InRange(SeenShare(Rival, Own), 0.5f, 1);
    }

    [Theory]
    [InlineData("T1_Cardale_1948", 201, 0, 8)]
    [InlineData("T3_Grendal_G63", 402, 2, 3)]
    [InlineData("T3_Grendal_G63", 402, 2, -0.3f)]
    [InlineData("T5_Valdern_V9", 1609, 5, -12)]
    [InlineData("T5_Valdern_V9", 1609, 5, 12)]
    public void ThePlayersTruckIsSeenFromTheStartUntilTheVerdictHasGone(string truck, int distance, int level, float lead)
    {
        Launch(new RaceRunOptions { Truck = truck, Against = truck, Distance = distance, Level = level });
        void Look() => Assert.True(SeenShare(Own, Rival) > 0.5f, $"{SeenShare(Own, Rival):P0} at {Race.Timer.TimeMs:0.00} s");
        Drive(distance, [lead, lead, lead], Look);

        // From here on only the other truck, the light tree and the picture's edge can hide the
        // truck.
        hud = [];
        // Goes on for two seconds of the game's clock after the line, with a look at every third
        // frame.
        for (var end = Platform.Clock.Time + 2; Platform.Clock.Time < end; host.Frame(3))
            Look();
    }

    [Theory]
    [InlineData("T3_Grendal_G63", "T3_Fairhaul_Meridian")]
    [InlineData("T5_Hotrod_Red", "T5_Macklin_Colossus")]
    public void TrucksWeaveButNeverIntoEachOther(string truck, string rival)
    {
        const int Distance = 804;
        Launch(new RaceRunOptions { Truck = truck, Against = rival, Distance = Distance });

        foreach (var view in new[] { Own, Rival })
        {
            // The curve gives the sideways offset at a distance along the track. It is sampled at
            // each metre, and the larger swing to either side counts.
            var swing = Enumerable.Range(0, Distance).Max(metre => Math.Abs(view.CarPhysics.OrthoMovementCurve!.Evaluate(metre)));
            // Half the lane distance less half the truck's width keeps its side from crossing the
            // middle between the lanes. With lanes 6 m apart and a Max.X of 1.25 m the swing may
            // reach 1.75 m; the last millimetre is for rounding. The lower bound proves that it
            // weaves at all.
            Assert.InRange(swing, 0.1f, RaceTrack.LaneDistance / 2 - view.LocalBounds.Max.X + 0.001f);
        }
    }

    void Launch(RaceRunOptions options)
    {
        // Must be set before the race starts, or a tutorial could hold it up.
        RaceLinks.Tutorial = new NoRaceTutorial();
        RaceRun.Start(options with { DrivesItself = true });
        host.Until(() => host.Shows("GameWindow/_versusPanel"));
        ControlsEventsHelper.Skip();
        host.Until(() => Race.RaceStatus.Value == RaceStatusEnum.InRace);

        hud = [.. controls.Select(name => ScreenRectOf((RectTransform)host.Find("GameWindow/" + name).Transform))];
        // Loaded only to look up two lamps of the tree. The scenery has to let go of it before the
        // method ends, because it is disposed there.
        using var place = Place.Load(Platform.Content, options.Track, hasPictures: false);
        var scenery = Race._track!.Object.Add<Scenery>();
        scenery.Place = place;
        // Two opposite lamps span the tree, and the margin adds their housing. A missing lamp name
        // throws here instead of leaving an empty box.
        var bulbs = Box.Around([scenery.PointAtStart("Tree_L_0")!.Value, scenery.PointAtStart("Tree_R_5")!.Value]).Grow(new(0.2f, 0.6f, 0.2f));
        // Stretched down to the ground, so what stands below the lamps hides a truck too.
        lightTree = bulbs with { Min = bulbs.Min with { Y = 0 } };
        scenery.Place = null;
    }

    /// <summary>Up to the frame in which the player is on the line.</summary>
    void Drive(float distance, float[] leads, Action look)
    {
        const float early = 30;
        // A lead of 1 is the mean length of the two trucks. With 6 m and 8 m trucks a lead of 2
        // puts the rival 14 m ahead, and a negative one puts it behind.
        var length = (Own.LocalBounds.Size.Z + Rival.LocalBounds.Size.Z) / 2;
        // Runs in each physics step and overrides wherever the rival has driven itself. It is not
        // taken out again, so it still holds the last lead after Drive returns.
        Platform.Loop.Add(Phase.PhysicsStep, () =>
        {
            var driven = Own.GetDistanceTravelled();
            // Runs from 0 to 2 between 30 m after the start and 30 m before the line, with 1 at
            // half way. Over 402 m, 201 m driven gives (201 - 30) / 342 * 2 = 1.
            var later = Math.Clamp((driven - early) / (distance - 2 * early), 0, 1) * 2;
            // The lead grows from nothing over the first 30 m, so at 15 m it is half of the first
            // value. After that it slides from the first to the second and on to the third.
            var lead = driven < early ? leads[0] * driven / early
                : later < 1 ? float.Lerp(leads[0], leads[1], later) : float.Lerp(leads[1], leads[2], later - 1);
            Rival.SetCarForwardToPathPosition(Own.GetCarForwardPathPosition() + lead * length);
        });
        for (var frame = 0; Race.LocalCarController!.GetDistanceToFinishLine() > 0; frame++)
        {
            host.Frame();
            if (frame % 6 == 0)
                look();
        }
    }

    /// <summary>
    /// The share of a truck's box, from 0 to 1, that the player can see. Rays that miss the box are
    /// left out of the count, while those that are covered or fall outside the picture lower the
    /// share.
    /// </summary>
    float SeenShare(RaceCarView truck, RaceCarView other)
    {
        const int raysAcross = 16;
        var camera = Platform.Graphics.MainCamera!;
        var (box, otherBox) = (BoxOf(truck), BoxOf(other));
        var outline = Box.Around([.. Enumerable.Range(0, 8).Select(corner => camera.ToViewport(box.Corner(corner), Aspect))]);
        // With a corner level with the camera or behind it the projected outline means nothing, so
        // the truck counts as unseen.
        if (outline.Min.Z <= 0)
            return 0;

        var (all, seen) = (0, 0);
        for (var i = 0; i < raysAcross * raysAcross; i++)
        {
            // Aims at the middle of a cell in a 16 by 16 grid over the outline. For i = 17 that is
            // column 1 and row 1, so 1.5 / 16 of the way across and up.
            var point = (outline.Min + outline.Size * new Vector3(i % raysAcross + 0.5f, i / raysAcross + 0.5f, 0) / raysAcross).AsVector2();
            var (origin, direction) = camera.Ray(point, Aspect);
            var ray = new Ray(origin, direction);
            // The outline is a rectangle around a slanted box, so some rays near its corners pass
            // the truck by.
            if (ray.Hit(box.Min, box.Max) is not { } depth)
                continue;
            all++;
            // A box that the ray misses gives null, and comparing null with a depth is false, so
            // only something really nearer covers the truck.
            var isCovered = ray.Hit(otherBox.Min, otherBox.Max) < depth || ray.Hit(lightTree.Min, lightTree.Max) < depth
                || hud.Any(control => control.Contains(point * screen));
            // A point beyond the picture's edge stays in the total, so a truck half out of the
            // frame is at best half seen.
            if (!isCovered && new Rect(0, 0, 1, 1).Contains(point))
                seen++;
        }
        return (float)seen / all;
    }

    static Box BoxOf(RaceCarView truck) => truck.LocalBounds.Transform(truck.Transform.LocalToWorld);

    static Rect ScreenRectOf(RectTransform control) =>
        Rect.FromCorners(control.ToWorld(new(control.Rect.Min, 0)).AsVector2(), control.ToWorld(new(control.Rect.Max, 0)).AsVector2());
}
