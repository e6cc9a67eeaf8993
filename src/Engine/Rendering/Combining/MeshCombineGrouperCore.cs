namespace Velmora.Engine.Rendering;

/// <summary>Sorts meshes into named groups by their places. No combined mesh spans two groups.</summary>
public abstract class MeshCombineGrouperCore(GrouperData data)
{
    protected GrouperData Data { get; } = data;

    public static MeshCombineGrouperCore Create(GrouperClusterType clusterType, GrouperData data) => clusterType switch
    {
        GrouperClusterType.None => new MeshCombineGrouperNone(data),
        GrouperClusterType.Grid => new MeshCombineGrouperGrid(data),
        GrouperClusterType.Pie => new MeshCombineGrouperPie(data),
        GrouperClusterType.Agglomerative => new MeshCombineGrouperCluster(data),
        _ => throw new ArgumentOutOfRangeException(nameof(clusterType)),
    };

    /// <summary>Groups and their members keep the order in which they were met.</summary>
    public abstract OrderedDictionary<string, List<CombineSource>> FilterIntoGroups(IReadOnlyList<CombineSource> sources);

    /// <summary>Splits each group into what can be one mesh: a source joins the first bucket that takes it.</summary>
    public List<(string Key, List<CombineSource> Sources)> FilterIntoBuckets(IReadOnlyList<CombineSource> sources)
    {
        var all = new List<(string, List<CombineSource>)>();
        foreach (var (key, group) in FilterIntoGroups(sources))
        {
            var buckets = new List<(MeshRendererParameters Parameters, List<CombineSource> Members)>();
            foreach (var source in group)
            {
                var merged = source.Parameters;
                var at = buckets.FindIndex(bucket => MeshRendererParameters.TryMergeMeshRendererParameters(bucket.Parameters, source.Parameters, out merged));
                if (at < 0)
                    buckets.Add((source.Parameters, [source]));
                else
                    buckets[at] = (merged, [.. buckets[at].Members, source]);
            }
            all.AddRange(buckets.Select(bucket => (key, bucket.Members)));
        }
        return all;
    }

    protected static OrderedDictionary<string, List<CombineSource>> GroupBy(IEnumerable<CombineSource> sources, Func<CombineSource, string> keyOf) =>
        new(sources.Distinct().GroupBy(keyOf).Select(static group => KeyValuePair.Create(group.Key, group.ToList())));

    protected static OrderedDictionary<string, List<CombineSource>> Refuse(string reason)
    {
        Log.Error(reason);
        return [];
    }
}
