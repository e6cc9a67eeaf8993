using System.Numerics;

namespace Drayline.Core;

/// <summary>Waits low in the hall, backs away as the new truck rolls in, and ends before its nose.</summary>
public sealed class NewCarPreviewCamera(Action finished) : AbstractCameraController
{
    /// <summary>Seconds of the whole shot.</summary>
    const float Length = 11;

    // The hall's middle is where the truck stops; it comes from -z.
    static readonly CameraPose[] _way =
    [
        new(new(2.6f, 0.6f, 2), new(0, 1.9f, -10), 34),
        new(new(3.1f, 0.8f, 4.6f), new(0, 1.8f, -7), 42),
        new(new(4, 1.2f, 6.8f), new(0, 1.8f, -2.5f), 46),
        new(new(4.4f, 1.7f, 7.6f), new(0, 1.8f, 0), 44),
    ];

    GaragePreviewCarView? _target;
    float _time;

    public void SetTarget(GaragePreviewCarView target) => _target = target;

    public override void Activate()
    {
        base.Activate();
        _time = 0;
        Refresh(0);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _target = null;
    }

    public override void Refresh(float deltaTime)
    {
        var before = _time;
        _time += deltaTime;
        var place = Math.Clamp(_time / Length, 0, 1) * (_way.Length - 1);
        var part = Math.Min((int)place, _way.Length - 2);
        var pose = CameraPose.Lerp(_way[part], _way[part + 1], place - part);
        // It looks at the truck as soon as that is inside.
        if (_target.Alive() && _target is { } truck)
        {
            var nose = truck.Transform.Position + Vector3.Transform(new(0, 1.7f, truck.LocalBounds.Max.Z * 0.6f), truck.Transform.Rotation);
            pose = pose with { Target = Vector3.Lerp(pose.Target, nose, Math.Clamp((nose.Z + 11) / 4, 0, 1)) };
        }
        Pose = pose;
        if (before < Length && _time >= Length)
            finished();
    }
}
