using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>A picture in the scene that shines by itself, such as a screen. It is seen along its object's z axis, which scales it.</summary>
public sealed class SpriteRenderer : Renderable
{
    static readonly Uniform PartUniform = Uniform.Named("part"), Tint = Uniform.Named("spriteTint"), DotsUniform = Uniform.Named("dots", 2),
        Glitch = Uniform.Named("GlitchAmount", 1);

    static readonly Shader Solid = Shader.Named("sprite", "sprite"), Overlay = Shader.Named("sprite", "sprite", "OVERLAY");

    readonly Material material = new(Solid);

    public Texture? Texture { get => material.Main; set => material.Main = value; }

    /// <summary>What is shown of the texture, 0 to 1 from the upper left.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);

    public PrimitiveType Shape { get; set; } = PrimitiveType.Quad;

    /// <summary>Only an overlay can be see-through.</summary>
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Lamps across and down, for the look of a wall of lamps; 0 for a plain picture.</summary>
    public Vector2 Dots { get; set; }

    /// <summary>How far the rows of an overlay jump sideways, 0 to 1.</summary>
    public float GlitchAmount { get; set; }

    /// <summary>Lies over the whole scene and stays sharp at speed.</summary>
    public bool IsOverlay { get; set; }

    /// <summary>Shows one of so many pictures that stand above each other in the texture.</summary>
    public void ShowFrame(int frame, int frames) => Part = new(0, (float)frame / frames, 1, 1f / frames);

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        // Before the scenery, so that a screen hides the poster behind it.
        if (pass != (IsOverlay ? RenderPass.Overlay : RenderPass.Solid) || IsOverlay && (view.IsMirror || Colour.A <= 0))
            return;
        var mesh = RenderingUtils.GetEnginePrimitiveMesh(Shape);
        var world = IsOverlay || Scenery.Current is not { } scenery ? Transform.LocalToWorld : Transform.LocalToWorld * scenery.DrawnOut(view);
        if (!view.Sees(mesh.Bounds.Transform(world)))
            return;
        UpdateMaterial();
        renderer.Draw(mesh, mesh.TriangleCount, material, world);
    }

    /// <summary>Has it sent to the graphics card early, so that its first picture does not stutter.</summary>
    public void Prepare()
    {
        UpdateMaterial();
        Platform.Graphics.WarmUp(material);
    }

    void UpdateMaterial()
    {
        (material.Shader, material.Blending) = IsOverlay ? (Overlay, Blending.Glass) : (Solid, Blending.None);
        material.TestsDepth = material.WritesDepth = !IsOverlay;
        // What the game has drawn itself begins with its lowest row.
        material.Set(PartUniform, Texture is RenderTexture
            ? new Vector4(Part.X, 1 - Part.Y, Part.Width, -Part.Height) : new Vector4(Part.X, Part.Y, Part.Width, Part.Height));
        material.Set(Tint, new Vector4(Colour.R, Colour.G, Colour.B, Colour.A));
        material.Set(DotsUniform, Dots);
        material.Set(Glitch, GlitchAmount);
    }
}
