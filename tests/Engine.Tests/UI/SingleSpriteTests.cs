/*
 * Checks that SpriteLibrary finds a picture lying under "single" by its path, with an empty index
 * or with one that places the same name in an atlas. Each case builds its own temporary folder,
 * which Dispose deletes with all it holds.
 */
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Engine.Tests.UI;

public sealed class SingleSpriteTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("sprites").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("{}")]
    [InlineData("""{ "shop/crate": { "file": "atlas.png", "rect": [0, 0, 4, 4] } }""")]
    public void APictureIsFoundByItsPathWhateverTheIndexSays(string index)
    {
        var source = Path.Combine(ContentFolder.Path, "sprites", "map", "race_map_tier_1.png");
        var picture = Picture.Decode(File.ReadAllBytes(source));
        File.Copy(source, Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "single", "shop")).FullName, "crate.png"));
        // The second index names an atlas.png that is not in the folder and a rect of 4 x 4.
        File.WriteAllText(Path.Combine(folder, "index.json"), index);

        var sprites = new SpriteLibrary(folder, new());

        Assert.NotNull(sprites.Find("shop/crate"));
        // The name must be listed once, with the size of the whole picture and not the 4 x 4 of
        // the index.
        Assert.Equal(("shop/crate", new(picture.Width, picture.Height)), Assert.Single(sprites.Sizes));
    }
}
