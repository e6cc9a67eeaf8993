using System.Numerics;
using System.Text.Json;
using Velmora.Engine.Maths;
using Velmora.Engine.Resources;

namespace Velmora.Engine.UI;

/// <summary>
/// Finds flat pictures by their names in the index of the sprites, or by their paths below "single". Icons and surfaces, which fill
/// most screens, are gathered on the shared page; larger pictures are drawn from the sheet they came on.
/// </summary>
public sealed class SpriteLibrary
{
    // Surfaces were drawn one pixel a unit, icons for screens of twice the size.
    const float IconPixelsPerUnit = 2;

    // Behind the loading bar.
    const string FirstSheet = "background_loading";

    // Nobody sees the last trace of a glow, but it costs as much drawing as the rest.
    const int Faint = 3;

    sealed record Entry(string File, Rect Area, Edges Border, Edges Outside);

    readonly string folder;
    readonly SpriteAtlas atlas;
    readonly SheetMemory memory = new();
    readonly Dictionary<string, Entry> entries = [];
    readonly Dictionary<string, Sprite> sprites = [];
    readonly Dictionary<string, Picture> sheets = [];
    Task<Picture>? first;

    /// <param name="folder">Holds index.json and the pictures that it names.</param>
    public SpriteLibrary(string folder, SpriteAtlas atlas)
    {
        this.folder = folder;
        this.atlas = atlas;
        ContentFile.ReadJson(Path.Combine(folder, "index.json"), index =>
        {
            foreach (var item in index.EnumerateObject())
            {
                var area = item.Value.Needed("rect", $"the sprite \"{item.Name}\"");
                entries[item.Name] = new(
                    item.Value.Needed("file", $"the sprite \"{item.Name}\"").GetString()!,
                    new(area[0].GetSingle(), area[1].GetSingle(), area[2].GetSingle(), area[3].GetSingle()),
                    ReadEdges(item.Value, "border"), ReadEdges(item.Value, "pad"));
            }
        });
        AddSingles();
    }

    public IReadOnlyCollection<string> Names => entries.Keys;

    /// <summary>Fills the shared page with all surfaces and icons, so that no screen has to wait for one.</summary>
    public void Gather()
    {
        foreach (var name in entries.Keys)
            if (IsShared(name))
                Find(name);

        // The sheets they came from are done with.
        foreach (var file in entries.Where(static entry => IsShared(entry.Key)).Select(static entry => entry.Value.File).Distinct())
            sheets.Remove(file);
    }

    /// <summary>Begins to read the large sheet of the first screen on another thread.</summary>
    public void ReadFirst()
    {
        if (entries.TryGetValue(FirstSheet, out var entry))
            first = Task.Run(() => ReadSheet(entry.File));
    }

    /// <summary>
    /// Reads the sheets of these sprites beside the loop and hands them to the graphics card. Reading one takes several frames, which
    /// the first window with such a sprite would else stand still for.
    /// </summary>
    public async Task Prepare(params string[] names)
    {
        if (!Platform.Graphics.Renderer.Draws)
            return;
        foreach (var sheet in names.Where(static name => !IsShared(name)).Select(name => SheetOf(entries[name].File)).Distinct())
        {
            await sheet.Fetch();
            GlPainter.SendAhead(sheet);
            sheet.IsAwaited = sheet.Bytes > SheetMemory.Large;
        }
    }

    static bool IsSurface(string name) => name.StartsWith("ui/", StringComparison.Ordinal);
    static bool IsShared(string name) => IsSurface(name) || name.StartsWith("icons/", StringComparison.Ordinal);

    /// <summary>All names with their sizes in pixels, without reading a picture.</summary>
    public IEnumerable<(string Name, Vector2 Size)> Sizes => entries.Select(static entry => (entry.Key, entry.Value.Area.Size));

    /// <summary>Null when there is no sprite of that name.</summary>
    public Sprite? Find(string name)
    {
        if (sprites.TryGetValue(name, out var sprite))
            return sprite;
        if (!entries.TryGetValue(name, out var entry))
            return null;
        return sprites[name] = Make(name, entry) with { Name = name };
    }

    /// <summary>Gives back the memory of all sheets but those on the screen. Their sprites stay good: what is drawn is read again.</summary>
    public void ReleaseSheets() => memory.ReleaseAll();

    /// <summary>Called once a frame: sheets that are not shown may hold so many bytes together.</summary>
    internal void KeepUnusedWithin(long bytes) => memory.KeepWithin(bytes);

