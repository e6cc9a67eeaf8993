/*
 * Decides which meshes can be drawn as one: GetMeshRendererParameters reads the state of a
 * renderer, TryMergeMeshRendererParameters adds up two corner counts where the rest is alike, and
 * SetMeshRendererParameters gives the state to another renderer.
 */
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>All in which two meshes must be alike to be drawn as one, and their corners.</summary>
public readonly record struct MeshRendererParameters(
    int VertexCount, Material? Material = null, PropertyBlock? Block = null, RenderPass Pass = default, bool CastsShadow = false,
    bool IsDetail = false, bool IsFaintOnRoads = false, Transform? AnchorOverride = null, int Layer = 0)
{
    public const int MostVertices = 65534;

    public static MeshRendererParameters GetMeshRendererParameters(MeshRenderer renderer) => new(
        renderer.Mesh?.Positions.Length ?? 0, renderer.Material, renderer.Block, renderer.Pass, renderer.CastsShadow,
        renderer.IsDetail, renderer.IsFaintOnRoads, renderer.LightAnchor, renderer.Object.Layer);

    public static bool TryMergeMeshRendererParameters(in MeshRendererParameters a, in MeshRendererParameters b, out MeshRendererParameters merged)
    {
        var sum = a.VertexCount + b.VertexCount;
        // Lending b the count of a lets the record's own equality compare everything else. With
        // equal state, 40000 and 25534 corners merge into 65534, while one corner more fails.
        var fits = sum <= MostVertices && a == b with { VertexCount = a.VertexCount };
        merged = fits ? a with { VertexCount = sum } : default;
        return fits;
    }

    /// <summary>
    /// VertexCount is left out, as it follows from the mesh.
    /// </summary>
    public void SetMeshRendererParameters(MeshRenderer renderer) =>
        (renderer.Material, renderer.Block, renderer.Pass, renderer.CastsShadow, renderer.IsDetail, renderer.IsFaintOnRoads, renderer.LightAnchor,
            renderer.Object.Layer) = (Material, Block, Pass, CastsShadow, IsDetail, IsFaintOnRoads, AnchorOverride, Layer);
}
