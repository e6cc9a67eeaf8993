namespace Drayline.Core;

/// <summary>Comes down from above the track to the trucks while they roll up to the line.</summary>
public sealed class PreviewGameCamera(IRaceLines lines, Action finished) : AbstractCameraController
{
    // Seconds: the opponent needs them to reach the line.
    const float Length = 8.5f;

    // Seen from the middle of the start line: x along the track, z towards the opponent. The lights stand at x = 9.5.
    static readonly CameraPose[] _way =
    [
        new(new(13, 5.4f, 6.2f), new(-16, 3.4f, -1), 50),
        new(new(7, 2.2f, 6), new(-10, 1.6f, -0.5f), 46),
        new(new(7.2f, 1.1f, 3), new(-5, 1.3f, 0), 48),
        new(new(8.2f, 1.1f, -1.6f), new(-3, 1.2f, 0.2f), 48),
    ];

    float _time;

    public override void Activate()
    {
        base.Activate();
        _time = 0;
    }

    public override void Refresh(float deltaTime)
    {
        var before = _time;
        _time += Platform.Clock.DeltaTime;
        Pose = CameraPose.Along(_way, _time / Length).At(lines.GetStartLineWorldPosition());
        if (before < Length && _time >= Length)
            finished();
    }
}
