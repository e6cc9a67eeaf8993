using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Velmora.Engine.Debugging;

/// <summary>Thin lines in the scene, in its object's space. Only a debug build draws them.</summary>
public sealed class DebugLines : Renderable
{
    // A line is a band of four corners, and a mesh counts its corners in 16 bits.
    const int LinesInMesh = 16000;

    static readonly Uniform Tint = Uniform.Named("lineColour");

    readonly Material material = new(Shader.Named("line", "line")) { IsTwoSided = true, WritesDepth = false, Blending = Blending.Alpha };
    readonly List<Mesh> meshes = [];

    public IReadOnlyList<(Vector3 From, Vector3 To)> Lines { get; private set; } = [];

    public void Show(IReadOnlyList<(Vector3 From, Vector3 To)> lines, Colour colour)
    {
        FreeMeshes();
        Lines = lines;
        material.Set(Tint, new Vector4(colour.R, colour.G, colour.B, colour.A));
        meshes.AddRange(lines.Chunk(LinesInMesh).Select(Bands));
    }

    /// <summary>The shader moves each corner to its side of the line, as the eye sees it.</summary>
    static Mesh Bands((Vector3 From, Vector3 To)[] lines) => new()
    {
        Positions = [.. lines.SelectMany(static line => new[] { line.From, line.From, line.To, line.To })],
        Normals = [.. lines.SelectMany(static line => new[] { line.To - line.From, line.From - line.To, line.To - line.From, line.From - line.To })],
        Indices = [.. Enumerable.Range(0, lines.Length).SelectMany(static line => new[] { 0, 1, 2, 2, 1, 3 }.Select(corner => (ushort)(4 * line + corner)))],
    };

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != RenderPass.Glass || view.IsMirror || !Platform.Application.IsDebugBuild)
            return;
        foreach (var mesh in meshes)
            renderer.Draw(mesh, mesh.TriangleCount, material, Transform.LocalToWorld);
    }

    protected internal override void OnDestroy() => FreeMeshes();

    void FreeMeshes()
    {
        meshes.ForEach(static mesh => mesh.Dispose());
        meshes.Clear();
    }
}
