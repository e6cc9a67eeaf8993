/*
 * Checks how a camera brain blends, follows and jumps between virtual cameras, and what ray casts
 * hit, on a headless host whose time passes through Frame and Run. The constructor puts a Camera
 * and a CameraBrain on one object with a one-second blend. The camera tests make inactive virtual
 * cameras, set them up, switch them on, let time pass and then read the transform of the brain or
 * the state of the camera. CameraAxis.Read is static and shared, so it is saved at the start and
 * put back in Dispose.
 */
using System.Numerics;
using Velmora.Engine.Cameras;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Cameras;

public sealed class CameraTests : IDisposable
{
    readonly HeadlessHost host = HeadlessHost.Start();
    /// <summary>
    /// The reader as it stood after the host started. One test replaces it, and without Dispose
    /// putting it back the fake axis would leak into later tests.
    /// </summary>
    readonly Func<string, float> readAxis = CameraAxis.Read;
    readonly CameraBrain brain;

    public CameraTests()
    {
        var real = new SceneObject("camera");
        real.Add<Camera>();
        brain = real.Add<CameraBrain>();
        brain.BlendTime = 1;
    }

    public void Dispose()
    {
        CameraAxis.Read = readAxis;
        host.Dispose();
    }

    static T Make<T>(Vector3 at) where T : VirtualCamera, new()
    {
        // Inactive, so that position and settings are in place before the camera takes part, and
        // so that the test decides the order of switching on.
        var made = new SceneObject(typeof(T).Name, active: false);
        made.Transform.Position = at;
        return made.Add<T>();
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, was {actual}");

    [Fact]
    public void TheBrainGlidesToTheCameraThatWasSwitchedOnLast()
    {
        var (first, second) = (Make<VirtualCamera>(new(0, 0, 0)), Make<VirtualCamera>(new(10, 0, 0)));
        second.FieldOfView = 30;
        first.Object.ActiveSelf = true;
        host.Frame();
        Near(new(0, 0, 0), brain.Transform.Position);
        Assert.False(brain.IsBlending);

        second.Object.ActiveSelf = true;
        // Half of the one-second blend, plus a frame for it to begin: X is 5, between 0 and 10,
        // and the field of view is 45, midway between the 30 set here and a default of 60.
        host.Run(0.5 + HeadlessHost.FrameTime);
        Assert.True(brain.IsBlendingWith(first) && brain.IsBlendingWith(second));
        Near(new(5, 0, 0), brain.Transform.Position);
        Assert.Equal(45, brain.Output!.FieldOfView, 0.1f);
        host.Run(0.6);
        Near(new(10, 0, 0), brain.Transform.Position);

        second.Object.ActiveSelf = false;
        // The way back is a blend too, so after two frames X is still above 9. Jump then ends it
        // at once, without a further frame.
        host.Frame(2);
        Assert.True(brain.Transform.Position.X > 9);
        brain.Jump();
        Near(new(0, 0, 0), brain.Transform.Position);
    }

    [Fact]
    public void AnOrbitTurnsWithItsAxesAndLooksAtItsTarget()
    {
        var target = new SceneObject("truck").Transform;
        target.Position = new(3, 0, 1);
        var orbit = Make<OrbitCamera>(default);
        orbit.LookAt = target;
        orbit.Horizontal.Speed = 90;
        // The horizontal axis asks by this name. Every other name gets 0, so the height stays as
        // it is while the orbit turns.
        CameraAxis.Read = name => name == "Garage X" ? 1 : 0;
        orbit.Object.ActiveSelf = true;
        brain.Jump();
        // At angle 0 the camera sits 2 above and 9 behind the target: (3, 0, 1) + (0, 2, -9).
        Near(new(3, 2, -8), brain.Transform.Position);

        // One second at 90 degrees a second is a quarter turn, which moves the offset from (0, 2,
        // -9) to (-9, 2, 0).
        host.Run(1);
        Near(new(-6, 2, 1), brain.Transform.Position);
        Near(Vector3.Normalize(new(9, -2, 0)), brain.Transform.Forward);

        // The vertical value is clamped, 7 to 1, while the horizontal one wraps: 190 - 360 = -170.
        orbit.Vertical.Value = 7;
        Assert.Equal(1, orbit.Vertical.Value);
        orbit.Horizontal.Value = 190;
        Assert.Equal(-170, orbit.Horizontal.Value);
        // The point is 9 from the target towards positive X, opposite the place reached at +90, so
        // the angle worked out from it is -90.
        orbit.ForceCameraPosition(new(12, 4.5f, 1), Quaternion.Identity);
        Assert.Equal((-90, 1), (MathF.Round(orbit.Horizontal.Value), orbit.Vertical.Value));
    }

    [Fact]
    public void DampingFollowsSlowlyAndANegativeStepJumps()
    {
        var target = new SceneObject("truck").Transform;
        var camera = Make<VirtualCamera>(default);
        (camera.Follow, camera.FollowOffset, camera.Damping) = (target, new(0, 1, 0), 1);
        camera.Object.ActiveSelf = true;
        // Lets the camera settle at its target first, so that the leap to 100 is what the damping
        // has to smooth.
        host.Frame();
        target.Position = new(100, 0, 0);
        host.Run(0.2);
        Assert.InRange(camera.State.Position.X, 20, 80);
        // A negative step skips the damping: the state lands on target plus offset, (100, 1, 0),
        // in one call.
        camera.UpdateState(-1);
        Near(new(100, 1, 0), camera.State.Position);
    }

    [Fact]
    public void ShotsFollowEachOtherAndADollyRunsOnItsPath()
    {
        var dolly = Make<DollyCamera>(default);
        dolly.Path = [new(0, 0, 0), new(10, 0, 0), new(20, 0, 0)];
        // A fraction of the whole path and not a waypoint index: half of 0 to 20 gives X 10, where
        // half a step between waypoints would give 5.
        dolly.PathPosition = 0.5f;
        dolly.PathOffset = new(0, 3, 0);
        var shots = Make<ShotList>(default);
        shots.Shots.AddRange([new(Make<VirtualCamera>(new(1, 0, 0)), 1), new(dolly, 1, Blend: 0.5f)]);
        shots.Object.ActiveSelf = true;
        host.Run(0.9);
        Near(new(1, 0, 0), brain.Transform.Position);
        // 1.9 seconds in all: the first shot ended at 1 and the half-second blend after it is
        // over, while the second shot still runs.
        host.Run(1);
        Near(new(10, 3, 0), brain.Transform.Position);
    }

    [Fact]
    public void RaysMeetTurnedAndScaledBoxesByLayer()
    {
        Collider Box(Vector3 at, string layer, bool isTrigger = false)
        {
            var made = new SceneObject("box") { Layer = Layers.NumberOf(layer) };
            made.Transform.Position = at;
            made.Transform.LocalScale = new(2, 2, 2);
            made.Transform.LocalEuler = new(0, 45, 0);
            var collider = made.Add<Collider>();
            collider.IsTrigger = isTrigger;
            return collider;
        }
        var near = Box(new(0, 0, 10), "Vehicles", isTrigger: true);
        var far = Box(new(0, 0, 20), "Vehicles");
        var ray = new Ray(default, Vector3.UnitZ);

        // Triggers are passed over unless asked for, so the ray goes through the nearer box.
        Assert.Same(far, Rays.Cast(ray)!.Value.Collider);
        var hit = Rays.Cast(ray, hitsTriggers: true)!.Value;
        Assert.Same(near, hit.Collider);
        // Turned by 45 degrees, the box of side 2 points an edge at the ray. Half its diagonal is
        // the root of 2, so the hit is at about 8.59 and not at 9.
        Assert.Equal(10 - MathF.Sqrt(2), hit.Distance, 1e-3f);
        Assert.Null(Rays.Cast(ray, layers: Layers.MaskOf("Ground"), hitsTriggers: true));
        // The far box begins at about 18.59, beyond this length, and the near one is a trigger.
        Assert.Null(Rays.Cast(ray, length: 15));
        Assert.Null(Rays.Cast(new Ray(default, -Vector3.UnitZ), hitsTriggers: true));
        Assert.False(Rays.LineCast(default, new(0, 0, 15)));
        Assert.True(Rays.LineCast(new(-5, 0, 20), new(5, 0, 20)));
        // Switching the object off takes its collider out of the casts at once, with no frame
        // between.
        far.Object.ActiveSelf = false;
        Assert.Null(Rays.Cast(ray));
    }
}