    /// <summary>A picture in a file of its own needs no line in the index, and takes the place of one that has its name.</summary>
    void AddSingles()
    {
        var singles = Path.Combine(folder, "single");
        if (!Directory.Exists(singles))
            return;
        foreach (var file in Directory.EnumerateFiles(singles, "*.png", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.ChangeExtension(Path.GetRelativePath(singles, file), null).Replace(Path.DirectorySeparatorChar, '/');
            entries[name] = new(Path.GetRelativePath(folder, file), ReadArea(file), default, default);
        }
    }

    /// <summary>From the file's head, so that nobody waits for pixels.</summary>
    static Rect ReadArea(string file)
    {
        Span<byte> head = stackalloc byte[24];
        using var handle = File.OpenHandle(file);
        // The head of a PNG file has one length, that of a JPG file any.
        var (width, height) = Picture.SizeOf(head[..RandomAccess.Read(handle, head, 0)])
            ?? Picture.SizeOf(File.ReadAllBytes(file))
            ?? throw new InvalidDataException($"{file}: expected a whole PNG or JPG picture.");
        return new(0, 0, width, height);
    }

    static Edges ReadEdges(JsonElement item, string name) =>
        item.TryGetProperty(name, out var e) ? new(e[0].GetSingle(), e[1].GetSingle(), e[2].GetSingle(), e[3].GetSingle()) : default;

    Sprite Make(string name, Entry entry)
    {
        // What comes onto the shared page is copied there, and its sheet is dropped.
        if (first != null && name == FirstSheet)
        {
            Keep(entry.File, first.GetAwaiter().GetResult());
            first = null;
        }
        var sheet = !IsShared(name) ? SheetOf(entry.File) : sheets.GetValueOrDefault(entry.File) ?? (sheets[entry.File] = Read(entry.File));
        if (entry.Area.MaxX > sheet.Width || entry.Area.MaxY > sheet.Height)
            throw new InvalidDataException(
                $"{Path.Combine(folder, entry.File)}: expected at least {entry.Area.MaxX} x {entry.Area.MaxY} pixels for the sprite \"{name}\".");
        var isSurface = IsSurface(name);
        if (!IsShared(name))
            return new(sheet, entry.Area, entry.Border, entry.Outside);

        // What is empty around a glow costs drawing time and room on the page.
        var area = isSurface ? Trim(sheet, entry.Area) : entry.Area;
        var cut = new Edges(
            area.MinX - entry.Area.MinX, area.MinY - entry.Area.MinY, entry.Area.MaxX - area.MaxX, entry.Area.MaxY - area.MaxY);
        var placed = atlas.Add(sheet.Copy(area), isSurface ? 1 : IconPixelsPerUnit);
        return placed with
        {
            Border = entry.Border == default ? default : Less(entry.Border, cut),
            Outside = Less(entry.Outside, cut),
        };
    }

    static Edges Less(Edges a, Edges b) => new(a.Left - b.Left, a.Top - b.Top, a.Right - b.Right, a.Bottom - b.Bottom);

    static Rect Trim(Picture sheet, Rect area)
    {
        var (minX, minY, maxX, maxY) = ((int)area.MaxX, (int)area.MaxY, (int)area.MinX, (int)area.MinY);
        for (var y = (int)area.MinY; y < area.MaxY; y++)
            for (var x = (int)area.MinX; x < area.MaxX; x++)
                if (sheet.Pixels[(y * sheet.Width + x) * 4 + 3] > Faint)
                    (minX, minY, maxX, maxY) = (Math.Min(minX, x), Math.Min(minY, y), Math.Max(maxX, x + 1), Math.Max(maxY, y + 1));

        // An empty pixel all round keeps leaning edges smooth.
        return maxX <= minX ? area : new Rect(minX, minY, maxX - minX, maxY - minY).Grow(1).Intersect(area);
    }

    /// <summary>Its pixels are read when it is drawn.</summary>
    Picture SheetOf(string file)
    {
        if (sheets.TryGetValue(file, out var known))
            return known;
        var size = ReadArea(Path.Combine(folder, file)).Size;
        return Keep(file, Picture.FromFile((int)size.X, (int)size.Y, () => ReadSheet(file)));
    }

    Picture Keep(string file, Picture sheet)
    {
        memory.Add(sheet, () => ReadSheet(file));
        return sheets[file] = sheet;
    }

    /// <summary>For drawing from it. What goes onto the shared page keeps its colours.</summary>
    Picture ReadSheet(string file) => Read(file).AsMaskIfWhite();

    Picture Read(string file) => ContentFile.Read(Path.Combine(folder, file), Picture.Decode);
}
