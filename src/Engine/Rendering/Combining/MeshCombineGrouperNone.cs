/*
 * Puts all sources under the one key "Combined", where a source listed twice is kept once.
 */
namespace Velmora.Engine.Rendering;

/// <summary>All in one group.</summary>
public sealed class MeshCombineGrouperNone(GrouperData data) : MeshCombineGrouperCore(data)
{
    public override OrderedDictionary<string, List<CombineSource>> FilterIntoGroups(IReadOnlyList<CombineSource> sources) =>
        GroupBy(sources, static _ => "Combined");
}
