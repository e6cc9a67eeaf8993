/*
 * Spoils one content file at a time and checks that the loader throws InvalidDataException with a
 * message that names the file and what was expected of it. Each case works in a temporary folder
 * of its own, filled with copies of shipped files, so the real content is never written to. The
 * sound copies matter: with them in place, the spoiled file is what the loader stumbles over.
 */
using Velmora.Engine.Rendering;
using Velmora.Engine.Resources;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Engine.Tests.UI;

public sealed class DamagedContentTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The cases go from bytes that are no picture, through broken JSON, to sound JSON that lacks a
    /// needed entry. The line is named for broken JSON, where "oops" stands on the third line of
    /// the text.
    /// </summary>
    [Theory]
    [InlineData("letters.png", "no picture", "letters.png: expected a whole PNG or JPG picture")]
    [InlineData("letters.json", "{\n  \"fonts\": [\n    oops", "letters.json, line 3: expected JSON")]
    [InlineData("letters.json", """{ "fonts": [{ "name": "text" }] }""", "letters.json: expected \"em\" in the font \"text\"")]
    [InlineData("letters.json", """{ "fonts": [] }""", "letters.json: expected a font \"countdown\"")]
    public void ADamagedFontTellsWhereAndWhat(string file, string text, string message)
    {
        // Both files are copied whole first, and one of them is then overwritten.
        foreach (var name in new[] { "letters.png", "letters.json" })
            File.Copy(Path.Combine(ContentFolder.Path, "fonts", name), Path.Combine(folder, name));
        File.WriteAllText(Path.Combine(folder, file), text);

        Assert.Contains(message, Assert.Throws<InvalidDataException>(() => new FontSheet(folder)).Message);
    }

    /// <summary>
    /// The second case names index.json itself as the picture: a file that exists but cannot be
    /// decoded. The last asks for a rectangle wider than the icon.
    /// </summary>
    [Theory]
    [InlineData("""{ "logo": { "file": "icon.png" } }""", "index.json: expected \"rect\" in the sprite \"logo\"")]
    [InlineData("""{ "logo": { "file": "index.json", "rect": [0, 0, 4, 4] } }""", "index.json: expected a whole PNG or JPG picture")]
    [InlineData("""{ "logo": { "file": "cut.jpg", "rect": [0, 0, 4, 4] } }""", "cut.jpg: expected a whole PNG or JPG picture")]
    [InlineData("""{ "logo": { "file": "icon.png", "rect": [0, 0, 500, 4] } }""", "icon.png: expected at least 500 x 4 pixels")]
    public void ADamagedSpriteTellsWhereAndWhat(string index, string message)
    {
        File.Copy(Path.Combine(ContentFolder.Path, "ui", "icon.png"), Path.Combine(folder, "icon.png"));
        var photo = File.ReadAllBytes(Path.Combine(ContentFolder.Path, "sprites", "map", "background_loading.jpg"));
        // The first 300 bytes begin like a real JPG and then break off, which a check of the
        // opening bytes alone would let through.
        File.WriteAllBytes(Path.Combine(folder, "cut.jpg"), photo[..300]);
        File.WriteAllText(Path.Combine(folder, "index.json"), index);

        // Building the library and finding the sprite are both inside the lambda, so the case
        // holds whichever of them throws.
        Assert.Contains(message, Assert.Throws<InvalidDataException>(() => new SpriteLibrary(folder, new()).Find("logo")).Message);
    }

    /// <summary>
    /// "torn" is not JSON, while "{}" is JSON with nothing in it, so the two get different messages
    /// for the same file.
    /// </summary>
    [Theory]
    [InlineData("tracks/scenes/Store.json", "torn", "Store.json, line 1: expected JSON")]
    [InlineData("tracks/scenes/Store.json", "{}", "Store.json: expected a whole file")]
    [InlineData("tracks/scenes/Store.glb", "torn", "Store.glb: expected a whole file")]
    [InlineData("trucks/models/T1_Bulwark.glb", "torn", "T1_Bulwark.glb: expected a whole file")]
    public void ADamagedPlaceOrTruckTellsWhichFile(string file, string text, string message)
    {
        foreach (var sound in new[] { "tracks/scenes/Store.json", "tracks/scenes/Store.glb", "trucks/models/T1_Bulwark.glb" })
        {
            // Two of the files share a folder; CreateDirectory does nothing when it is already
            // there.
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, sound))!);
            File.Copy(Path.Combine(ContentFolder.Path, sound), Path.Combine(folder, sound));
        }
        File.WriteAllText(Path.Combine(folder, file), text);
        var files = new ContentFiles(folder);

        // The truck case reaches ModelFile.Load only because LoadPoints has got through the sound
        // Store files before it.
        Assert.Contains(message, Assert.Throws<InvalidDataException>(() =>
        {
            Place.LoadPoints(files, "Store");
            ModelFile.Load(files, "trucks/models/T1_Bulwark", [], []);
        }).Message);
    }
}
