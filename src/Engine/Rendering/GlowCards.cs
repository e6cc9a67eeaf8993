using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>Round glows at fixed places, such as the bulbs of a traffic light. All of them are one draw call.</summary>
public sealed class GlowCards : Renderable
{
    Material? material;
    Mesh? mesh;

    /// <param name="isOnWetGround">Not the glows, but the streaks that they leave on a wet road which has no mirror picture.</param>
    internal static Material NewMaterial(Texture glow, bool isOnWetGround = false) => new(Shader.Named("glow", "glow", isOnWetGround ? ["WET"] : []))
    {
        Main = glow,
        Blending = Blending.Add,
        WritesDepth = false,
        IsTwoSided = true,
    };

    /// <param name="glows">Place in this object's space, width in metres, and light.</param>
    public void Set(IReadOnlyList<(Vector3 Position, float Size, Colour Colour)> glows)
    {
        mesh?.Dispose();
        mesh = glows.Count == 0 ? null : CardMeshes.Cards(glows.Count);
        for (var i = 0; i < glows.Count; i++)
            for (var corner = 0; corner < 4; corner++)
            {
                var (position, size, colour) = glows[i];
                var (x, y) = CardMeshes.Corner(corner);
                var at = i * 4 + corner;
                mesh!.Positions[at] = position;
                mesh.Normals![at] = new(x * size / 2, y * size / 2, 0);
                mesh.TexCoords![at] = new((x + 1) / 4, (1 - y) / 2);
                mesh.Colours![at] = colour.ToRgba();
            }
    }

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != RenderPass.Light || mesh == null)
            return;
        material ??= NewMaterial(Scenery.SharedTexture("glow"));
        renderer.Draw(mesh, mesh.TriangleCount, material, Transform.LocalToWorld);
    }

    protected internal override void OnDestroy() => mesh?.Dispose();
}
