namespace Drayline.Core;

/// <summary>Comes down from above the track to the trucks while they roll up to the line.</summary>
public sealed class PreviewGameCamera(IRaceLines lines, Action finished) : AbstractCameraController
{
    // Seconds: the opponent needs them to reach the line.
    const float Length = 8.5f;

    // Seen from the middle of the start line: x along the track, z towards the opponent.
    static readonly CameraPose[] way =
    [
        new(new(21, 5.6f, 6), new(0, 2.6f, 0)),
        new(new(14, 3, 6.4f), new(-3, 2, 0)),
        new(new(6.4f, 1.2f, 6.2f), new(-4, 2.1f, 0)),
        new(new(5.5f, 1.4f, -6.2f), new(-4, 2.1f, 0)),
    ];

    float _time;

    public override void Activate()
    {
        base.Activate();
        _time = 0;
        Step(0);
    }

    public override void Step(float deltaTime)
    {
        var before = _time;
        _time += deltaTime;
        var place = Math.Clamp(_time / Length, 0, 1) * (way.Length - 1);
        var part = Math.Min((int)place, way.Length - 2);
        var t = place - part;
        Pose = CameraPose.Lerp(way[part], way[part + 1], t * t * (3 - 2 * t)).At(lines.GetStartLineWorldPosition());
        if (before < Length && _time >= Length)
            finished();
    }
}
