using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>The glows or the smoke of all cells of a place in one mesh, cell after cell. The run of cells in sight is one draw call.</summary>
sealed class CombinedCards : IDisposable
{
    readonly List<Mesh> meshes = [];

    // For each cell of the layout: where its triangles are.
    readonly (Mesh? Mesh, int First, int End)[] ranges;

    /// <param name="direction">1: the cells are drawn from the start to the finish; -1: the other way.</param>
    public CombinedCards(IReadOnlyList<Scenery.Placed> layout, Func<Place.Cell, Mesh?> choose, int direction = 1)
    {
        ranges = new (Mesh?, int, int)[layout.Count];
        var cells = new OrderedDictionary<CombineSource, int>();
        foreach (var (index, cell) in layout.Index().OrderBy(entry => entry.Item.X * direction))
            if (!cell.IsMarker && choose(cell.Cell) is { } cards)
                cells[new(cards, cell.World, new(cards.Positions.Length))] = index;
        foreach (var (_, sources) in new MeshCombineGrouperNone(new()).FilterIntoBuckets(cells.Keys))
        {
            var (mesh, first) = (MeshCombiner.CombineCards(sources), 0);
            meshes.Add(mesh);
            foreach (var source in sources)
                ranges[cells[source]] = (mesh, first, first += source.Mesh.TriangleCount);
        }
    }

    /// <param name="seen">Cells of the layout.</param>
    public void Draw(IRenderer renderer, Material material, ReadOnlySpan<int> seen, in Matrix4x4 world)
    {
        foreach (var mesh in meshes)
        {
            var (first, end) = (int.MaxValue, 0);
            foreach (var cell in seen)
                if (ranges[cell].Mesh == mesh)
                    (first, end) = (Math.Min(first, ranges[cell].First), Math.Max(end, ranges[cell].End));
            if (end > 0)
                renderer.Draw(mesh, end - first, material, world, skipped: first);
        }
    }

    public void Dispose() => meshes.ForEach(static mesh => mesh.Dispose());
}
