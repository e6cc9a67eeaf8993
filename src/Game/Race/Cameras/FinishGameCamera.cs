using System.Numerics;

namespace Drayline.Core;

/// <summary>Waits before the finish and turns after the player's truck as it rushes by and through.</summary>
public sealed class FinishGameCamera(IRaceLines lines, AbstractRaceCarController local) : AbstractCameraController
{
    // Metres before and behind the line between which the look travels.
    const float VisibleBeforeFinishDistance = 20;
    const float VisibleAfterFinishDistance = 20;

    // Seen from the middle of the line.
    static readonly CameraPose stand = new(new(-26, 3.3f, -4.6f), new(0, 4.1f, 1.3f));

    float _startRemainDistance;
    float _yOffset;

    public override void Activate()
    {
        base.Activate();
        _startRemainDistance = MathF.Max(1, local.GetDistanceToFinishLine());
        Step(0);
    }

    public override void Step(float deltaTime)
    {
        var line = lines.GetFinishLineWorldPosition();
        var distance = local.GetDistanceToFinishLine();
        var along = distance > 0
            ? -VisibleBeforeFinishDistance * Math.Clamp(distance / _startRemainDistance, 0, 1)
            : VisibleAfterFinishDistance * Math.Clamp(-distance / VisibleAfterFinishDistance, 0, 1);
        // When the trucks are gone the look rises to what stands above the line.
        _yOffset = float.Lerp(_yOffset, along >= VisibleAfterFinishDistance ? 0.5f : 0, MathF.Min(1, deltaTime * 0.1f));
        Pose = new CameraPose(line + stand.Position, line + stand.Target + new Vector3(along, _yOffset, 0), stand.FieldOfView);
    }
}
