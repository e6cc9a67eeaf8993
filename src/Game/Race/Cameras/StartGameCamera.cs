using System.Numerics;

namespace Drayline.Core;

/// <summary>
/// Looks both trucks in the face while they wait, then past them at the lights, and for the last second stands where the race's
/// camera will take over. It trembles with the player's engine.
/// </summary>
public sealed class StartGameCamera(IRaceLines lines, RaceCarView local, RaceCarView other) : AbstractCameraController
{
    // Seen from the middle of the start line. Each shot creeps from its first pose to its second.
    static readonly Shot _faces = new(new(new(9.4f, 1.1f, -3.4f), new(-3, 2, 0.5f), 46), new(new(8, 1, -3.8f), new(-3, 2, 0.5f), 46), 5);
    static readonly Shot _frontQuarter = new(new(new(6.4f, 1.3f, -6.2f), new(-4, 2.1f, -0.6f), 50), new(new(5.4f, 1.5f, -6.4f), new(-4, 2.1f, -0.6f), 50), 1.5f);
    static readonly Shot _lights = new(new(new(-8, 3, 0), new(14, 2, 0), 54), new(new(-6, 2.6f, 0), new(14, 2, 0), 52), 1.5f);

    readonly CameraShake _shake = new();
    Shot _shot = _faces;
    float _time;

    public override void Activate()
    {
        base.Activate();
        Cut(_faces);
    }

    public void ShowSecond(int remainSeconds)
    {
        // A trailer would fill the picture from behind.
        if (remainSeconds == 3 && local.TrailerView is not null)
            Cut(_frontQuarter);
        else if (remainSeconds == 3)
        {
            var tail = Vector3.UnitX * -local.LocalBounds.Size.Z;
            Cut(_lights with { From = _lights.From with { Position = _lights.From.Position + tail }, To = _lights.To with { Position = _lights.To.Position + tail } });
        }
        else if (remainSeconds == 1)
        {
            var dolly = new RaceDolly(local, other);
            var beside = dolly.Frame(dolly.Position(lead: 0), gap: 0).At(dolly.Nose - lines.GetStartLineWorldPosition());
            Cut(new Shot(beside with { Position = beside.Position + new Vector3(1.2f, -0.4f, 0) }, beside, 0.3f));
        }
    }

    public override void Refresh(float deltaTime)
    {
        deltaTime = Platform.Clock.DeltaTime;
        _time += deltaTime;
        var pose = CameraPose.Lerp(_shot.From, _shot.To, 1 - MathF.Exp(-_time / _shot.Seconds));
        var engine = local.CarPhysics.Engine;
        Pose = _shake.Apply(pose, engine.GetNormalisedRPM(engine.CurrentRPM) * 0.09f, deltaTime).At(lines.GetStartLineWorldPosition());
    }

    void Cut(Shot shot) => (_shot, _time) = (shot, 0);

    /// <param name="Seconds">For two thirds of the way.</param>
    readonly record struct Shot(CameraPose From, CameraPose To, float Seconds);
}
