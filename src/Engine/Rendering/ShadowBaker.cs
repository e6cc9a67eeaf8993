using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>
/// A soft shadow on the ground below an object. Its silhouette is drawn from many directions of the sun's disc and of the sky and
/// added up: hard at the tyres, soft at the roof. A few directions a frame, so that a new truck holds nothing up.
/// </summary>
public sealed class ShadowBaker : Renderable
{
    const int Width = 192, Height = 320, Directions = 16, DirectionsAFrame = 4;

    // Above the ground, in metres, so that both do not fight for the same depth.
    const float Lift = 0.015f;

    // The shadow is laid on the ground within a ring of so many corners, and ends softly towards the outer one.
    const int Sides = 16;

    // How far the sky's shadow reaches beyond the truck, as a share of its height, and metres for the soft rim of the sun's.
    const float SkyReach = 0.35f, SkyEnd = 0.75f, SunRim = 0.6f, SunEnd = 1.2f;

    static readonly Uniform LightDirection = Uniform.Named("lightDir", 3), Area = Uniform.Named("area"), Weight = Uniform.Named("weight"),
        BlurStep = Uniform.Named("dir", 2);

    readonly Material silhouette = new(Shader.Named("shadow", "shadow")) { TestsDepth = false, WritesDepth = false, IsTwoSided = true };
    readonly Material sum = Material.ForScreen("shadowsum", Blending.Add), blur = Material.ForScreen("shadowblur");
    readonly Material shown = new(Shader.Named("groundshadow", "groundshadow"))
    {
        Blending = Blending.Alpha,
        WritesDepth = false,
        IsTwoSided = true,
    };
    IReadOnlyList<MeshRenderer> casters = [];
    Box around;
    RenderTexture? picture;
    Mesh? ground;

    // The last whole shadow, which is shown until the next one is whole too.
    RenderTexture? formerPicture;
    Mesh? formerGround;
    Vector3 toSun;
    int done;

    /// <summary>Share of the sun and of the sky in the light on the ground, 0 to 1 each.</summary>
    public Vector2 Strength { get; set; } = new(0.8f, 0.75f);

    /// <summary>Some directions are still missing.</summary>
    public bool IsBaking => ground != null && done < 2 * Directions;

    /// <summary>Starts anew with these renderers, in the light of the place.</summary>
    public void BakeShadow(IReadOnlyList<MeshRenderer> renderers)
    {
        if (picture != null && !IsBaking)
            (formerPicture, formerGround, picture, ground) = (picture, ground, null, null);
        casters = renderers;
        done = 0;
        var box = new Box();
        var toLocal = Transform.WorldToLocal;
        foreach (var renderer in renderers)
            if (renderer.IsRunning && renderer.CastsShadow && renderer.Mesh != null)
            {
                var own = renderer.Mesh.Bounds.Transform(renderer.Transform.LocalToWorld * toLocal);
                box = box.IsEmpty ? own : box.Union(own);
            }
        // Room for a low sun and for the soft rim.
        around = box;
        var (centre, half) = (box.Centre, box.Extents + new Vector3(Room(box)));
        silhouette.Set(Area, new Vector4(centre.X, centre.Z, half.X, half.Z));
        ground?.Dispose();
        ground = Outline();
    }

    static float Room(Box box) => box.Size.Y * 0.9f + 0.4f;

    /// <summary>
    /// Closely around the truck and its shadow. A clear pixel costs as much as a dark one, and before a low camera the ground is large.
    /// </summary>
    Mesh Outline()
    {
        var (centre, extents) = (around.Centre, around.Extents);
        var half = extents + new Vector3(Room(around));
        var sun = NotTooLow(toSun);
        var thrown = new Vector2(sun.X, sun.Z) * (-around.Max.Y / sun.Y);
        var mesh = new Mesh
        {
            Positions = new Vector3[2 * Sides + 1],
            TexCoords = new Vector2[2 * Sides + 1],
            Normals = new Vector3[2 * Sides + 1],
            Indices = new ushort[Sides * 9],
        };
        Put(2 * Sides, default, 1);
        for (var side = 0; side < Sides; side++)
        {
            Put(side, Corner(side, SkyReach, SunRim, 0.85f), 1);
            Put(Sides + side, Corner(side, SkyEnd, SunEnd, 1), 0);
            var next = (side + 1) % Sides;
            ReadOnlySpan<int> corners = [2 * Sides, next, side, side, next, Sides + next, side, Sides + next, Sides + side];
            for (var i = 0; i < corners.Length; i++)
                mesh.Indices[side * corners.Length + i] = (ushort)corners[i];
        }
        return mesh;

        // Strength lies in the normal.
        void Put(int index, Vector2 at, float strength)
        {
            mesh.Positions[index] = new(centre.X + at.X, Lift, centre.Z + at.Y);
            mesh.TexCoords![index] = (at / new Vector2(half.X, half.Z) + Vector2.One) / 2;
            mesh.Normals![index] = new(strength, 0, 0);
        }

        // Where the tangents of two sides meet.
        Vector2 Corner(int side, float sky, float rim, float room)
        {
            var (here, there) = (Tangent(side, sky, rim), Tangent(side + 1, sky, rim));
            var corner = new Vector2(here.Reach * there.Way.Y - there.Reach * here.Way.Y, there.Reach * here.Way.X - here.Reach * there.Way.X)
                / MathF.Sin(MathF.Tau / Sides);
            var most = new Vector2(half.X, half.Z) * room;
            return Vector2.Clamp(corner, -most, most);
        }

        (Vector2 Way, float Reach) Tangent(int side, float sky, float rim)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
            var way = new Vector2(cos, sin);
            return (way, MathF.Abs(cos) * extents.X + MathF.Abs(sin) * extents.Z + MathF.Max(sky * around.Max.Y, Vector2.Dot(way, thrown) + rim));
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Platform.Graphics.BeforePicture += Continue;
    }

