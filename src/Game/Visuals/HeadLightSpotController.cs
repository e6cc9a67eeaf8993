using System.Numerics;

namespace Drayline.Visuals;

/// <summary>
/// Keeps the light of a headlamp flat on the ground. It slides forward and back as the truck pitches, and turns with it.
/// </summary>
public sealed class HeadLightSpotController : Component
{
    // Springs take up the rest of the pitch.
    const float AngleDiffDumper = 0.6f;

    Vector3 _initialLocalPosition;
    float _initialPitch;

    protected override void OnStart()
    {
        var parent = Transform.Parent!;
        _initialLocalPosition = Vector3.Transform(Transform.Position - parent.Position, Quaternion.Inverse(Turn(parent)));
        _initialPitch = Pitch(parent);
    }

    protected override void OnLateUpdate()
    {
        var parent = Transform.Parent!;
        var height = MathF.Abs(_initialLocalPosition.Y);
        var angle = MathF.Atan2(_initialLocalPosition.Z, height) - AngleDiffDumper * (Pitch(parent) - _initialPitch);
        var turn = Turn(parent);
        var forward = height * MathF.Tan(Math.Clamp(angle, -1.5f, 1.5f));
        var place = parent.Position + Vector3.Transform(new Vector3(_initialLocalPosition.X, 0, forward), turn);
        Transform.Position = place with { Y = 0 };
        Transform.Rotation = turn;
    }

    /// <summary>The compass direction alone.</summary>
    static Quaternion Turn(Transform of)
    {
        var forward = of.Forward;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(forward.X, forward.Z));
    }

    /// <summary>Radians, positive with the nose down.</summary>
    static float Pitch(Transform of) => -MathF.Asin(Math.Clamp(of.Forward.Y, -1, 1));
}
