/*
 * Turns each centre, seen from the origin, so that the pie axis points up, then names its group
 * after the angle around it.
 */
using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>A group for each segment around an axis, counted from z towards x.</summary>
public sealed class MeshCombineGrouperPie(GrouperData data) : MeshCombineGrouperCore(data)
{
    public override OrderedDictionary<string, List<CombineSource>> FilterIntoGroups(IReadOnlyList<CombineSource> sources)
    {
        if (Data.pieNumSegments < 1)
            return Refuse("pieNumSegments must be greater than zero.");
        if (Data.pieAxis.Length() <= 1e-6f)
            return Refuse("Pie axis must have length greater than zero.");
        var axis = Data.pieAxis = Vector3.Normalize(Data.pieAxis);
        // An axis pointing straight down leaves this formula nothing to normalize, so a half turn
        // about x replaces it.
        var upright = axis.Y < -0.999999f ? new Quaternion(1, 0, 0, 0) : Quaternion.Normalize(new(Vector3.Cross(axis, Vector3.UnitY), 1 + axis.Y));
        return GroupBy(sources, source => $"seg_{SegmentOf(Vector3.Transform(source.Centre - Data.origin, upright))}");
    }

    int SegmentOf(Vector3 way)
    {
        if (MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) <= 1e-4f * way.Length())
            return 0;
        var turns = Math.Atan2(way.X, way.Z) / Math.Tau;
        // With 4 segments, a way along -x gives -0.25 turns, then 0.75, so segment 3. The
        // remainder brings a sum rounded to 1 back to segment 0.
        return (int)((turns < 0 ? turns + 1 : turns) * Data.pieNumSegments) % Data.pieNumSegments;
    }
}
