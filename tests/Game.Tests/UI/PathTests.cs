/*
 * Checks the Bezier path helper: even spacing, refused arguments, closing, splitting and deleting
 * segments, and how control points follow anchors. Points lie in one list, where indices 0, 3, 6
 * and so on are anchors and the two between neighbours are their control points. No stage is
 * needed, as the path is plain calculation.
 */
using System.Numerics;
using Path = Drayline.UI.Helpers.Path;

namespace Drayline.Game.Tests.UI;

public sealed class PathTests
{
    /// <summary>
    /// Needs at least two anchors: a new path already has four points, so the first two anchors
    /// replace points 0 and 3, and further ones add a segment each.
    /// </summary>
    static Path Through(params Vector2[] anchors)
    {
        var path = new Path(default) { AutoSetControlPoints = true };
        path.MovePoint(0, anchors[0]);
        path.MovePoint(3, anchors[1]);
        foreach (var anchor in anchors[2..])
            path.AddSegment(anchor);
        return path;
    }

    [Fact]
    public void EvenPointsKeepTheirDistanceRoundABendAndPassTheAnchors()
    {
        var points = Through(new(0, 0), new(10, 6), new(30, 0)).CalculateEvenlySpacedPoints(1);

        Assert.All(points.Zip(points.Skip(1)), pair => Assert.Equal(1, Vector2.Distance(pair.First, pair.Second), 0.01f));
        // With points 1 apart, an anchor may fall between two of them, but then the nearer is at
        // most about 0.5 away.
        Assert.Contains(points, point => Vector2.Distance(point, new(10, 6)) <= 0.5f);
        Assert.True(points[0] == Vector2.Zero && Vector2.Distance(points[^1], new(30, 0)) <= 1);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-1, 1)]
    [InlineData(1, 0)]
    [InlineData(float.NaN, 1)]
    public void ASpacingOrResolutionOfNothingIsRefused(float spacing, float resolution) =>
        Assert.Throws<ArgumentOutOfRangeException>(() => new Path(default).CalculateEvenlySpacedPoints(spacing, resolution));

    [Fact]
    public void ItIsClosedSplitAndShortenedDownToItsLeast()
    {
        var path = Through(new(0, 0), new(10, 0), new(10, 10));
        path.IsClosed = true;
        path.SplitSegment(new(5, -3), 0);
        // Three anchors give 7 points, closing adds 2 and the split adds 3, which makes 12. The
        // last segment ends on point 0.
        Assert.Equal((12, new Vector2(5, -3), path[0]), (path.NumPoints, path[3], path.GetPointsInSegment(3)[3]));

        // Two deletions move the start to (5, -3) and then (10, 0); the other two are refused,
        // because a closed path keeps two segments.
        for (var i = 0; i < 4; i++)
            path.DeleteSegment(0);
        Assert.Equal((2, new Vector2(10, 0)), (path.NumSegments, path[0]));
        path.IsClosed = false;
        path.DeleteSegment(3);
        // Opening takes the 6 points down to 4, a single segment that cannot be deleted.
        Assert.Equal(4, path.NumPoints);
    }

    [Fact]
    public void ControlPointsFollowTheirAnchorAndMoveAloneOnlyByHand()
    {
        var path = new Path(default);
        path.MovePoint(0, new(-1, 2));
        Assert.Equal(new(-0.5f, 2.5f), path[1]);

        path.AutoSetControlPoints = true;
        var control = path[1];
        path.MovePoint(1, new(9, 9));
        Assert.Equal(control, path[1]);
    }
}
