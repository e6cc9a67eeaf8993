using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>
/// What of a cell is large enough to hide the sun. The meshes themselves are with the driver only, so their triangles are kept here a
/// second time, with corners in steps of a few millimetres.
/// </summary>
sealed class Walls
{
    /// <summary>Square metres. Wires, posts and letters let the sun through.</summary>
    const float Smallest = 0.05f;

    const int Corners = 3, Axes = 3;

    readonly Box bounds;
    readonly ushort[] steps;

    /// <param name="triangles">Of the mesh, from its first on.</param>
    public Walls(Mesh mesh, int triangles)
    {
        bounds = mesh.Bounds;
        var kept = new List<ushort>();
        for (var i = 0; i < triangles * Corners; i += Corners)
        {
            var (a, b, c) = (mesh.Positions[mesh.Indices[i]], mesh.Positions[mesh.Indices[i + 1]], mesh.Positions[mesh.Indices[i + 2]]);
            if (Vector3.Cross(b - a, c - a).Length() / 2 < Smallest)
                continue;
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
                for (var axis = 0; axis < Axes; axis++)
                    kept.Add((ushort)MathF.Round((corner[axis] - bounds.Min[axis]) / MathF.Max(bounds.Size[axis], 1e-6f) * ushort.MaxValue));
        }
        steps = [.. kept];
    }

    public bool Meet(Ray ray)
    {
        if (ray.Hit(bounds.Min, bounds.Max) == null)
            return false;
        var step = bounds.Size / ushort.MaxValue;
        for (var i = 0; i < steps.Length; i += Corners * Axes)
            if (ray.Meets(At(i), At(i + Axes), At(i + 2 * Axes)))
                return true;
        return false;

        Vector3 At(int first) => bounds.Min + step * new Vector3(steps[first], steps[first + 1], steps[first + 2]);
    }
}
