using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Round parts of the window that the interface will cover. They are drawn first and nearest, so the scene behind them costs little.</summary>
sealed class CoveredDiscs : IDisposable
{
    const int Corners = 12;

    static readonly Uniform Place = Uniform.Named("disc");

    readonly Material material = new(Shader.Named("disc", "shadow")) { IsTwoSided = true };
    readonly Mesh mesh = CardMeshes.Cards(1, corners: Corners);

    public CoveredDiscs()
    {
        for (var i = 0; i < Corners; i++)
            mesh.Positions[i] = new(MathF.Cos(i * MathF.Tau / Corners), MathF.Sin(i * MathF.Tau / Corners), 0);
    }

    /// <summary>In pixels of the window, from its lower left.</summary>
    public List<(Vector2 Centre, float Radius)> All { get; } = [];

    public void Draw(IRenderer renderer, Vector2 window)
    {
        foreach (var (centre, radius) in All)
        {
            material.Set(Place, new Vector4(centre / window * 2 - Vector2.One, 2 * radius / window.X, 2 * radius / window.Y));
            renderer.Draw(mesh, mesh.TriangleCount, material, Matrix4x4.Identity);
        }
    }

    public void Dispose() => mesh.Dispose();
}
