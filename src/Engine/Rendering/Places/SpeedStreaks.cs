using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Streaks that fly by along the barriers at high speed. They cover few pixels, so a processor that cannot blur can afford them.</summary>
sealed class SpeedStreaks : IDisposable
{
    const int Count = 96;

    // Metres: the stretch of road around the eye in which they fly, and the inner side of the barriers.
    const float Round = 90, Side = 7.1f;

    static readonly Uniform Rush = Uniform.Named("rush"), Tint = Uniform.Named("tint", 3);

    readonly Material material = new(Shader.Named("streak", "streak")) { Blending = Blending.Alpha, WritesDepth = false, IsTwoSided = true };
    readonly Mesh mesh = CardMeshes.Cards(Count);

    public SpeedStreaks()
    {
        var random = new Random(Count);
        float Between(float least, float most) => float.Lerp(least, most, random.NextSingle());
        for (var card = 0; card < Count; card++)
        {
            // Half are wide and lie before the barrier; the others are fine lines above it.
            var isLow = card % 8 < 4;
            var place = new Vector3((float)card / Count, isLow ? Between(0.1f, 1.2f) : Between(1.3f, 4), card % 2 == 0 ? Side : -Side);
            var shape = new Vector3(Between(6, 14), isLow ? Between(0.06f, 0.2f) : Between(0.03f, 0.08f), Between(0.35f, 0.8f));
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = CardMeshes.Corner(corner);
                var at = card * 4 + corner;
                (mesh.Positions[at], mesh.Normals![at], mesh.TexCoords![at]) = (place, shape, new(x, y));
            }
        }
    }

    /// <param name="strength">0 to 1.</param>
    public void Draw(IRenderer renderer, CameraView view, float strength)
    {
        // Built before the race starts, not when it gets fast.
        renderer.Prepare(material.Shader);
        renderer.Prepare(mesh);
        material.Set(Rush, new Vector4(Round, view.Eye.X / Round, strength, 0));
        material.Set(Tint, view.Lighting.IsNight ? new Vector3(0.62f, 0.6f, 0.58f) : new Vector3(0.93f, 0.9f, 0.85f));
        if (strength > 0)
            renderer.Draw(mesh, mesh.TriangleCount, material, Matrix4x4.Identity);
    }

    public void Dispose() => mesh.Dispose();
}
