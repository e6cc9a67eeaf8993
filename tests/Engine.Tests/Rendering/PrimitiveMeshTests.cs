/*
 * Checks the engine's built-in meshes by geometry instead of by lists of corners: the solid ones
 * by height and volume, the flat ones by the side from which they are seen. Both ways depend on
 * the order of the corners in a triangle, so a mesh turned inside out fails.
 */
using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class PrimitiveMeshTests
{
    /// <summary>
    /// The round shapes are 1 high; sphere and cylinder have radius 0.5, the capsule 0.25. Its
    /// volume is a cylinder of height 0.5, pi/16 * 1/2, plus a sphere, pi/16 * 1/3, together pi/16
    /// * 5/6.
    /// </summary>
    [Theory]
    [InlineData(PrimitiveType.Cube, 1)]
    [InlineData(PrimitiveType.Sphere, MathF.PI / 6)]
    [InlineData(PrimitiveType.Cylinder, MathF.PI / 4)]
    [InlineData(PrimitiveType.Capsule, MathF.PI / 16 * 5 / 6)]
    public void ItIsClosedOneMetreHighAndSeenFromOutside(PrimitiveType type, float volume)
    {
        var mesh = RenderingUtils.GetEnginePrimitiveMesh(type);
        Assert.Equal(-0.5f, mesh.Bounds.Min.Y, 0.001f);
        Assert.Equal(0.5f, mesh.Bounds.Max.Y, 0.001f);
        // Adds the signed volumes of the tetrahedra between the origin and each triangle. A
        // triangle facing inwards is subtracted and a missing one leaves a gap, so only a closed
        // mesh seen from outside reaches the full volume.
        var sum = 0f;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.Positions[mesh.Indices[i]], mesh.Positions[mesh.Indices[i + 1]], mesh.Positions[mesh.Indices[i + 2]]);
            // Each side of what is round is flat.
            sum += Vector3.Dot(a, Vector3.Cross(c, b)) / 6;
        }
        // Flat sides cut off a little of a round shape, hence up to 4% less; the small excess
        // allows for rounding.
        Assert.InRange(sum, volume * 0.96f, volume * 1.0001f);
        // The mesh is made once and shared, so a change to it would reach all its users.
        Assert.Same(mesh, RenderingUtils.GetEnginePrimitiveMesh(type));
    }

    [Fact]
    public void ThePlaneIsSeenFromAboveAsTheQuadIsAlongZ()
    {
        Assert.Equal(-Vector3.UnitY, Facing(PrimitiveType.Plane));
        Assert.Equal(Vector3.UnitZ, Facing(PrimitiveType.Quad));
        // 6 is not a known shape and is refused.
        Assert.Throws<ArgumentOutOfRangeException>(() => RenderingUtils.GetEnginePrimitiveMesh((PrimitiveType)6));

        // The way in which one looks at it.
        static Vector3 Facing(PrimitiveType type) => RenderingUtils.GetEnginePrimitiveMesh(type) is { Positions: var at, Indices: var i }
            ? Vector3.Normalize(Vector3.Cross(at[i[1]] - at[i[0]], at[i[2]] - at[i[0]]))
            : default;
    }
}
