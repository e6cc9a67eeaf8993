/*
 * Checks that a SightOrder, sorted for one sight, keeps what nearby sights need, puts near
 * triangles first and tells through HoldsFor when it no longer serves. Both tests sort the same
 * static Cloud, read Triangles and compare them with plain geometry on the mesh's corners.
 */
using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class SightOrderTests
{
    /// <summary>Many small triangles around the middle, each with its own direction.</summary>
    static readonly Mesh Cloud = Scatter(3000);

    static Mesh Scatter(int triangles)
    {
        // The fixed seed makes the cloud repeatable. Middles lie within 8 of the origin on each
        // axis and corners within 0.5 of their middle. Triangle n owns corners 3n to 3n + 2, on
        // which the loops over the mesh rely.
        var random = new Random(7);
        Vector3 Any(float size) => new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * size;
        var corners = Enumerable.Range(0, triangles).SelectMany(_ =>
        {
            var middle = Any(16);
            return new[] { middle + Any(1), middle + Any(1), middle + Any(1) };
        }).ToArray();
        return new() { Positions = corners, Indices = [.. Enumerable.Range(0, corners.Length).Select(static corner => (ushort)corner)] };
    }

    /// <summary>Whatever an eye sees that has moved and turned as far as the order allows is still there.</summary>
    [Theory]
    [InlineData(0, 1, -14), InlineData(11, 2, 3), InlineData(0, 0, 0), InlineData(-3, 9, 1)]
    public void NothingThatIsSeenIsLeftOut(float x, float y, float z)
    {
        const float angle = 0.6f;
        // Looks at (0.2, 0, 0.1) instead of the origin, so that the case with its eye in the
        // origin still has a direction to normalize.
        var (eye, forward) = (new Vector3(x, y, z), Vector3.Normalize(new(0.2f - x, -y, 0.1f - z)));
        var order = new SightOrder(Cloud, Cloud.TriangleCount);
        order.Sort(new(eye, forward, angle));
        var kept = order.Triangles.ToArray().ToHashSet();
        // Without these bounds an order that keeps all 3000 triangles would pass the checks below.
        Assert.InRange(kept.Count, 10, Cloud.TriangleCount * 3 / 4);

        foreach (var step in new Vector3[] { new(1.4f, 0, 0), new(-0.8f, 0.8f, 0.8f), new(0, -1.4f, 0), new(0, 0, -1.4f) })
            foreach (var turn in new[] { -0.19f, 0.19f })
            {
                var sight = new Sight(eye + step, Vector3.Transform(forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn)), angle);
                // No step is longer than 1.4 and no turn wider than 0.19, and the order must hold
                // for both at once.
                Assert.True(order.HoldsFor(sight));
                for (ushort i = 0; i < Cloud.Positions.Length; i += 3)
                    Assert.True(kept.Contains(new(i, (ushort)(i + 1), (ushort)(i + 2))) || !Sees(sight, i), $"{step} {turn}: triangle {i / 3}");
            }
        // A move of 1.6 is too far where 1.4 was allowed, so the limit lies between them. Looking
        // the other way or 0.3 wider must end the order's use as well.
        Assert.False(order.HoldsFor(new(eye + new Vector3(0, 0, 1.6f), forward, angle)));
        Assert.False(order.HoldsFor(new(eye, -forward, angle)));
        Assert.False(order.HoldsFor(new(eye, forward, angle + 0.3f)));
    }

    static bool Sees(Sight sight, int first)
    {
        var (a, b, c) = (Cloud.Positions[first] - sight.Eye, Cloud.Positions[first + 1] - sight.Eye, Cloud.Positions[first + 2] - sight.Eye);
        // Seen means facing the eye and having a corner inside the cone. With corners (0, 0, 5),
        // (1, 0, 5) and (1, 1, 5) from the eye, the cross product is (0, 0, 1) and its product
        // with the first corner 5, so it faces the eye; swapping two corners turns the sign.
        return Vector3.Dot(Vector3.Cross(b - a, c - a), a) > 0
            && new[] { a, b, c }.Any(corner => Vector3.Dot(Vector3.Normalize(corner), sight.Forward) > MathF.Cos(sight.Angle));
    }

    [Fact]
    public void TheNearestComeFirst()
    {
        var order = new SightOrder(Cloud, Cloud.TriangleCount);
        var eye = new Vector3(0, 0, -20);
        order.Sort(new(eye, Vector3.UnitZ, 1));
        var distances = order.Triangles.ToArray()
            .Select(triangle => Vector3.Distance(eye, (Cloud.Positions[triangle.A] + Cloud.Positions[triangle.B] + Cloud.Positions[triangle.C]) / 3)).ToList();
        var farthest = 0f;
        foreach (var distance in distances)
        {
            // The order need only be rough: after a triangle at 12 one at 10.6 may follow, but not
            // one at 10.4.
            Assert.True(distance > farthest - 1.5f);
            farthest = MathF.Max(farthest, distance);
        }
    }
}
