using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Groups of what lies close together: the two nearest clusters are merged until one tree is left, which is then cut.</summary>
public sealed class MeshCombineGrouperCluster(GrouperData data) : MeshCombineGrouperCore(data)
{
    sealed record Node(List<CombineSource> Leaves, Vector3 Centroid, float MergeDistance = 0, Node? First = null, Node? Second = null);

    public override OrderedDictionary<string, List<CombineSource>> FilterIntoGroups(IReadOnlyList<CombineSource> sources)
    {
        var groups = new OrderedDictionary<string, List<CombineSource>>();
        if (BuildClusters(sources) is { } root)
            Choose(root);
        return groups;

        // From the root downwards: a merge may be closer than one below it, and nothing may land in two groups.
        void Choose(Node node)
        {
            if (node is { First: { } first, Second: { } second } && node.MergeDistance > Data.maxDistBetweenClusters)
            {
                Choose(first);
                Choose(second);
            }
            else if (node.Leaves.Count > 1 || Data.includeCellsWithOnlyOneRenderer)
                groups[$"Cluster_{groups.Count}"] = node.Leaves;
        }
    }

    static Node? BuildClusters(IReadOnlyList<CombineSource> sources)
    {
        var open = sources.Distinct().Select(static source => new Node([source], source.Centre)).ToList();
        while (open.Count > 1)
        {
            var (first, second, least) = (0, 1, float.PositiveInfinity);
            for (var i = 0; i < open.Count; i++)
                for (var j = i + 1; j < open.Count; j++)
                    if (Vector3.Distance(open[i].Centroid, open[j].Centroid) is var distance && distance < least)
                        (first, second, least) = (i, j, distance);
            var (a, b) = (open[first], open[second]);
            var centroid = Vector3.Lerp(a.Centroid, b.Centroid, (float)b.Leaves.Count / (a.Leaves.Count + b.Leaves.Count));
            open[first] = new([.. a.Leaves, .. b.Leaves], centroid, least, a, b);
            open.RemoveAt(second);
        }
        return open.FirstOrDefault();
    }
}
