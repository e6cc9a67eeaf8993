using System.Numerics;

namespace Drayline.Core;

/// <summary>
/// Waits behind the finish, where it sees whose nose is first. Then the trucks push it along, so that the verdict stands over them
/// at any speed; at the end of the road it rises and lets them pass below.
/// </summary>
public sealed class FinishGameCamera(IRaceLines lines, RaceCarView local, RaceCarView other) : AbstractCameraController
{
    // Metres before and behind the line between which the look travels, until the camera itself does.
    const float VisibleBeforeFinishDistance = 20;
    const float VisibleAfterFinishDistance = 20;

    // Metres: how much further away and how much higher it waits than it rides, and the way in which it gathers speed.
    const float WaitDistance = 1, WaitHeight = 1.1f, PushDistance = 2.5f;

    // Metres behind the line. It has risen above all stacks before it slows down.
    const float RiseFrom = 300, SlowFrom = 380, SlowDistance = 40, RiseHeight = 4.4f;

    // Metres a second at which the surroundings are smeared fully.
    const float BlurSpeed = 34;

    readonly RaceDolly _dolly = new(local, other);
    readonly CameraShake _shake = new();
    float _startRemainDistance;
    float _yOffset;
    bool _showsOther;
    bool _isPassed;

    public override void Activate()
    {
        base.Activate();
        _startRemainDistance = MathF.Max(1, lines.GetFinishLineWorldPosition().X - _dolly.Nose.X);
        _showsOther = _dolly.Gap < RaceDolly.LongestLead;
        _dolly.Jump();
    }

    public override void Refresh(float deltaTime)
    {
        deltaTime = Platform.Clock.DeltaTime;
        var line = _dolly.Nose with { X = lines.GetFinishLineWorldPosition().X };
        var past = _dolly.Nose.X - line.X;
        if (!_isPassed && past > 0)
        {
            _isPassed = true;
            _shake.Jolt(0.6f);
        }

        var ridden = Ridden(past);
        var along = past < 0 ? VisibleBeforeFinishDistance * MathF.Max(past / _startRemainDistance, -1) : MathF.Min(past, ridden);
        // Behind the line the look rises to the words above the trucks.
        _yOffset = float.Lerp(_yOffset, along >= VisibleAfterFinishDistance ? 0.5f : 0, MathF.Min(1, deltaTime * 0.1f));
        var height = WaitHeight * (1 - Share(past, 0, VisibleAfterFinishDistance * 2)) + RiseHeight * Share(past, RiseFrom, SlowFrom);

        _dolly.Follow(deltaTime);
        var gap = _showsOther ? MathF.Min(_dolly.Gap, RaceDolly.LongestLead) : MathF.Min(_dolly.Gap, 0);
        var pose = _dolly.Frame(_dolly.Position(MathF.Max(0, gap)) + new Vector3(ridden - along, height, 0), gap);
        pose = pose with { Target = pose.Target + Vector3.UnitY * _yOffset };
        Pose = _shake.Apply(pose, 0, deltaTime).At(line + Vector3.UnitX * along);

        // The line itself is seen sharp.
        if (past is > VisibleAfterFinishDistance and < SlowFrom)
            Platform.Graphics.MotionBlur.Intensity = local.CarPhysics.SpeedMS / BlurSpeed;
    }

    /// <summary>Metres that the camera has come when the player's nose is so far behind the line.</summary>
    static float Ridden(float past) =>
        past > SlowFrom ? SlowFrom + SlowDistance * (1 - MathF.Exp((SlowFrom - past) / SlowDistance))
        : MathF.Max(past, WaitDistance) + PushDistance * MathF.Log(1 + MathF.Exp(-MathF.Abs(past - WaitDistance) / PushDistance));

    static float Share(float value, float from, float to)
    {
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }
}
