using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Makes one mesh of several whose corners carry the same.</summary>
public static class MeshCombiner
{
    /// <summary>Models have their largest triangles first and are drawn by tenths: each tenth of the whole is that of all its parts.</summary>
    public static Mesh CombineModels(IReadOnlyList<CombineSource> sources) => Combine(sources, slices: 10, areModels: true);

    /// <summary>One after the other, so that any run of them can be drawn alone. Only the middle of a card has a place.</summary>
    public static Mesh CombineCards(IReadOnlyList<CombineSource> sources) => Combine(sources, slices: 1, areModels: false);

    static Mesh Combine(IReadOnlyList<CombineSource> sources, int slices, bool areModels)
    {
        var vertices = sources.Sum(static source => source.Mesh.Positions.Length);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(vertices, MeshRendererParameters.MostVertices, nameof(sources));
        return new()
        {
            Positions = Join(static mesh => mesh.Positions, Vector3.Transform) ?? [],
            Normals = Join(static mesh => mesh.Normals, areModels ? Vector3.TransformNormal : null),
            TexCoords = Join(static mesh => mesh.TexCoords),
            TexCoords2 = Join(static mesh => mesh.TexCoords2),
            Tangents = Join(static mesh => mesh.Tangents),
            Colours = Join(static mesh => mesh.Colours),
            Indices = JoinTriangles(sources, slices),
            IsOnlyDrawn = !areModels,
        };

        T[]? Join<T>(Func<Mesh, T[]?> valuesOf, Func<T, Matrix4x4, T>? place = null)
        {
            var (all, first) = ((T[]?)null, 0);
            foreach (var source in sources)
            {
                if (valuesOf(source.Mesh) is { } values)
                {
                    values.CopyTo(all ??= new T[vertices], first);
                    if (place != null && !source.Pose.IsIdentity)
                        foreach (ref var value in all.AsSpan(first, values.Length))
                            value = place(value, source.Pose);
                }
                first += source.Mesh.Positions.Length;
            }
            return all;
        }
    }

    static ushort[] JoinTriangles(IReadOnlyList<CombineSource> sources, int slices)
    {
        var (indices, at) = (new ushort[sources.Sum(static source => source.Mesh.Indices.Length)], 0);
        for (var slice = 0; slice < slices; slice++)
        {
            var first = 0;
            foreach (var mesh in sources.Select(static source => source.Mesh))
            {
                var (from, to) = (mesh.TriangleCount * slice / slices * 3, mesh.TriangleCount * (slice + 1) / slices * 3);
                foreach (var index in mesh.Indices.AsSpan(from..to))
                    indices[at++] = (ushort)(first + index);
                first += mesh.Positions.Length;
            }
        }
        return indices;
    }
}
