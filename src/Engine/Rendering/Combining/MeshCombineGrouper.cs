using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>Draws the meshes below its object with fewer calls. They must not move against it while they are baked.</summary>
public sealed class MeshCombineGrouper : Component
{
    readonly List<(MeshRenderer Target, List<MeshRenderer> Sources)> clusters = [];

    public GrouperClusterType ClusterType { get; set; }
    public GrouperData Data { get; } = new();

    public IEnumerable<MeshRenderer> Results => clusters.Select(static cluster => cluster.Target);

    /// <summary>Those that are shown now.</summary>
    public List<MeshRenderer> GetObjectsToCombine() =>
        Object.GetAllBelow<MeshRenderer>().FindAll(static renderer => renderer is { Enabled: true, Mesh: not null, FineMesh: null });

    /// <summary>Takes the place of an earlier bake, and switches all its sources off.</summary>
    public void BakeAll()
    {
        ClearAll();
        var toOwn = Transform.WorldToLocal;
        var renderers = GetObjectsToCombine().ToDictionary(renderer =>
            new CombineSource(renderer.Mesh!, renderer.Transform.LocalToWorld * toOwn, MeshRendererParameters.GetMeshRendererParameters(renderer)));
        foreach (var (key, sources) in MeshCombineGrouperCore.Create(ClusterType, Data).FilterIntoBuckets([.. renderers.Keys]))
        {
            // A copy of one alone would save no call, and take its memory twice.
            if (sources.Count == 1)
                continue;
            var target = new SceneObject($"{key}-Result", Transform).Add<MeshRenderer>();
            target.Mesh = MeshCombiner.CombineModels(sources);
            sources[0].Parameters.SetMeshRendererParameters(target);
            clusters.Add((target, sources.ConvertAll(source => renderers[source])));
        }
        EnableDisableSourceObjectRenderers(false);
    }

    /// <summary>Shows either the sources or what was made of them, never both.</summary>
    public void EnableDisableSourceObjectRenderers(bool renderersEnabled)
    {
        foreach (var (target, sources) in clusters)
        {
            target.Enabled = !renderersEnabled;
            sources.ForEach(source => source.Enabled = renderersEnabled);
        }
    }

    public void ClearAll()
    {
        EnableDisableSourceObjectRenderers(true);
        foreach (var (target, _) in clusters)
        {
            target.Mesh!.Dispose();
            target.Object.DestroyNow();
        }
        clusters.Clear();
    }

    protected internal override void OnDestroy() => clusters.ForEach(static cluster => cluster.Target.Mesh!.Dispose());
}
