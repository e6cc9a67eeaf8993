/*
 * Checks where decals land on a truck's paint and how they are drawn into its texture.
 * DecalProjector turns a decal's pose into a DecalFootprint, triangles that pair a point of the
 * decal with a place in the paint layout. Wearing follows them back to points on the body, so the
 * tests can compare positions on the truck. DecalTextureBaker draws livery and decals into a
 * picture, and the last test runs the whole path through CarVisuals. The stage provides the
 * running host for content and graphics, even where a test does not mention it.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Customization;
using Drayline.Game.Tests.Model;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Visuals;

public sealed class DecalTests : IDisposable
{
    readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Each truck stands below its own view at the origin.
    /// </summary>
    static CarVisuals Create(string truck, bool isNear = true) => TruckTemplates.Create(truck, new SceneObject("view").Transform, isNear)!;

    /// <summary>
    /// Centred on the door of the right side, not mirrored and with layer mask 1; tests derive
    /// other cases from it by changing single values.
    /// </summary>
    static DecalData OnDoor(CarVisuals truck, Vector2 size) => new(0, "eagle", DecalPose.OnRightSide(truck.DoorCentre, size).Matrix, false, 1);

    static DecalFootprint Project(PaintLayout layout, DecalData decal)
    {
        var footprint = new DecalFootprint();
        new DecalProjector(layout).Project(decal, footprint);
        return footprint;
    }

    /// <summary>The weights of a triangle's corners at a point, when that lies in it.</summary>
    static Vector3? Weights(Vector2 a, Vector2 b, Vector2 c, Vector2 point)
    {
        static float Cross(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;
        // Each weight is the area of the triangle opposite a corner, divided by the whole. With
        // corners (0,0), (1,0) and (0,1), the point (0.25, 0.25) gives 0.5, 0.25 and 0.25. The
        // signs cancel, so the winding does not matter.
        var weights = new Vector3(Cross(b - point, c - point), Cross(c - point, a - point), Cross(a - point, b - point)) / Cross(b - a, c - a);
        // The small tolerance keeps points on an edge from being lost to rounding; such a point
        // may be found in both neighbouring triangles.
        return Vector3.GreaterThanOrEqualAll(weights, new(-1e-4f)) ? weights : null;
    }

    /// <summary>All points of the truck that wear one point of the decal.</summary>
    static List<Vector3> Wearing(PaintLayout layout, DecalFootprint footprint, Vector2 inDecal)
    {
        List<Vector3> found = [];
        // The footprint is a flat list in which three corners in a row form a triangle.
        foreach (var corners in footprint.Faces.Chunk(3))
        {
            if (Weights(corners[0].TexCoord, corners[1].TexCoord, corners[2].TexCoord, inDecal) is not { } w)
                continue;
            // First step: the weights found in the decal's picture are applied to the corners'
            // places, which gives the place in the layout.
            var place = corners[0].Place * w.X + corners[1].Place * w.Y + corners[2].Place * w.Z;
            // Second step: from the layout to the body. The search goes on after a hit, because
            // several faces may share one place, as on a truck whose two sides use the same paint.
            // Faces that are not fixed are passed over.
            foreach (var face in layout.Faces)
                if (face.IsFixed && Weights(face.A.Place, face.B.Place, face.C.Place, place) is { } v)
                    found.Add(face.A.Position * v.X + face.B.Position * v.Y + face.C.Position * v.Z);
        }
        return found;
    }

    [Theory]
    [InlineData("T2_Fairhaul_D12")]
    [InlineData("T1_Norvane_Drovere")]
    [InlineData("T3_West_Horn_W48")]
    public void ADecalLiesUprightWhereItWasAimedInTheGarageAndInARace(string name)
    {
        // The near model is worn in the garage and the far one in a race; the same aim has to land
        // alike on both.
        foreach (var isNear in (bool[])[true, false])
        {
            var truck = Create(name, isNear);
            var (layout, decal) = (truck.PaintLayout, OnDoor(truck, new(0.8f, 0.4f)));

            // The upper right quarter of the picture lies up and towards the nose.
            var wanted = truck.DoorCentre + new Vector3(0, 0.1f, 0.2f);
            // The point lies a quarter of the picture right of and above its centre, as V runs
            // downwards. At 0.8 by 0.4 that is 0.2 towards the nose and 0.1 up, the offset used
            // for wanted.
            var worn = Wearing(layout, Project(layout, decal), new(0.75f, 0.25f));
            Assert.NotEmpty(worn);
            // X above 0.5 keeps the decal on the right side. The distance is then measured with X
            // set to zero, so just height and length count and not the bulge of the door.
            Assert.All(worn, point => Assert.True(point.X > 0.5f && Vector3.Distance(point with { X = 0 }, wanted) < 0.02f, $"{point}"));

            var mirrored = Wearing(layout, Project(layout, decal with { Mirrored = true }), new(0.75f, 0.25f));
            // Contains is enough here, since a mirrored decal may be worn on the right side as
            // well.
            Assert.Contains(mirrored, point => point.X < -0.5f && Vector3.Distance(point with { X = 0 }, wanted) < 0.02f);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(25)]
    public void NothingGoesThroughToTheFarSide(float elevation)
    {
        var truck = Create("T1_Fairhaul_C12");
        var (layout, decal) = (truck.PaintLayout, OnDoor(truck, new(4, 1.2f)));
        // Swings the pose around a point on the right flank, so the second case looks down on the
        // truck at 25 degrees and can pass over the hood.
        var pose = DecalPose.Of(decal.Transform).Orbited(truck.DoorCentre with { X = 1 }, 0, elevation);
        var footprint = Project(layout, decal with { Transform = pose.Matrix });

        // Samples the centres of 40 columns by 10 rows. For i = 41 that is column 1, row 1, or the
        // point (0.0375, 0.15).
        var worn = Enumerable.Range(0, 400).SelectMany(i => Wearing(layout, footprint, new((i % 40 + 0.5f) / 40, (i / 40 + 0.5f) / 10))).ToList();
        // Without enough hits the next check would pass on an empty list.
        Assert.True(worn.Count > 100);
        // Over the hood it may reach across, but not down to the other fender.
        Assert.DoesNotContain(worn, point => point is { X: < -0.5f, Y: < 1.5f });
    }

    /// <summary>
    /// At size 1 a decal at height 1.7 spans 1.2 to 2.2 and meets paint; at 2.5 it spans 2 to 3 and
    /// misses it. Size 2.4 at the same height reaches down to 1.3 and is seen again. The last case
    /// aims almost straight down.
    /// </summary>
    [Theory]
    [InlineData(0, 1.7f, 1, true)]
    [InlineData(0, 2.5f, 1, false)]
    [InlineData(0, 2.5f, 2.4f, true)]
    [InlineData(85, 2.9f, 1, false)]
    public void ADecalOnACanvasIsSeenOnlyWhereItReachesThePaintAround(float elevation, float height, float size, bool isSeen)
    {
        var layout = Create("T1_Bulwark").PaintLayout;
        // The rearmost corner of the paint serves as reference, so the point lies 1.33 in front of
        // the truck's rear end.
        var canvas = new Vector3(0, height, layout.Faces.ToArray().Min(static face => face.A.Position.Z) + 1.33f);

        Assert.Equal(isSeen, layout.Shows(DecalPose.OnRightSide(canvas, new(size)).Orbited(canvas, 0, elevation)));
    }

    [Fact]
    public void BrokenDecalsAreLeftOut()
    {
        var truck = Create("T1_Fairhaul_C12");
        var (layout, sound) = (truck.PaintLayout, OnDoor(truck, Vector2.One));
        // Covers an all-zero matrix, a list too short for one, NaN, a value so near the float
        // limit that further products overflow, zeroed or skewed axes and a perspective term in
        // the fourth column.
        Matrix4x4[] broken =
        [
            default, DecalsModel.ToMatrix([1, 2]), sound.Transform with { M22 = float.NaN }, sound.Transform with { M13 = 3e38f },
            sound.Transform with { M22 = 0 }, sound.Transform with { M22 = 0, M23 = 1 }, sound.Transform with { M14 = 1 },
        ];
        // The sound decal must show first; otherwise the empty results below would prove nothing
        // about the poses.
        Assert.NotEmpty(Project(layout, sound).Rims);
        Assert.All(broken, pose => Assert.Empty(Project(layout, sound with { Transform = pose }).Faces));
        Assert.Empty(Project(layout, sound with { LayerMask = 2 }).Faces);
        // A missing, empty or unknown id gives null, and so does one that climbs into another
        // folder.
        Assert.All((string?[])[null, "", "nothing", "../Animals/eagle"], id => Assert.Null(ResourceManager.LoadDecalTexture2D(id)));
        Assert.Equal(512, ResourceManager.LoadDecalTexture2D("eagle")!.Width);
    }

    /// <summary>The colour that the picture gives to a place of the layout, without alpha where nothing lies.</summary>
    static uint At(Pixels picture, Vector2 place) =>
        BitConverter.ToUInt32(picture.Data, ((int)(place.Y * picture.Height) * picture.Width + (int)(place.X * picture.Width)) * 4);

    /// <summary>
    /// One minus the largest difference among the four channels: colours that differ by 51 in one
    /// channel and less in the others score 0.8.
    /// </summary>
    static float Likeness(uint one, uint other) =>
        1 - Enumerable.Range(0, 4).Max(channel => Math.Abs((one >> channel * 8 & 255) - (int)(other >> channel * 8 & 255))) / 255f;

    [Fact]
    public void ThePictureShowsTheDecalWhereItLiesAndTheLiveryAround()
    {
        var truck = Create("T2_Fairhaul_D12", isNear: false);
        var (layout, decal) = (truck.PaintLayout, OnDoor(truck, new(1.2f, 0.8f)) with { DecalTextureId = "pattern_camo" });
        var source = ResourceManager.LoadDecal("pattern_camo")!;
        // Every byte is 77, or 0x4D, so a pixel without a decal reads 0x4D4D4D4D further down.
        var livery = new Pixels(1024, 1024, 4, [.. Enumerable.Repeat((byte)77, 4 << 20)]);
        var baker = new DecalTextureBaker(layout, livery);
        baker.SetDecals([decal], wearsLivery: true);
        var picture = baker.Bake(1024);

        // The whole decal in the middle of its triangles, in its own colours; nothing of it elsewhere.
        var footprint = Project(layout, decal);
        var (right, all) = (0, 0);
        foreach (var corners in footprint.Faces.Chunk(3))
        {
            // Place and texture coordinate run evenly across a triangle, so the means of its
            // corners belong to the same point.
            var (place, inDecal) = ((corners[0].Place + corners[1].Place + corners[2].Place) / 3, (corners[0].TexCoord + corners[1].TexCoord + corners[2].TexCoord) / 3);
            all++;
            right += Likeness(At(picture, place), At(source, inDecal)) > 0.7f ? 1 : 0;
        }
        // At least seven in ten triangles must match the source at their centre.
        Assert.InRange(right, all * 0.7, all);
        var untouched = Enumerable.Range(0, 1 << 20).Count(i => BitConverter.ToUInt32(picture.Data, i * 4) == 0x4D4D4D4D);
        // The lower bound keeps the decal from spreading over the livery; the upper one demands
        // that at least half a percent of the pixels, about 5,200, has changed.
        Assert.InRange(untouched, 0.8 * (1 << 20), 0.995 * (1 << 20));

        // A layer that is moved away leaves nothing behind, below another one either.
        var elsewhere = decal with { Transform = decal.Transform * Matrix4x4.CreateTranslation(0, 0, 0.7f) };
        var other = decal with { Id = 1, DecalTextureId = "eagle" };
        baker.SetDecals([decal, other], wearsLivery: true);
        // This draft is there to be outdated: the next one has to clear the old spot, also where
        // the eagle lies above it.
        baker.Draft(Platform.Graphics.Renderer, 0);
        baker.SetDecals([elsewhere, other], wearsLivery: true);
        baker.Draft(Platform.Graphics.Renderer, 0);
        var (draft, finished) = (baker.Drafted!, baker.Bake(1024));
        // The draft is compared with a full bake of the same layers. At most 1,500 of 1,048,576
        // pixels may score below 0.9.
        Assert.InRange(Enumerable.Range(0, 1 << 20).Count(i =>
            Likeness(BitConverter.ToUInt32(draft.Data, i * 4), BitConverter.ToUInt32(finished.Data, i * 4)) < 0.9f), 0, 1500);
    }

    [Fact]
    public void ThePaintWearsLiveryThenDecalsAndABoughtPaintReplacesTheLivery()
    {
        stage.Apply(PlayerStage.Truck("T1_Fairhaul_C12", "own"));
        var look = stage.Player.SelectedCarModel.CurrentValue!.CustomizationModel;
        var truck = Create("T1_Fairhaul_C12");
        truck.SetVisuals(look);
        var livery = truck.PaintOverlay!;
        // Looks at the truck from outside, so that it is drawn and the draw calls below include
        // it.
        new SceneObject("eye").Add<Camera>().Transform.Position = new(0, 1, -30);
        stage.Host.Frame(2);
        var drawCalls = Platform.Graphics.LastFrame.DrawCalls;

        look.DecalsModel.CurrentDecalLayers.Add(OnDoor(truck, Vector2.One));
        stage.Host.Frame();
        var baked = truck.PaintOverlay!;
        // The count equals that of the plain livery, so a decal baked into the texture costs no
        // draw calls of its own.
        Assert.Equal((1024, drawCalls), (baked.Width, Platform.Graphics.LastFrame.DrawCalls));

        truck.IsEditingDecals = true;
        stage.Host.Frame();
        var edited = truck.PaintOverlay!;
        // Editing uses a texture twice as wide, and the one it replaces must be released.
        Assert.Equal((2048, false), (edited.Width, baked.IsAlive));

        look.DecalsModel.CurrentDecalLayers.Clear();
        // No frame passes in between: removing the last decal gives back the very same livery at
        // once and frees the edited texture.
        Assert.Equal((livery, false), (truck.PaintOverlay, edited.IsAlive));
        look.PaintModel.SetCurrentPaint(new(CarPaintTypeEnum.Metallic, 1, Colour.White));
        // A bought paint covers the livery, and with no decals left there is nothing to overlay.
        Assert.Null(truck.PaintOverlay);
    }
}
