/*
 * Checks that the content files for trucks, paints, places and fonts fit together, by loading them
 * through the game's own classes. Most tests list names from Platform.Content with Files and then
 * look for the partner files or parts that each name needs, so new content is covered without a
 * new test. The host is started before each test and kept until its end, because Platform.Content
 * is read throughout.
 */
using Drayline.Config;
using Drayline.Core.States;
using Drayline.Customization;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Game.Tests.Visuals;

/// <summary>The files of trucks, paints and places, read as the game reads them.</summary>
public sealed class ArtTests : IDisposable
{
    readonly HeadlessHost host = HeadlessHost.Start();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Cuts folder and ending off, leaving the bare name: "trucks/models/T1_Bulwark_race.glb"
    /// becomes "T1_Bulwark". Matching is case-sensitive.
    /// </summary>
    static IEnumerable<string> Files(string folder, string ending) => Platform.Content.Names
        .Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.EndsWith(ending, StringComparison.Ordinal))
        .Select(file => file[folder.Length..^ending.Length]);

    [Fact]
    public void EveryTruckStandsOnItsWheelsAndHasTheSamePartsNearAndFar()
    {
        var names = Files("trucks/models/", "_race.glb").ToList();
        // Assert.All passes on an empty list, so the count proves that files were found. It has to
        // change whenever a truck is added or removed.
        Assert.Equal(48, names.Count);
        Assert.All(names, name =>
        {
            var view = new SceneObject("view");
            var (near, far) = (TruckTemplates.Create(name, view.Transform, isNear: true)!, TruckTemplates.Create(name, view.Transform, isNear: false)!);
            // The view stands at the origin, so the lowest point of every wheel variant must lie
            // close to height zero, not just that of the variant shown first.
            foreach (var wheel in near.Wheels.Concat(far.Wheels).SelectMany(wheel => wheel.WheelVariants))
                Assert.InRange(wheel.Get<MeshRenderer>()!.Bounds.Min.Y, -0.02f, 0.025f);
            // A variant is chosen by index, so an index valid on the near model must exist on the
            // far one too.
            foreach (var part in Enum.GetValues<CustomizablePart>())
                Assert.Equal(near.GetCustomizationVariantsCount(part), far.GetCustomizationVariantsCount(part));
            Assert.NotNull(Platform.Content.Find($"trucks/liveries/{name}", ".png"));
            view.DestroyNow();
        });
    }

    [Fact]
    public void EveryPaintTypeHasColoursAndItsPattern() =>
        Assert.All(Enum.GetValues<CarPaintTypeEnum>().Except([CarPaintTypeEnum.Default]), type =>
        {
            var colours = SharedPaintsContainer.Instance.SharedPaints[type].List;
            Assert.NotEmpty(colours);
            Assert.All(colours, colour => Assert.NotNull(Platform.Content.Find($"trucks/paints/{colour.AlbedoMap}", ".png")));
        });

    [Fact]
    public void EveryPlaceHasAllItsPictures() => Assert.All(Files("tracks/scenes/", ".glb"), name =>
    {
        using var place = Place.Load(Platform.Content, name);
        Assert.NotNull(place.Lighting.Reflections);
        // Comparing the two truths checks both directions: a listed track must not be a room, and
        // a place that is not listed must be one.
        Assert.Equal(SceneNames.Tracks.Contains(name), !place.IsRoom);
    });

    [Fact]
    public void ATruckDrivesThroughTheShadeOfABridge()
    {
        using var place = Place.Load(Platform.Content, "Farm_Day");
        new SceneObject("scenery").Add<Scenery>().Place = place;
        // Samples 600 points along the road at height 1.8 and divides the red of the light by the
        // red of the sun. Full sun gives 1, the deepest shade 0.4.
        var sun = Enumerable.Range(0, 600).Select(x => place.Lighting.At(new(x, 1.8f, -2)).Colour.X / place.Lighting.SunColour.X).ToList();
        Assert.Equal((0.4f, 1), (MathF.Round(sun.Min(), 2), MathF.Round(sun.Max(), 2)));
        Assert.True(sun.Average() > 0.75f, "Most of the road lies in the sun.");
    }

    /// <summary>
    /// The name is cut at its first hyphen, so all weights of a family share one licence:
    /// "Name-Bold" looks for "Name-OFL.txt".
    /// </summary>
    [Fact]
    public void EveryFontHasItsLicenceBesideIt() => Assert.All(Files("fonts/", ".ttf"),
        font => Assert.NotNull(Platform.Content.Find($"fonts/{font.Split('-')[0]}-OFL", ".txt")));
}
