using System.Numerics;

namespace Drayline.Core;

/// <summary>Lets a trailer lean after its truck with some inertia. Lanes run along the world's x axis.</summary>
public sealed class TrailerJoint : Component
{
    const float Degrees = 180 / MathF.PI;

    /// <summary>The part of the speed that is left after a step.</summary>
    public float Inertia = 0.9f;

    /// <summary>Pull towards the truck's lean, per second.</summary>
    public float Sensitivity = 1;

    Transform? _attachedTo;
    Transform? _attachPoint;
    Vector3 _lastAttachPos;

    // Degrees between the two hitches while the trailer stands straight.
    float _rest;

    // Degrees a step.
    float _rollSpeed;

    public void Attach(Transform attachTo, Transform attachPoint)
    {
        _attachedTo = attachTo;
        _attachPoint = attachPoint;
        _rest = Lean(attachTo) - Lean(attachPoint);
        ResetPhysics();
    }

    public void ResetPhysics()
    {
        _rollSpeed = 0;
        if (_attachedTo is not null)
            _lastAttachPos = _attachedTo.Position;
    }

    public void RunPhysics(float deltaTime)
    {
        if (_attachedTo is null || _attachPoint is null)
            return;

        var place = _attachedTo.Position;
        var difference = MathF.IEEERemainder(Lean(_attachedTo) - Lean(_attachPoint) - _rest, 360);
        _rollSpeed *= Inertia / Platform.Clock.PhysicsStep * deltaTime;
        _rollSpeed += difference * (_lastAttachPos.Z - place.Z) + difference * Sensitivity * deltaTime;
        // It swings back calmly.
        if (difference * _rollSpeed < 0)
            _rollSpeed *= Math.Clamp(1 - MathF.Abs(difference / 30), 0, 1);

        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, _rollSpeed / Degrees) * Transform.Rotation;
        _lastAttachPos = place;
    }

    // Degrees about the lane.
    static float Lean(Transform transform)
    {
        var up = transform.Up;
        return MathF.Atan2(up.Z, up.Y) * Degrees;
    }
}
