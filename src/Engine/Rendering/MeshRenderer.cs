using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Shows a mesh at the place of its object.</summary>
public sealed class MeshRenderer : Renderable
{
    Box bounds;
    int boundsVersion = -1;
    Mesh? mesh;

    public Mesh? Mesh { get => mesh; set { mesh = value; boundsVersion = -1; } }
    public Material? Material { get; set; }

    /// <summary>Values of this renderer alone.</summary>
    public PropertyBlock? Block { get; set; }
    public RenderPass Pass { get; set; } = RenderPass.Solid;
    public bool CastsShadow { get; set; } = true;

    /// <summary>The upright box around the mesh in the world.</summary>
    public Box Bounds
    {
        get
        {
            if (boundsVersion != Transform.Version)
            {
                boundsVersion = Transform.Version;
                bounds = mesh?.Bounds.Transform(Transform.LocalToWorld) ?? new Box(Transform.Position, Transform.Position);
            }
            return bounds;
        }
    }

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass == Pass && mesh != null && Material != null && view.Sees(Bounds))
            renderer.Draw(mesh, mesh.TriangleCount, Material, Transform.LocalToWorld, Block);
    }
}
