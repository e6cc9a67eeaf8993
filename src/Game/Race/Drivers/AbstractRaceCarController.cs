using System.Numerics;
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>The lines of a race, as points of the world.</summary>
public interface IRaceLines
{
    Vector3 GetStartLineWorldPosition();

    Vector3 GetFinishLineWorldPosition();
}

/// <summary>A driver of the race. The scene calls the operation of the present phase once in each physics step.</summary>
public abstract class AbstractRaceCarController(RaceCarView carView, IRaceLines lines) : AbstractCarController<RaceCarView>(carView)
{
    /// <summary>On the way to the start, kilometres per hour.</summary>
    public const float MaxSpeedKPH = 25;

    // Trucks roll on under power behind the finish for so many metres.
    const float RunOut = 50;

    // Where the truck must stop before the line, metres.
    const float Margin = 0.11f;

    static readonly DriveUpStyle _toTheLine = new(Pedal: 0.5f, PedalWhenBraking: 0.5f, NeutralWithin: 1, NeutralBelow: 5);

    public bool IsFinished { get; set; }

    /// <summary>Seconds of race time; infinite for an opponent for whom the race has stopped waiting.</summary>
    public float FinishTime { get; set; }

    /// <summary>Seconds that the truck waits before it drives up to the line.</summary>
    public float StartTimeDelay { get; set; }

    /// <summary>Metres from the truck's nose; negative behind the line.</summary>
    public float GetDistanceToStartLine() => DistanceTo(lines.GetStartLineWorldPosition());

    public float GetDistanceToFinishLine() => DistanceTo(lines.GetFinishLineWorldPosition());

    public virtual void UpdatePreviewPhysics(float deltaTime)
    {
        StartTimeDelay -= deltaTime;
        if (StartTimeDelay <= 0)
            DriveUpTo(GetDistanceToStartLine() - Margin, MaxSpeedKPH, _toTheLine, deltaTime);
    }

    public virtual void UpdatePreCountDownPreviewPhysics(float deltaTime) => WaitInNeutral(0, deltaTime);

    /// <param name="countDown">Whole seconds to the start.</param>
    public virtual void UpdateCountDownPreviewPhysics(float deltaTime, int countDown) => WaitInNeutral(0, deltaTime);

    public abstract void UpdateRacePhysics(float deltaTime);

    public virtual void UpdateAfterFinishPhysics(float deltaTime)
    {
        var rollsOut = IsFinished && GetDistanceToFinishLine() < -RunOut;
        CarPhysics.DriverInputs = new DriverInputs
        {
            Throttle = rollsOut ? 0 : 1,
            GearChangeDown = !CarPhysics.GearBox.IsInNeutral,
        };
        CarView.RunCarPhysics(deltaTime);
    }

    /// <summary>Stands at the line and revs.</summary>
    protected void WaitInNeutral(float throttle, float deltaTime)
    {
        CarPhysics.DriverInputs = new DriverInputs
        {
            HandBrake = CarPhysics.DriverInputs.HandBrake,
            Throttle = throttle,
            GearChangeDown = CarPhysics.GearBox.CurrentGear > 0,
        };
        CarView.RunCarPhysics(deltaTime);
    }

    float DistanceTo(Vector3 line) => CarPhysics.CarPath.GetPosition(line) - CarView.GetCarForwardPathPosition();
}
