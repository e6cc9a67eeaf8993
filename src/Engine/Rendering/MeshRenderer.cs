using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>Shows a mesh at the place of its object.</summary>
public sealed class MeshRenderer : Renderable
{
    static readonly Uniform SunDirection = Uniform.Named("sunDir", 3), SunColour = Uniform.Named("sunColor", 3),
        Turn = Uniform.Named("envTurn", 2), Cover = Uniform.Named("cover", 1);

    static readonly int SelectedLayer = Layers.NumberOf("SelectedVehicle");

    Box bounds;
    int boundsVersion = -1;
    Mesh? mesh;

    public Mesh? Mesh { get => mesh; set { mesh = value; boundsVersion = -1; } }
    public Material? Material { get; set; }

    /// <summary>Values of this renderer alone.</summary>
    public PropertyBlock? Block { get; set; }
    public RenderPass Pass { get; set; } = RenderPass.Solid;
    public bool CastsShadow { get; set; } = true;

    /// <summary>Left out of the small blurred mirror of wet ground, and far away.</summary>
    public bool IsDetail { get; set; }

    /// <summary>Left out of the mirror of a wet road, which smears too much to show it; a polished floor does.</summary>
    public bool IsFaintOnRoads { get; set; }

    /// <summary>A finer mesh of the same shape, for an eye that is near and looks at its side <see cref="FineSide"/>.</summary>
    public Mesh? FineMesh { get; set; }

    /// <summary>In the object's own space; zero for every side.</summary>
    public Vector3 FineSide { get; set; }

    /// <summary>The light falls on this place; without it on the middle of the mesh.</summary>
    public Transform? LightAnchor { get; set; }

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
        if (pass != Pass || mesh == null || Material == null || !view.Sees(Bounds) || IsLost(view))
            return;
        if (Material.IsLit)
        {
            TakeLight(view);
            TakeFocus(renderer, view);
        }
        // A model's largest triangles come first; the others would be lost in a mirror's blur.
        var (shown, tenths) = view.IsMirror ? (mesh, view.Lighting.IsRoom ? 2 : 3) : DetailFor(view);
        renderer.Draw(shown, shown.TriangleCount * tenths / 10, Material, Transform.LocalToWorld, Block);
    }

    (Mesh Mesh, int Tenths) DetailFor(CameraView view)
    {
        // The least part of half the picture's height that it fills, and the cosine below which its side is only a line.
        const float leastSize = 0.19f, leastFacing = 0.25f;
        if (FineMesh == null)
            return (mesh!, 10);
        var toEye = view.Eye - Bounds.Centre;
        var distance = toEye.Length();
        var facing = Vector3.Dot(Vector3.TransformNormal(FineSide, Transform.LocalToWorld), toEye) / distance;
        var isLarge = mesh!.Bounds.Size.Y * view.Projection.M22 > leastSize * distance;
        if (isLarge && (FineSide == default || facing > leastFacing))
            return (FineMesh, 10);
        // The small triangles are all on the fine side.
        return (mesh, facing < 0 ? 6 : 10);
    }

    bool IsLost(CameraView view)
    {
        const float farthest = 90;
        return view.IsMirror ? IsDetail || IsFaintOnRoads && !view.Lighting.IsRoom
            : IsDetail && Vector3.DistanceSquared(view.Eye, Bounds.Centre) > farthest * farthest;
    }

    /// <summary>Vehicles stay sharp, but for those that stand beside the one in focus: they blur with the hall.</summary>
    void TakeFocus(IRenderer renderer, CameraView view)
    {
        var isBlurred = view.Focus > 0 && Object.Layer != SelectedLayer;
        var nearness = isBlurred ? MathF.Min(1, view.Focus / Vector3.Distance(view.Eye, (LightAnchor ?? Transform).Position)) : 0;
        Material!.Set(Cover, renderer.KeepsAlpha ? 1 : nearness);
        // The hall blurs through the panes too; what is inside the cab keeps its own alpha.
        if (Pass == RenderPass.Glass)
            Material.Blending = view.Focus > 0 ? Blending.Alpha : Blending.Glass;
    }

    void TakeLight(CameraView view)
    {
        const float height = 1.8f;
        var at = LightAnchor == null ? Bounds.Centre : LightAnchor.Position + new Vector3(0, height, 0);
        if (Material!.LitFor == (view.Number, at))
            return;
        Material.LitFor = (view.Number, at);
        var lighting = view.Lighting;
        var ((direction, colour), probe) = (lighting.At(at), lighting.ProbeAt(at));
        LightProbeUtility.SetSHCoefficients(Material, probe);
        Material.Set(SunDirection, direction);
        // What takes the sky away takes the last of the sun too; lamps are below all roofs.
        Material.Set(SunColour, lighting.IsNight ? colour : colour * probe.Tint);
        var reflections = lighting.Reflections;
        var (sin, cos) = MathF.SinCos(reflections?.TurnAt(at.X) ?? 0);
        Material.Set(Turn, new Vector2(cos - 1, sin));
        Material[1] = reflections?.Cubemap;
    }
}
