/*
 * Checks that the triangles left out of a picture for a software renderer are ones the eye cannot
 * see. The constructor puts up a headless host, a recording canvas, a camera, a wall and a field
 * of plates. Each test then moves the eye or the objects, draws, and compares what the canvas
 * recorded with geometry worked out here. Hiding does not come at once, so tests that depend on it
 * first draw until it shows. Platform.Graphics is static, and the constructor replaces it before
 * it makes an object.
 */
using System.Numerics;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;
using Platform = Velmora.Engine.Platform;

namespace Drayline.Engine.Tests.Rendering;

public sealed class SceneSightTests : IDisposable
{
    /// <summary>Remembers the triangles that a processor would draw.</summary>
    sealed class Canvas : CountingRenderer, IRenderer
    {
        /// <summary>
        /// Naming IRenderer again on the class lets this explicit member answer calls made through
        /// the interface.
        /// </summary>
        bool IRenderer.IsSoftware => true;

        /// <summary>
        /// Keyed by mesh, so a mesh that several objects share keeps only its last draw. An entry
        /// stays until that mesh is drawn again.
        /// </summary>
        public Dictionary<Mesh, HashSet<Mesh.Triangle>> Drawn { get; } = [];

        /// <summary>
        /// Without a Sight, or when the part it gives is whole, all triangles count as drawn; only
        /// a cut part is listed triangle by triangle.
        /// </summary>
        public override void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null, int skipped = 0) =>
            Drawn[mesh] = Sight?.Next(mesh, triangles, material, world, skipped) is { IsWhole: false } part ? [.. part.Triangles] : AllOf(mesh);
    }

    // A wall four metres wide stands before a field of small plates, each apart from the others.
    const float WallAt = 6, FieldAt = 9, HalfWall = 2;

    readonly HeadlessHost host = HeadlessHost.Start();
    readonly Canvas canvas = new();
    /// <summary>
    /// With squares 0.2 wide and 0.2 apart the wall is closed and reaches from -2 to 2, which
    /// HalfWall repeats by hand. The field has 900 plates with gaps of 0.1, thus 1800 triangles.
    /// </summary>
    readonly Mesh wall = Plates(20, 0.2f, size: 0.2f), field = Plates(30, 0.3f, size: 0.2f);
    readonly Transform eye;
    readonly SceneObject wallObject;

    public SceneSightTests()
    {
        Platform.Graphics = new SceneGraphics(canvas) { Lighting = new() { IsRoom = true } };
        Platform.Graphics.Choose(isRich: false);
        eye = new SceneObject("camera").Add<Camera>().Transform;
        wallObject = Put(wall, WallAt);
        Put(field, FieldAt);
        host.Frame();
    }

    public void Dispose() => host.Dispose();

    static SceneObject Put(Mesh mesh, float z)
    {
        var made = new SceneObject("thing").Add<MeshRenderer>();
        made.Transform.Position = new(0, 0, z);
        (made.Mesh, made.Material) = (mesh, new(Shader.Named("prop", "prop")));
        return made.Object;
    }

    /// <summary>A square of as many squares on each side, which all look at the eye.</summary>
    static Mesh Plates(int side, float apart, float size)
    {
        var corners = new List<Vector3>();
        for (var i = 0; i < side * side; i++)
        {
            // The remainder gives the column and the integer division the row. For 20 squares 0.2
            // apart, square 0 begins at (-2, -2) and square 399 at (1.8, 1.8).
            var lower = new Vector3(i % side - side / 2f, i / side - side / 2f, 0) * apart;
            corners.AddRange([lower, lower + new Vector3(size, 0, 0), lower + new Vector3(size, size, 0), lower + new Vector3(0, size, 0)]);
        }
        // Square i owns corners 4i to 4i + 3 and shares none. The indices are ushort, so a side
        // can have 128 squares at most.
        return new()
        {
            Positions = [.. corners],
            Indices = [.. Enumerable.Range(0, side * side).SelectMany(static i => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => (ushort)(i * 4 + corner)))],
        };
    }

    static HashSet<Mesh.Triangle> AllOf(Mesh mesh) => [.. mesh.Indices.Chunk(3).Select(static corners => new Mesh.Triangle(corners[0], corners[1], corners[2]))];

    /// <summary>Whether the eye sees past the wall what lies at a place of the field, or would if it were so much narrower.</summary>
    bool IsBesideWall(Mesh.Triangle triangle, float narrower = 0)
    {
        // Adding FieldAt alone brings the middle into the world, which is right only while the
        // field is neither turned nor moved sideways.
        var middle = (field.Positions[triangle.A] + field.Positions[triangle.B] + field.Positions[triangle.C]) / 3 + new Vector3(0, 0, FieldAt);
        // Follows the line from the eye to the triangle as far as the wall's depth. From the
        // origin that is 6/9 of the way, so a plate 3 to the side crosses at 2, the wall's edge.
        // The wall must stand centred at x = y = 0.
        var onWall = Vector3.Lerp(eye.Position, middle, (WallAt - eye.Position.Z) / (FieldAt - eye.Position.Z));
        return MathF.Max(MathF.Abs(onWall.X), MathF.Abs(onWall.Y)) > HalfWall - narrower;
    }

    static void Draw() => Platform.Graphics.DrawFrame(new(1280, 720));

    void Walk()
    {
        eye.Position += new Vector3(0.01f, 0, 0);
        Draw();
    }

    /// <summary>To and fro on the spot: of an eye at rest nobody looks ahead.</summary>
    void WalkUntilTheWallHides()
    {
        var spot = eye.Position;
        // Goes on until at most 1350 of the 1800 triangles are drawn. The last picture is judged
        // before a new one is drawn, so one that is already cut down ends the loop at once. The
        // pause gives the looking ahead time to finish.
        for (var tries = 0; canvas.Drawn.GetValueOrDefault(field) is not { } drawn || drawn.Count > field.TriangleCount * 3 / 4; tries++)
        {
            Assert.True(tries < 1000, $"Drawn are {canvas.Drawn.GetValueOrDefault(field)?.Count} triangles.");
            Thread.Sleep(5);
            eye.Position = spot + new Vector3(0, 0, 0.01f * (tries % 2));
            Draw();
        }
    }

    [Fact]
    public void AMovingEyeMissesNothingButWhatTheWallHides()
    {
        WalkUntilTheWallHides();
        for (var step = 0; step < 150; step++)
        {
            Walk();
            var drawn = canvas.Drawn[field];
            // Tests one direction only: a triangle behind the wall may still be drawn, but one
            // that is left out must be behind it.
            Assert.All(AllOf(field), triangle => Assert.True(drawn.Contains(triangle) || !IsBesideWall(triangle), $"{triangle} from {eye.Position}"));
        }
        // On a busy computer the eye may have gone faster than anybody looked ahead.
        WalkUntilTheWallHides();
        // Now the other direction, with a margin: what crosses the wall within 0.8 of its middle
        // (2 - 1.2) must be left out, while triangles nearer to the edge may stay.
        Assert.DoesNotContain(canvas.Drawn[field], triangle => !IsBesideWall(triangle, narrower: 1.2f));
    }

    [Fact]
    public void WhatAMovingEyeSeesThroughAGapIsThereAllTheWay()
    {
        const float gap = 0.3f, gapAt = 3;
        // Each wall moves out by half the gap, so that one begins at x = 0.15 and the other ends
        // at -0.15.
        wallObject.Transform.Position = new(HalfWall + gap / 2, 0, gapAt);
        Put(wall, gapAt).Transform.Position = new(-HalfWall - gap / 2, 0, gapAt);
        // With the eye at depth 0, a line to the field crosses the gap a third of the way along.
        // From x = 0 this admits corners within 0.45 of the middle. All three corners must pass,
        // so a triangle cut by the edge is not demanded.
        bool IsInGap(Mesh.Triangle triangle) => new[] { triangle.A, triangle.B, triangle.C }.All(corner =>
            MathF.Abs(float.Lerp(eye.Position.X, field.Positions[corner].X, gapAt / FieldAt)) < gap / 2);

        // To and fro, until the wall has hidden something in enough pictures.
        for (int step = 0, chosen = 0; chosen < 300; step++)
        {
            Assert.True(step < 10_000, $"Triangles were chosen for {chosen} pictures.");
            eye.Position = new(MathF.Sin(step * 0.01f), 0, 0);
            Draw();
            // Assert.Subset takes the larger set first: what lies in the gap must be among the
            // drawn.
            Assert.Subset(canvas.Drawn[field], AllOf(field).Where(IsInGap).ToHashSet());
            // Only pictures with fewer than 900 triangles count, since one that draws nearly
            // everything would pass without proving anything.
            if (canvas.Drawn[field].Count < field.TriangleCount / 2)
                chosen++;
            else
                Thread.Sleep(1);
        }
    }

    [Fact]
    public void WhatTheWallHidIsThereInTheVeryPictureInWhichItHasGone()
    {
        foreach (var isMoved in new[] { false, true })
        {
            WalkUntilTheWallHides();
            if (isMoved)
                wallObject.Transform.Position += new Vector3(0, 3, 0);
            else
                wallObject.ActiveSelf = false;
            // A single draw without any waiting: what was found hidden behind the old wall must be
            // dropped at once, so that all 1800 triangles are back.
            Walk();
            Assert.Equal(field.TriangleCount, canvas.Drawn[field].Count);
            wallObject.ActiveSelf = true;
            wallObject.Transform.Position = new(0, 0, WallAt);
            Walk();
        }
    }

    [Fact]
    public void WhatSpinsShowsEachSideInTime()
    {
        wallObject.ActiveSelf = false;
        var spinning = Put(field, FieldAt).Transform;
        for (var step = 0; step < 150; step++)
        {
            spinning.LocalEuler = new(0, step * 35, 0);
            Walk();
            var drawn = canvas.Drawn[field];
            var normal = Vector3.TransformNormal(Vector3.UnitZ, spinning.LocalToWorld);
            Assert.All(AllOf(field), triangle =>
            {
                var corner = Vector3.Transform(field.Positions[triangle.A], spinning.LocalToWorld);
                // A triangle may be missing if it faces away or lies more to the side than ahead.
                // Unturned, the normal is +Z and the corner 9 ahead of an eye at depth 0, so the
                // product is 9 and the triangle must be there; after half a turn it is -9.
                Assert.True(drawn.Contains(triangle) || Vector3.Dot(normal, corner - eye.Position) <= 0 || MathF.Abs(corner.X) > corner.Z, $"{triangle} at {step}");
            });
        }
    }
}