    protected internal override void OnDisable()
    {
        Platform.Graphics.BeforePicture -= Continue;
        base.OnDisable();
    }

    void Continue(IRenderer renderer)
    {
        if (!IsBaking || !renderer.Draws)
            return;
        picture ??= new(Width, Height, hasDepth: false) { Wrap = TextureWrap.Clamp };
        if (done == 0)
        {
            toSun = Vector3.TransformNormal(Platform.Graphics.Lighting.At(Transform.Position + Vector3.UnitY * 2).Direction, Transform.WorldToLocal);
            ground?.Dispose();
            ground = Outline();
            renderer.SetTarget(picture);
            renderer.Clear(Maths.Colour.Clear);
        }
        var one = renderer.Borrow(Width, Height);
        for (var i = 0; i < DirectionsAFrame; i++, done++)
        {
            var isSun = done < Directions;
            silhouette.Set(LightDirection, isSun ? TowardsSun(done) : TowardsSky(done - Directions));
            renderer.SetTarget(one);
            renderer.Clear(Maths.Colour.Black);
            foreach (var caster in casters)
                if (caster.Alive() && caster.IsRunning && caster.CastsShadow && caster.Mesh is { } mesh)
                    renderer.Draw(mesh, mesh.TriangleCount, silhouette, caster.Transform.LocalToWorld * Transform.WorldToLocal);
            sum.Main = one;
            sum.Set(Weight, isSun ? new Vector4(1f / Directions, 0, 0, 0) : new Vector4(0, 1f / Directions, 0, 0));
            renderer.SetTarget(picture);
            renderer.DrawScreen(sum);
        }
        if (IsBaking)
            return;
        Blur(renderer, picture, one, new(1f / Width, 0));
        Blur(renderer, one, picture, new(0, 1f / Height));
        DropFormer();
    }

    void DropFormer()
    {
        formerPicture?.Dispose();
        formerGround?.Dispose();
        (formerPicture, formerGround) = (null, null);
    }

    void Blur(IRenderer renderer, RenderTexture source, RenderTexture target, Vector2 step)
    {
        blur.Main = source;
        blur.Set(BlurStep, step);
        renderer.SetTarget(target);
        renderer.DrawScreen(blur);
    }

    /// <summary>Points on the sun's disc, larger than the real one for a softer rim.</summary>
    Vector3 TowardsSun(int index)
    {
        const float size = 0.05f;
        var direction = NotTooLow(toSun);
        var side = Vector3.Normalize(Vector3.Cross(direction, Vector3.UnitY + Vector3.UnitX * 0.01f));
        var up = Vector3.Cross(direction, side);
        var (sin, cos) = MathF.SinCos(index * 2.39996f);
        return Vector3.Normalize(direction + (side * cos + up * sin) * (MathF.Sqrt((index + 0.5f) / Directions) * size));
    }

    /// <summary>A sun at the horizon would throw the shadow out of the picture.</summary>
    static Vector3 NotTooLow(Vector3 sun) => sun with { Y = MathF.Max(sun.Y, 0.25f) };

    static Vector3 TowardsSky(int index)
    {
        var radius = MathF.Sqrt((index + 0.5f) / Directions);
        var (sin, cos) = MathF.SinCos(index * 2.39996f);
        return new(radius * cos, MathF.Sqrt(1 - radius * radius * 0.97f), radius * sin);
    }

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        var (image, outline, gathered) = formerPicture != null ? (formerPicture, formerGround, 2 * Directions) : (picture, ground, done);
        if (pass != RenderPass.Shadow || view.IsMirror || outline == null || image == null || gathered == 0)
            return;
        shown.Main = image;
        // Until all directions are in, those that are count for more.
        var sunDone = MathF.Min(1, (float)gathered / Directions);
        var skyDone = MathF.Max(0, (float)(gathered - Directions) / Directions);
        shown.Set(Weight, new Vector4(Strength.X * view.Lighting.SunAt(Transform.Position) / sunDone, skyDone > 0 ? Strength.Y / skyDone : 0, 0, 0));
        // The truck may roll and jump, the ground does not.
        var place = Transform.LocalToWorld;
        place.M42 = MathF.Max(0, place.M42);
        renderer.Draw(outline, outline.TriangleCount, shown, place);
    }

    protected internal override void OnDestroy()
    {
        picture?.Dispose();
        ground?.Dispose();
        DropFormer();
    }
}
