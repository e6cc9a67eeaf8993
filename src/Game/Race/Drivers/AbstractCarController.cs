using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Decides in each physics step what one truck's pedals do, and runs the truck.</summary>
public abstract class AbstractCarController<TCarView>(TCarView carView)
    where TCarView : AbstractPhysicsCarView
{
    float _currentThrottle;
    float _currentHandBrake;
    float _currentBrakeDistance;

    public TCarView CarView { get; } = carView;

    protected CarPhysics CarPhysics => CarView.CarPhysics;

    /// <summary>Drives gently up to a point and stops there with the nose at it.</summary>
    /// <param name="distance">Metres to the point.</param>
    /// <param name="maxSpeed">Kilometres per hour; at 0 the truck waits.</param>
    protected void DriveUpTo(float distance, float maxSpeed, in DriveUpStyle style, float deltaTime)
    {
        var speed = CarPhysics.SpeedKPH;
        var stoppingDistance = MathF.Max(0, speed) * speed / 95.25f;
        if (CarView.TrailerView is not null)
            stoppingDistance *= 2;
        _currentBrakeDistance = float.Lerp(_currentBrakeDistance, MathF.Max(0.001f, stoppingDistance), 0.7f);

        var mustBrake = _currentBrakeDistance > 0.01f && distance <= _currentBrakeDistance;
        var mayDrive = distance > _currentBrakeDistance && speed <= maxSpeed && maxSpeed > 0;
        _currentThrottle = float.Lerp(_currentThrottle, mayDrive ? 1 : 0, mustBrake ? style.PedalWhenBraking : style.Pedal);
        _currentHandBrake = speed > 0 && mustBrake ? 1 : 0;

        var gear = CarPhysics.GearBox.CurrentGear;
        CarPhysics.DriverInputs = new DriverInputs
        {
            HandBrake = _currentHandBrake,
            Throttle = _currentThrottle,
            GearChangeDown = distance < style.NeutralWithin && gear >= 1 && CarPhysics.SpeedMS < style.NeutralBelow,
            GearChangeUp = distance >= 1 && gear == 0 && distance >= _currentBrakeDistance,
        };
        CarView.RunCarPhysics(deltaTime);
    }
}

/// <summary>How a truck is driven up to a point.</summary>
/// <param name="Pedal">The part of its way that the throttle goes in each step.</param>
/// <param name="PedalWhenBraking">The same once the truck must stop.</param>
/// <param name="NeutralWithin">Metres before the point at which the gear is taken out,</param>
/// <param name="NeutralBelow">if the truck is slower than this, metres per second.</param>
public readonly record struct DriveUpStyle(float Pedal, float PedalWhenBraking, float NeutralWithin, float NeutralBelow);
