using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>The glow in front of lamps; each is brightest for an eye that it looks at. All of them are one draw call.</summary>
public sealed class LampGlows : Renderable
{
    static readonly Uniform LampLevel = Uniform.Named("lampLevel");

    readonly PropertyBlock values = new();
    Material? material, streaks;
    Mesh? mesh;

    /// <summary>Left out of the mirror of wet ground.</summary>
    public bool IsDetail { get; set; }

    /// <summary>Brightness of the four kinds: headlights, amber, red and blue lamps.</summary>
    public Vector4 Levels { get => values.Get(LampLevel); set => values.Set(LampLevel, value); }

    /// <param name="lamps">Place and direction in this object's space, and the kind from 0 to 3.</param>
    public void Set(IReadOnlyList<(Vector3 Position, Vector3 Direction, int Kind)> lamps)
    {
        mesh?.Dispose();
        mesh = lamps.Count == 0 ? null : CardMeshes.Cards(lamps.Count);
        ReadOnlySpan<Colour> colours = [new(1, 0.93f, 0.81f), new(1, 0.55f, 0.08f), new(1, 0.13f, 0.06f), new(0.15f, 0.35f, 1)];
        ReadOnlySpan<float> sizes = [0.75f, 0.22f, 0.3f, 0.5f];
        for (var i = 0; i < lamps.Count; i++)
            for (var corner = 0; corner < 4; corner++)
            {
                var (position, direction, kind) = lamps[i];
                var (x, y) = CardMeshes.Corner(corner);
                var at = i * 4 + corner;
                mesh!.Positions[at] = position;
                mesh.TexCoords![at] = new((x + 1) / 4, (1 - y) / 2);
                mesh.Normals![at] = new(x * sizes[kind], y * sizes[kind], 4);
                mesh.Colours![at] = colours[kind].ToRgba();
                mesh.Tangents![at] = new(direction, kind);
            }
    }

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != RenderPass.Light || mesh == null || Levels == Vector4.Zero || view.IsMirror && IsDetail)
            return;
        material ??= GlowCards.NewMaterial(Scenery.SharedTexture("glow"));
        renderer.Draw(mesh, mesh.TriangleCount, material, Transform.LocalToWorld, values);
        if (IsDetail || !Platform.Graphics.Reflections.IsMissing)
            return;
        streaks ??= GlowCards.NewMaterial(material.Main!, isOnWetGround: true);
        renderer.Draw(mesh, mesh.TriangleCount, streaks, Transform.LocalToWorld, values);
    }

    protected internal override void OnDestroy() => mesh?.Dispose();
}
