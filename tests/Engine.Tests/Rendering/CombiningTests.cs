/*
 * Checks how meshes are sorted into groups and merged to save draw calls. The tests of grouping
 * build sources with At and turn the resulting buckets into text with Groups, so that one string
 * shows keys, members and their order. The last two tests look at the merged mesh itself and at a
 * whole scene, where the cost of a frame is compared before baking, after it and after undoing it.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Rendering;

public sealed class CombiningTests : IDisposable
{
    static readonly Mesh cube = RenderingUtils.GetEnginePrimitiveMesh(PrimitiveType.Cube);

    readonly HeadlessHost host = HeadlessHost.Start();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Takes z before y, since most places lie on the ground.
    /// </summary>
    static CombineSource At(float x, float z = 0, float y = 0, MeshRendererParameters parameters = default) =>
        new(cube, Matrix4x4.CreateTranslation(x, y, z), parameters);

    /// <summary>
    /// Gives each bucket as its key and the places of its members in the argument list. A source
    /// passed twice shows the place of its first appearance.
    /// </summary>
    static string Groups(GrouperClusterType type, GrouperData data, params CombineSource[] sources) => string.Join("; ",
        MeshCombineGrouperCore.Create(type, data).FilterIntoBuckets(sources)
            .Select(bucket => $"{bucket.Key}: {string.Join(' ', bucket.Sources.Select(source => Array.IndexOf(sources, source)))}"));

    [Fact]
    public void GridAndPieGroupByPlace()
    {
        var twice = At(9.9f);
        // Cells begin at multiples of 10, so 9.9 falls into 0, 10 into the next and -0.1 into -10.
        // The source given twice is listed once.
        Assert.Equal("(0, 0, 0): 0 3; (10, 0, 0): 1; (-10, 0, 0): 2",
            Groups(GrouperClusterType.Grid, new() { cellSize = new(10) }, twice, At(10), At(-0.1f), At(1), twice));
        // Quarters are counted from +z towards +x: (5, -0.1) lies just past 90 degrees and so in
        // seg_1. The last source sits on the axis, has no angle and goes to seg_0; the axis need
        // not have length 1.
        Assert.Equal("seg_0: 0 4; seg_1: 1; seg_2: 2; seg_3: 3",
            Groups(GrouperClusterType.Pie, new() { pieAxis = new(0, 2, 0) }, At(0, 5), At(5, -0.1f), At(-0.1f, -5), At(-5, 0.1f), At(0, 0, 5)));
        Assert.All(Enum.GetValues<GrouperClusterType>(), type => Assert.Empty(Groups(type, new() { cellSize = new(1) })));
    }

    /// <summary>
    /// The two sources lie 5 apart: a limit of 4 leaves two singles, which are dropped unless asked
    /// for, and 6 joins them.
    /// </summary>
    [Theory]
    [InlineData(4, true, "Cluster_0: 0; Cluster_1: 1")]
    [InlineData(4, false, "")]
    [InlineData(6, false, "Cluster_0: 0 1")]
    public void ClustersAreCutAtTheirDistance(float distance, bool keepsSingles, string groups) => Assert.Equal(groups,
        Groups(GrouperClusterType.Agglomerative, new() { maxDistBetweenClusters = distance, includeCellsWithOnlyOneRenderer = keepsSingles }, At(0), At(5)));

    // The first two merge at 10, and their middle lies only 9 from the third.
    [Fact]
    public void NothingLandsInTwoClusters() => Assert.Equal("Cluster_0: 0 1 2",
        Groups(GrouperClusterType.Agglomerative, new() { maxDistBetweenClusters = 9.5f }, At(-5), At(5), At(0, 9)));

    /// <summary>
    /// 40,000 and 25,535 make 65,535, one too many, so source 1 opens a new bucket. Source 3 brings
    /// the first to 65,534, which fits, and leaves no room for source 4. Source 2 differs in
    /// IsDetail and stays alone.
    /// </summary>
    [Fact]
    public void ASourceJoinsTheFirstBucketThatIsAlikeAndHasRoom() => Assert.Equal("Combined: 0 3; Combined: 1 4; Combined: 2",
        Groups(GrouperClusterType.None, new(), At(0, parameters: new(40_000)), At(0, parameters: new(25_535)),
            At(0, parameters: new(1, IsDetail: true)), At(0, parameters: new(25_534)), At(0, parameters: new(1))));

    [Fact]
    public void TheLargestTrianglesOfAllPartsStayInFront()
    {
        // Each three corners share one point whose height is the triangle's number, so a position
        // tells which triangle of which part it came from.
        static Mesh Ladder(float x) => new()
        {
            Positions = [.. Enumerable.Range(0, 30).Select(corner => new Vector3(x, corner / 3, 0))],
            Indices = [.. Enumerable.Range(0, 30).Select(corner => (ushort)corner)],
        };
        var mesh = MeshCombiner.CombineModels([new(Ladder(1), Matrix4x4.Identity, default), new(Ladder(0), Matrix4x4.CreateTranslation(2, 0, 0), default)]);

        // The parts take turns, triangle 0 of both and then triangle 1 of both, instead of
        // following one another whole. Twelve indices are four triangles, and Distinct leaves one
        // point for each.
        Assert.Equal([new(1, 0, 0), new(2, 0, 0), new(1, 1, 0), new(2, 1, 0)], mesh.Indices[..12].Select(index => mesh.Positions[index]).Distinct());
    }

    [Fact]
    public void ABakeDrawsEverythingOnceAndCanBeRepeatedAndUndone()
    {
        new SceneObject("camera").Add<Camera>().Transform.Position = new(0, 0, -20);
        var manager = new SceneObject("scenery").Add<MeshCombineManager>();
        var grouper = new SceneObject("group", manager.Transform).Add<MeshCombineGrouper>();
        Material paint = new(Shader.Named("lit", "lit")), other = new(paint.Shader);
        foreach (var material in new[] { paint, paint, other, paint })
        {
            var renderer = new SceneObject("part", grouper.Transform).Add<MeshRenderer>();
            (renderer.Mesh, renderer.Material) = (cube, material);
        }
        static RenderCount Cost()
        {
            Platform.Graphics.DrawFrame(new(640, 360));
            return Platform.Graphics.LastFrame;
        }
        var apart = Cost();

        grouper.BakeAll();
        // Bakes the same group a second time; parts merged twice would show in the count.
        manager.BakeAll();
        // Three parts share a material and become one draw call, which saves two; the fourth stays
        // as it is. All other counts must be equal, so nothing is lost or drawn twice.
        Assert.Equal(apart with { DrawCalls = apart.DrawCalls - 2 }, Cost());
        manager.ClearAll();
        Assert.Equal((apart, 4), (Cost(), grouper.Transform.Children.Count));
    }
}
