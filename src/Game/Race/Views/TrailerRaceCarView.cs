/*
 * Drags a trailer behind a truck view. _SetupTrailer stores that view, couples the visuals and
 * attaches a joint; from then on RunCarPhysics moves the trailer to the truck's hitch, turns its
 * wheels and runs the joints. Without a truck view, resetting and running do nothing.
 */
namespace Drayline.Core;

/// <summary>A trailer. It has no engine of its own and goes where the truck's hitch goes.</summary>
public sealed class TrailerRaceCarView : RaceCarView
{
    AbstractPhysicsCarView? _truckView;
    TrailerJoint? _trailerJoint;

    public override void ResetPhysics()
    {
        if (_truckView is null)
            return;
        _trailerJoint?.ResetPhysics();
        CarVisuals?.InternalTrailerJoint?.ResetPhysics();
        // A step of zero seconds puts the trailer back on the hitch after the joints are reset,
        // without letting time pass.
        RunCarPhysics(0);
    }

    public override void RunCarPhysics(float deltaTime)
    {
        if (_truckView is null)
            return;
        // The trailer is moved first, so that the joints run with the two hitches already
        // together.
        FollowTruck();
        _UpdateWheelRotations(deltaTime);
        _trailerJoint?.RunPhysics(deltaTime);
        CarVisuals?.InternalTrailerJoint?.RunPhysics(deltaTime);
    }

    protected override void FollowTruck()
    {
        // Only the horizontal gap between the hitches is closed; the trailer keeps its own height.
        if (_truckView?.CarVisuals?.AttachPoint is { } truckHitch && CarVisuals?.AttachPoint is { } hitch)
            Transform.Position += (truckHitch.Position - hitch.Position) with { Y = 0 };
    }

    protected override void _SetupTrailer(AbstractPhysicsCarView? truckView)
    {
        _truckView = truckView;
        if (truckView?.CarVisuals is not { } truck || CarVisuals is not { } visuals)
            return;

        visuals.CoupleTo(truck);
        Transform.Rotation = truckView.Transform.Rotation;
        Transform.Position += visuals.GetTrailerAttachShift(truck);
        if (visuals.BodyNode is not { } body || truck.AttachPoint is not { } truckHitch || visuals.AttachPoint is not { } hitch)
            return;
        _trailerJoint = body.GetOrAdd<TrailerJoint>();
        _trailerJoint.Attach(truckHitch, hitch);
    }

    protected override void _UpdateWheelRotations(float deltaTime)
    {
        if (_truckView?.CarPhysics is not { } truck)
            return;
        // The truck's wheel angle is used, scaled by 360: a delta of 0.25 turns the wheels by 90.
        CarVisuals?.UpdateWheelRotation(truck.WheelAngleDelta * 360, 0, 0);
        CarVisuals?.UpdateWheelPosition(deltaTime, truck.Velocity);
    }
}
