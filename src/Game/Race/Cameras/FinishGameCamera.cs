using System.Numerics;

namespace Drayline.Core;

/// <summary>Waits beside the finish, where it sees whose nose is first, and turns after the player's truck as it rushes by.</summary>
public sealed class FinishGameCamera(IRaceLines lines, AbstractRaceCarController local) : AbstractCameraController
{
    // Metres before and behind the line between which the look travels.
    const float VisibleBeforeFinishDistance = 20;
    const float VisibleAfterFinishDistance = 20;

    // Degrees, once the truck has gone so many metres further.
    const float FarFieldOfView = 40;
    const float FarDistance = 80;

    // Seen from the middle of the line; the look is at the player's lane.
    static readonly CameraPose stand = new(new(6.5f, 1.2f, -5.6f), new(-1.5f, 1.9f, -1.2f), 54);

    readonly CameraShake _shake = new();
    float _startRemainDistance;
    float _yOffset;
    bool _isPassed;

    public override void Activate()
    {
        base.Activate();
        _startRemainDistance = MathF.Max(1, local.GetDistanceToFinishLine());
    }

    public override void Refresh(float deltaTime)
    {
        deltaTime = Platform.Clock.DeltaTime;
        var truck = local.CarView;
        var distance = local.GetDistanceToFinishLine() + truck.GetCarPosition().X - truck.ShownPosition.X;
        var along = distance > 0
            ? -VisibleBeforeFinishDistance * MathF.Min(distance / _startRemainDistance, 1)
            : MathF.Min(-distance, VisibleAfterFinishDistance);
        if (!_isPassed && along > stand.Position.X)
        {
            // The wind of the truck.
            _isPassed = true;
            _shake.Jolt(1);
        }
        // When the trucks are gone the look rises to the words above the road.
        _yOffset = float.Lerp(_yOffset, along >= VisibleAfterFinishDistance ? 0.5f : 0, MathF.Min(1, deltaTime * 0.1f));
        // A longer lens keeps them large.
        var lens = float.Lerp(stand.FieldOfView, FarFieldOfView, Math.Clamp((-distance - VisibleAfterFinishDistance) / FarDistance, 0, 1));
        var pose = stand with { Target = stand.Target + new Vector3(along, _yOffset, 0), FieldOfView = lens };
        Pose = _shake.Apply(pose, 0, deltaTime).At(lines.GetFinishLineWorldPosition());
    }
}
