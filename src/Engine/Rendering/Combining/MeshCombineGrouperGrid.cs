using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>A group for each cell of a grid, named after its corner.</summary>
public sealed class MeshCombineGrouperGrid(GrouperData data) : MeshCombineGrouperCore(data)
{
    public override OrderedDictionary<string, List<CombineSource>> FilterIntoGroups(IReadOnlyList<CombineSource> sources) =>
        !Vector3.GreaterThanAll(Data.cellSize, Vector3.Zero) ? Refuse("cellSize x,y,z must all be greater than zero.") : GroupBy(sources, source =>
        {
            // Adding 0 makes a plain 0 of a negative one, which would have a name of its own.
            var corner = Data.cellSize * Vector3.Round((source.Centre - Data.origin) / Data.cellSize, MidpointRounding.ToNegativeInfinity) + Vector3.Zero;
            return FormattableString.Invariant($"({corner.X}, {corner.Y}, {corner.Z})");
        });
}
