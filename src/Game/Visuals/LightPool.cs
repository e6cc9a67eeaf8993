using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>A pool of light on the road: it brightens what is there, so asphalt stays asphalt.</summary>
public sealed class LightPool : Renderable
{
    static readonly Uniform _tint = Uniform.Named("poolColor", 3);

    static readonly Shader _beam = Shader.Named("groundshadow", "lightpool"), _round = Shader.Named("groundshadow", "lightpool", "ROUND");

    // A beam leaves half of the near edge dark.
    static readonly Mesh _wedge = Flat(0.24f), _square = Flat(0.5f);

    readonly Material _material = new(_beam)
    {
        Blending = Blending.Brighten,
        WritesDepth = false,
        IsTwoSided = true,
    };

    /// <summary>A coloured glow around its middle, not a beam that widens.</summary>
    public bool IsRound
    {
        get => _material.Blending == Blending.Add;
        set => (_material.Shader, _material.Blending) = value ? (_round, Blending.Add) : (_beam, Blending.Brighten);
    }

    public float Width { get; set; } = 7.5f;
    public float Length { get; set; } = 26;

    /// <summary>How much a beam adds to the usual light of a road; a round glow is as bright everywhere.</summary>
    public Vector3 Colour { get; set; }

    protected override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != RenderPass.GroundLight || view.IsMirror)
            return;
        _material.Set(_tint, IsRound ? Colour : Colour * ShareOn(view.Lighting));
        renderer.Draw(IsRound ? _square : _wedge, 2, _material, Matrix4x4.CreateScale(Width, 1, Length) * Transform.LocalToWorld);
    }

    static Mesh Flat(float nearHalf) => new()
    {
        Positions = [new(-nearHalf, 0.02f, 0), new(-0.5f, 0.02f, 1), new(0.5f, 0.02f, 1), new(nearHalf, 0.02f, 0)],
        TexCoords = [new(0.5f - nearHalf, 0), new(0, 1), new(1, 1), new(0.5f + nearHalf, 0)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>Below floodlights a headlamp hardly shows. Pictures hold the root of the light, and little of what is brighter than white.</summary>
    float ShareOn(Lighting lighting)
    {
        var road = MathF.Max(1, lighting.Probes?.RoadLightAt(Transform.Position + Transform.Forward * (Length / 4)) ?? 1);
        var brightest = 1 + Colour.X;
        return (MathF.Sqrt(1 + (brightest * brightest - 1) / (road * road)) - 1) / Colour.X;
    }
}
