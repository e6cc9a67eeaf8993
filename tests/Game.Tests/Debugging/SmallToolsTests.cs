/*
 * Tests small debugging helpers, each on a few scene objects built for it in a headless game.
 * Every test gets its own host and its own list of log lines, filled through Log.Written from
 * construction until Dispose; the tests of tools that only write to the log read their results
 * there.
 */
using System.ComponentModel;
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Velmora.Debugging;
using Velmora.Engine;
using Velmora.Engine.Debugging;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Debugging;

public sealed class SmallToolsTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly List<string> log = [];

    public SmallToolsTests() => Log.Written += Keep;

    public void Dispose()
    {
        // Without this the event would keep calling this instance during later tests.
        Log.Written -= Keep;
        game.Dispose();
    }

    void Keep(LogLevel level, string text) => log.Add(text);

    [Fact]
    public void ForwardIsAwayFromTheCamera()
    {
        // The camera stands at x = -10 and the walker at the origin, so away from the camera is
        // along +X, and the camera's height must not matter. One second of walking covers 5 units.
        new SceneObject("eye").Add<Velmora.Engine.Rendering.Camera>().Transform.Position = new(-10, 3, 0);
        var walker = new SceneObject("walker").Add<PlayerMove>().Transform;
        game.Input.Press(Key.Up);
        game.Run(1);
        Assert.InRange(Vector3.Distance(walker.Position, new(5, 0, 0)), 0, 0.1);
        Assert.InRange(walker.Forward.X, 0.99, 1.01);
    }

    [Fact]
    public void ATriedCameraHoleTakesItsPixelsFromTheScreen()
    {
        var holes = TypeDescriptor.GetConverter(typeof(DebugSafeArea)).ConvertFromInvariantString("60,40,30,20");
        // The four numbers are left, right, top and bottom on a screen of 1920 by 1080: 1920 - 60
        // - 40 = 1820 wide and 1080 - 30 - 20 = 1030 high, starting at x = 60 and, counted from
        // below, y = 20.
        Assert.Equal(new(60, 20, 1820, 1030), new DebugConfig { DebugSafeArea = (DebugSafeArea)holes! }.SafeArea);
    }

    [Fact]
    public void AnArrowsHeadPointsWhereItsRayPoints()
    {
        var lines = new SceneObject("arrow").Add<DebugLines>();
        lines.DrawRayWithArrow(new(0, 1, 0), new(0, 0, 4), Colour.White, arrowHeadLength: 2, arrowHeadAngle: 30);
        var tip = new Vector3(0, 1, 4);
        // Each side of the head runs 2 units back from the tip at 30 degrees: 2 * sin 30 = 1
        // sideways and 4 - 2 * cos 30 = 2.268 along the ray. Rounding to thousandths removes the
        // float error.
        Assert.Equal([(new(0, 1, 0), tip), (tip, new(-1, 1, 2.268f)), (tip, new(1, 1, 2.268f))],
            lines.Lines.Select(static line => (line.From, Vector3.Round(line.To * 1000) / 1000)));
    }

    [Fact]
    public void AnEventTellsItsValuesAndObjectsButNoModelsAndCallbacks()
    {
        var purchase = new BuyUpgradeEvent { ComponentModel = new(CarComponentTypeEnum.ENGINE), LevelToBuy = 2, AfterUpgrade = static _ => { } };
        Assert.Equal("""{"ComponentModel":"{...}","LevelToBuy":2,"AfterUpgrade":"{...}"}""", EventContents.Of(purchase));
        // The number before the name differs from run to run, so just its form is checked.
        Assert.Matches("""^{"Collider":"\(\d+\)rival"}$""", EventContents.Of(new ColliderRayCastHit { Collider = new SceneObject("rival").Add<Collider>() }));
    }

    [Fact]
    public void TheJsonTestShowsAppendingAndClearing()
    {
        new SceneObject("test").Add<JsonParseTest>();
        game.Frame(2);
        // Reading 3 and 4 into a filled list gives four entries when it appends and two when it
        // clears first.
        Assert.Equal(["TestList start", """{"List":[1,2,3,4]}""", """{"List":[3,4]}""", "TestList finish"], log.Take(4));
        Assert.Equal("TestDictionary2 finish", log[^1]);
    }

    [Fact]
    public void OnlyADestroyedComponentThatIsStillHeldIsALeak()
    {
        var references = new ComponentReferenceManager();
        var (living, leaked) = (new SceneObject("living").Add<PlayerMove>(), new SceneObject("leaked").Add<PlayerMove>());
        references.AddRef(living);
        references.AddRef(leaked);
        leaked.Object.DestroyNow();

        references.PrintLog();
        // The first line is skipped as a heading; Single then also proves that the living
        // component is not listed.
        Assert.EndsWith("1 PlayerMove /leaked", Assert.Single(log.Skip(1)));
        // Keeps the reference alive past PrintLog, as the collector could otherwise take the
        // component before it is counted.
        GC.KeepAlive(leaked);
    }

    [Fact]
    public void ATagsSwitchBringsBackOnlyWhatItHid()
    {
        var (shown, hidden) = (new SceneObject("shown") { Tag = "Crowd" }, new SceneObject("hidden", active: false) { Tag = "Crowd" });
        var crowd = new SceneObjectVisibleProperty("Crowd") { Value = false };
        Assert.False(shown.ActiveSelf);
        // Hiding twice must not make the switch forget which objects it hid the first time.
        crowd.Value = false;
        crowd.Value = true;
        Assert.Equal((true, false), (shown.ActiveSelf, hidden.ActiveSelf));
    }

    [Fact]
    public void ACarriedPartTurnsWithItsTrailerAndGoesBack()
    {
        var part = new SceneObject("part").Transform;
        (part.Position, part.LocalEuler) = (new(0, 0, 2), new(0, 30, 0));
        var trailer = new SceneObject("trailer", active: false);
        // The children are set while the trailer is inactive, so that they are there when it is
        // switched on.
        trailer.Add<TrailerVirtualHierarchy>().Children = [part];
        trailer.ActiveSelf = true;

        trailer.Transform.LocalEuler = new(0, 60, 0);
        game.Frame(2);
        Assert.InRange(Vector3.Distance(part.Position, 2 * trailer.Transform.Forward), 0, 0.001);
        // The part's own 30 degrees and the trailer's 60 make 90, which faces +X.
        Assert.InRange(part.Forward.X, 0.999, 1.001);
        trailer.ActiveSelf = false;
        Assert.Equal(new(0, 0, 2), part.Position);
    }
}
