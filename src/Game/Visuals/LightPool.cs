using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>A pool of light on the road: it brightens what is there, so asphalt stays asphalt.</summary>
public sealed class LightPool : Renderable
{
    static readonly Uniform Tint = Uniform.Named("poolColor", 3);

    static readonly Shader beam = Shader.Named("groundshadow", "lightpool"), round = Shader.Named("groundshadow", "lightpool", "ROUND");

    // A beam leaves half of the near edge dark.
    static readonly Mesh wedge = Flat(0.24f), square = Flat(0.5f);

    readonly Material material = new(beam)
    {
        Blending = Blending.Brighten,
        WritesDepth = false,
        IsTwoSided = true,
    };

    /// <summary>A coloured glow around its middle, not a beam that widens.</summary>
    public bool IsRound
    {
        get => material.Blending == Blending.Add;
        set => (material.Shader, material.Blending) = value ? (round, Blending.Add) : (beam, Blending.Brighten);
    }

    public float Width { get; set; } = 7.5f;
    public float Length { get; set; } = 26;

    /// <summary>How much a beam adds to the usual light of a road; a round glow is as bright everywhere.</summary>
    public Vector3 Colour { get; set; }

    protected override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != RenderPass.GroundLight || view.IsMirror)
            return;
        material.Set(Tint, IsRound ? Colour : Colour * ShareOn(view.Lighting));
        renderer.Draw(IsRound ? square : wedge, 2, material, Matrix4x4.CreateScale(Width, 1, Length) * Transform.LocalToWorld);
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
