using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>A pool of light on the road: it brightens what is there, so asphalt stays asphalt.</summary>
public sealed class LightPool : Renderable
{
    static readonly Uniform Tint = Uniform.Named("poolColor", 3);

    static readonly Shader beam = Shader.Named("groundshadow", "lightpool"), round = Shader.Named("groundshadow", "lightpool", "ROUND");

    static readonly Mesh quad = new()
    {
        Positions = [new(-0.5f, 0.02f, 0), new(-0.5f, 0.02f, 1), new(0.5f, 0.02f, 1), new(0.5f, 0.02f, 0)],
        TexCoords = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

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
    public Vector3 Colour { get => material.Get(Tint).AsVector3(); set => material.Set(Tint, value); }

    protected override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass == RenderPass.GroundLight && !view.IsMirror)
            renderer.Draw(quad, 2, material, Matrix4x4.CreateScale(Width, 1, Length) * Transform.LocalToWorld);
    }
}
