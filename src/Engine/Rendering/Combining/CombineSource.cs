using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>A mesh that may join others.</summary>
/// <param name="pose">Its place in the space of the combined mesh.</param>
public sealed class CombineSource(Mesh mesh, Matrix4x4 pose, MeshRendererParameters parameters)
{
    public Mesh Mesh { get; } = mesh;
    public Matrix4x4 Pose { get; } = pose;
    public MeshRendererParameters Parameters { get; } = parameters;
    public Vector3 Centre => Mesh.Bounds.Transform(Pose).Centre;
}
