using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// Keeps the light of a headlamp flat on the ground. It slides forward and back as the truck pitches, and turns with it.
/// </summary>
public sealed class HeadLightSpotController : Component
{
    // Springs take up the rest of the pitch.
    const float AngleDiffDumper = 0.6f;

    Vector3 _initialLocalPosition;
    float initialPitch;

    protected override void OnStart()
    {
        var parent = Transform.Parent!;
        _initialLocalPosition = Vector3.Transform(Transform.Position - parent.Position, Quaternion.Inverse(Turn(parent)));
        initialPitch = Pitch(parent);
    }

    protected override void OnLateUpdate()
    {
        var parent = Transform.Parent!;
        var height = MathF.Abs(_initialLocalPosition.Y);
        var angle = MathF.Atan2(_initialLocalPosition.Z, height) - AngleDiffDumper * (Pitch(parent) - initialPitch);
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

/// <summary>A pool of light on the road: it brightens what is there, so asphalt stays asphalt.</summary>
public sealed class LightPool : Renderable
{
    static readonly Uniform Tint = Uniform.Named("poolColor", 3);

    static readonly Mesh quad = new()
    {
        Positions = [new(-0.5f, 0.02f, 0), new(-0.5f, 0.02f, 1), new(0.5f, 0.02f, 1), new(0.5f, 0.02f, 0)],
        TexCoords = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

    readonly Material material = new(Shader.Named("groundshadow", "lightpool"))
    {
        Blending = Blending.Brighten,
        WritesDepth = false,
        IsTwoSided = true,
    };

    public float Width { get; set; } = 7.5f;
    public float Length { get; set; } = 26;
    public Vector3 Colour { get => material.Get(Tint).AsVector3(); set => material.Set(Tint, value); }

    protected override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass == RenderPass.Shadow && !view.IsMirror)
            renderer.Draw(quad, 2, material, Matrix4x4.CreateScale(Width, 1, Length) * Transform.LocalToWorld);
    }
}
