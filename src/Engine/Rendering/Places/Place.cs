using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using Velmora.Engine.Resources;

namespace Velmora.Engine.Rendering;

/// <summary>A named place of a scene, such as a start line or the path of a camera.</summary>
/// <param name="Extras">What the scene's maker wrote to it: a width, a lens, where to look.</param>
/// <param name="LookAt">What a camera at this place looks at.</param>
public sealed record PlacePoint(string Name, Vector3 Position, JsonObject? Extras, Vector3? LookAt)
{
    /// <summary>The turn without roll that looks in a direction.</summary>
    public static Quaternion Towards(Vector3 direction) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, new Vector2(direction.X, direction.Z).Length()), 0);
}

/// <summary>
/// A baked scene as it was made: meshes by cell, textures, light and named places. Tracks run along +x with the opponent's lane
/// at the larger z; in rooms the trucks look along +z. Reading it takes no window and runs beside the loop.
/// </summary>
public sealed class Place : IDisposable
{
    /// <summary>How the triangles of one cell that share a texture are drawn.</summary>
    internal enum Surface
    {
        Trim,
        Signs,
        Cutout,
        Road,
        Ground,
        Water,
    }

    /// <param name="Far">Triangles worth drawing far away; they are sorted by size.</param>
    /// <param name="Mid">The same at a middle distance.</param>
    internal sealed record Part(Surface Surface, Mesh Mesh, int Far, int Mid, Turning? Turning)
    {
        public Walls? Walls { get; } = Surface < Surface.Cutout ? new(Mesh, Mid) : null;

        /// <summary>The triangles that lie wholly in a box, or all others, in the same order.</summary>
        public Part Cut(Box area, bool isInside)
        {
            var (kept, corners, numbers) = (new List<ushort>(), new List<int>(), new Dictionary<int, ushort>());
            var (far, mid) = (0, 0);
            for (var triangle = 0; triangle < Mesh.TriangleCount; triangle++)
            {
                var three = Mesh.Indices.AsSpan(triangle * 3, 3);
                if (isInside != (Holds(three[0]) && Holds(three[1]) && Holds(three[2])))
                    continue;
                foreach (var corner in three)
                {
                    if (!numbers.TryGetValue(corner, out var number))
                    {
                        numbers[corner] = number = (ushort)corners.Count;
                        corners.Add(corner);
                    }
                    kept.Add(number);
                }
                (far, mid) = (far + (triangle < Far ? 1 : 0), mid + (triangle < Mid ? 1 : 0));
            }
            return new(Surface, new()
            {
                Positions = [.. corners.Select(corner => Mesh.Positions[corner])],
                TexCoords = [.. corners.Select(corner => Mesh.TexCoords![corner])],
                Colours = [.. corners.Select(corner => Mesh.Colours![corner])],
                Indices = [.. kept],
                IsOnlyDrawn = true,
            }, far, mid, Turning);

            bool Holds(ushort corner) => area.Contains(Mesh.Positions[corner]);
        }
    }

    /// <summary>Of a wheel or the blades of a mill, which go round by themselves.</summary>
    /// <param name="Rate">Turns a minute.</param>
    internal sealed record Turning(Vector3 Hub, Vector3 Axis, float Rate)
    {
        public Matrix4x4 At(float seconds) => Matrix4x4.CreateTranslation(-Hub)
            * Matrix4x4.CreateFromAxisAngle(Axis, seconds * Rate / 60 % 1 * MathF.Tau) * Matrix4x4.CreateTranslation(Hub);
    }

    internal sealed class Cell
    {
        public readonly List<Part> Parts = [];
        public Mesh? Glows, Puffs;
        public readonly List<(Vector3 Position, Vector3 Colour)> Lamps = [];
        public readonly Dictionary<string, Vector3> Points = [];
        public Box Bounds;
        public LaneLight? LaneLight;
    }

    /// <summary>The cell of the lights between the lanes.</summary>
    internal const string StartLights = "lights";

    /// <summary>The corner where vehicles are photographed.</summary>
    public const string Studio = "Icons_render";

    // Textures that all places share stay for the next one.
    static readonly Dictionary<string, Texture> Shared = [];
    static readonly string[] SharedNames = ["trim", "signs", "glow", "smoke", "asphalt"];

    static readonly Texture Blank = new(new Pixels(1, 1, 4, [255, 255, 255, 255])) { HasMipmaps = false };

    static (string Name, Task<Place> Reading)? ahead;

    readonly ContentFiles files;
    readonly string? mirrored;
    readonly Dictionary<string, Texture> textures = [];

    // The files are right-handed: one axis runs the other way.
    readonly Vector3 axes;

    Place(ContentFiles files, string name, JsonElement info)
    {
        (this.files, Name) = (files, name);
        var look = info.GetProperty("look");
        var light = info.GetProperty("light");
        IsRoom = look.GetProperty("room").GetBoolean();
        IsWet = look.GetProperty("wet").GetBoolean();
        IsGroundWet = look.GetProperty("wetGround").GetBoolean() || (IsRoom && IsWet);
        axes = IsRoom ? new(-1, 1, 1) : new(1, 1, -1);

        Road = Text(look, "road");
        Ground = Text(look, "ground");
        Detail = Text(look, "detail");
        Sky = Text(look, "sky");
        mirrored = Text(look, "env");
        Dome = Sky == null ? null : CardMeshes.Dome(axes);
        GroundTile = look.GetProperty("groundTile").GetSingle();
        Gloss = Vector(look.GetProperty("gloss"));
        var dust = Vector(look.GetProperty("dust"));
        Dust = new(dust.X / 255, dust.Y / 255, dust.Z / 255, dust.W);
        LightMapRange = info.GetProperty("lmRange").GetSingle();
        RunCells = info.TryGetProperty("run", out var run) ? [.. run.EnumerateArray().Select(cell => cell.GetString()!)] : [];
        MarkCount = info.TryGetProperty("marks", out var marks) ? marks.GetInt32() : 0;

        // Corner and size of the area that the road map and the light map cover.
        RoadArea = IsRoom ? Area(Vector(look.GetProperty("area"))) : Area(new(-40, -6, 100, 12));
        LightArea = IsRoom ? RoadArea : Area(new(-40, -32, 100, 64));

        Lighting = new()
        {
            SunDirection = ToWorld(Vector(light.GetProperty("sunDir"))),
            SunColour = Vector(light.GetProperty("sunColor")).AsVector3(),
            Fog = Vector(light.GetProperty("fog")),
            Exposure = light.GetProperty("exposure").GetSingle(),
            BakedRange = info.GetProperty("range").GetSingle(),
            IsNight = look.GetProperty("night").GetBoolean(),
            IsRoom = IsRoom,
            Mirror = !IsWet ? null : IsRoom ? PlanarReflections.ResolutionMultiplier.Half : PlanarReflections.ResolutionMultiplier.Third,
            MirrorBlur = IsRoom ? 0.006f : 0.0135f,
        };
    }

    public string Name { get; }
    public Lighting Lighting { get; }

    public IReadOnlyList<PlacePoint> Points { get; private set; } = [];
    public bool IsRoom { get; }

    /// <summary>Colour and density of what the wheels throw up.</summary>
    public Vector4 Dust { get; }

    internal Dictionary<string, Cell> Cells { get; } = [];
    internal bool IsWet { get; }
    internal bool IsGroundWet { get; }
    internal string? Road { get; }
    internal string? Ground { get; }
    internal string? Detail { get; }
    internal string? Sky { get; }
    internal Mesh? Dome { get; }
    internal float GroundTile { get; }
    internal float LightMapRange { get; }
    internal Vector4 Gloss { get; }
    internal Vector4 RoadArea { get; }
    internal Vector4 LightArea { get; }
    internal string[] RunCells { get; }
    internal int MarkCount { get; }

    /// <summary>Begins to read the scene that will probably be loaded next. A failure is heard by whoever loads it.</summary>
    public static void ReadAhead(ContentFiles files, string name)
    {
        if (ahead?.Name == name)
            return;
        // Nobody came for the one before.
        ahead?.Reading.ContinueWith(static read => read.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        ahead = (name, Task.Run(() => Load(files, name)));
    }

    /// <summary>The scene that was read ahead, or it is read now, beside the loop.</summary>
    public static Task<Place> LoadAsync(ContentFiles files, string name)
    {
        ReadAhead(files, name);
        var reading = ahead!.Value.Reading;
        ahead = null;
        return reading;
    }

    /// <summary>Reads a scene from content/tracks. Throws when it is missing or broken.</summary>
    /// <param name="hasPictures">False where nothing is drawn: textures and reflections stay away.</param>
    public static Place Load(ContentFiles files, string name, bool hasPictures = true)
    {
        var place = Read(files, name);
        if (!hasPictures)
        {
            place.ReadMeshes();
            place.ReadCells();
            place.TakeStartLightsApart();
            return place;
        }
        // Pictures take the longest; each is decoded by whichever core is free.
        Task[] work =
        [
            Task.Run(place.ReadMeshes),
            Task.Run(place.ReadCells),
            Task.Run(place.ReadSurroundings),
        ];
        Task.WaitAll(work);
        place.TakeStartLightsApart();
        place.ReadTextures();
        place.Lighting.IsStill = place.IsRoom && !place.Cells.Values.Any(MovesWithTheClock);
        return place;
    }

    // Beams and sparks are the glows that have a direction.
    static bool MovesWithTheClock(Cell cell) => cell.Puffs != null || cell.Parts.Any(static part => part.Surface == Surface.Cutout)
        || cell.Glows?.Tangents!.Any(static direction => direction != default) == true;

    /// <summary>Only the light of a scene and what it mirrors in trucks.</summary>
    public static Lighting LoadLighting(ContentFiles files, string name)
    {
        var place = Read(files, name);
        place.ReadSurroundings();
        return place.Lighting;
    }

    static Place Read(ContentFiles files, string name) => ContentFile.Read(InfoOf(files, name), bytes =>
    {
        using var info = JsonDocument.Parse(bytes);
        return new Place(files, name, info.RootElement);
    });

    static string InfoOf(ContentFiles files, string name) =>
        files.Find($"tracks/scenes/{name}", ".json") ?? throw new FileNotFoundException($"The content has no tracks/scenes/{name}.json.");

    static string? Text(JsonElement from, string name) => from.TryGetProperty(name, out var value) ? value.GetString() : null;

    static Vector4 Vector(JsonElement list)
    {
        Span<float> parts = stackalloc float[4];
        var count = Math.Min(4, list.GetArrayLength());
        for (var i = 0; i < count; i++)
            parts[i] = list[i].GetSingle();
        return new(parts);
    }

    static Vector4[] Rows(JsonElement list, int from, int parts) => [.. list.EnumerateArray().Select(row =>
    {
        Span<float> values = stackalloc float[4];
        for (var i = 0; i < parts && from + i < row.GetArrayLength(); i++)
            values[i] = row[from + i].GetSingle();
        return new Vector4(values);
    })];

    Vector3 ToWorld(Vector4 point) => point.AsVector3() * axes;

    /// <summary>Corner and 1 by size in x and z, for positions in the world's directions.</summary>
    Vector4 Area(Vector4 corner) =>
        new(corner.X * axes.X, corner.Y * axes.Z, axes.X / corner.Z, axes.Z / corner.W);

    /// <summary>Only the named places of a scene.</summary>
    public static IReadOnlyList<PlacePoint> LoadPoints(ContentFiles files, string name)
    {
        var place = Read(files, name);
        return place.ReadModel(model => model.LogicalNodes.Where(node => node.Mesh == null).Select(place.PointOf).ToArray());
    }

    PlacePoint PointOf(Node node) => new(node.Name, node.LocalTransform.Translation * axes, node.Extras as JsonObject, Extra(node, "lookAt"));

    Vector3? Extra(Node node, string name) =>
        node.Extras?[name] is JsonArray { Count: 3 } at ? new Vector3((float)at[0]!, (float)at[1]!, (float)at[2]!) * axes : null;

    T ReadModel<T>(Func<ModelRoot, T> read)
    {
        var file = files.Find($"tracks/scenes/{Name}", ".glb") ?? throw new FileNotFoundException($"The content has no tracks/scenes/{Name}.glb.");
        return ContentFile.Read(file, bytes =>
        {
            // The file names its textures for other programs; here they are loaded apart.
            var context = ReadContext.Create(asset => asset.EndsWith(".glb", StringComparison.Ordinal) ? bytes : Array.Empty<byte>());
            context.Validation = ValidationMode.Skip;
            return read(context.ReadSchema2(Path.GetFileName(file)));
        });
    }

    void ReadMeshes() => Points = ReadModel(model =>
    {
        var points = new List<PlacePoint>();
        foreach (var node in model.LogicalNodes)
            if (node.Mesh == null)
                points.Add(PointOf(node));
            else
                Add(node);
        foreach (var cell in Cells.Values)
            cell.Bounds = cell.Parts.Select(part => part.Mesh.Bounds).Aggregate((a, b) => a.Union(b));
        return points;
    });

    void Add(Node node)
    {
        var primitive = node.Mesh.Primitives[0];
        var cellName = node.Name[..node.Name.IndexOf('/')];
        var mesh = Read(primitive);
        var surface = Enum.Parse<Surface>(primitive.Material.Name, ignoreCase: true);
        var turning = Extra(node, "hub") is { } hub ? new Turning(hub, Vector3.Normalize(Extra(node, "axis")!.Value), (float)node.Extras!["rate"]!) : null;
        var part = new Part(surface, mesh, (int?)node.Extras?["far"] ?? mesh.TriangleCount, (int?)node.Extras?["mid"] ?? mesh.TriangleCount, turning);
        mesh.GatherNeighbours(0, part.Far);
        mesh.GatherNeighbours(part.Far, part.Mid);
        mesh.GatherNeighbours(part.Mid, mesh.TriangleCount);
        lock (Cells)
            CellOf(cellName).Parts.Add(part);
    }

    Cell CellOf(string name)
    {
        if (!Cells.TryGetValue(name, out var cell))
            Cells[name] = cell = new();
        return cell;
    }

    Mesh Read(MeshPrimitive primitive)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var texCoords = primitive.GetVertexAccessor("TEXCOORD_0").AsVector2Array();
        var colours = primitive.GetVertexAccessor("COLOR_0").AsVector4Array();
        // The eye is left-handed too, so triangles keep their direction on the screen.
        return new()
        {
            Positions = [.. positions.Select(p => p * axes)],
            TexCoords = [.. texCoords],
            Colours = [.. colours.Select(c => new Maths.Colour(c.X, c.Y, c.Z, c.W).ToRgba())],
            Indices = [.. primitive.GetIndices().Select(index => (ushort)index)],
            // In a room the renderer sorts them.
            IsOnlyDrawn = !IsRoom,
        };
    }

    /// <summary>The start line's own meshes hold them, but they must be able to go: see <see cref="Scenery.ShowsStartLights"/>.</summary>
    void TakeStartLightsApart()
    {
        // Metres from the bulbs to the ends of base, feet and sign.
        var room = new Vector3(1, 1.3f, 1.5f);
        var start = Cells.GetValueOrDefault("start");
        var bulbs = start?.Points.Where(static point => point.Key.StartsWith("Tree_", StringComparison.Ordinal)).Select(static point => point.Value).ToArray();
        if (bulbs is null or [])
            return;
        var around = Box.Around(bulbs).Grow(room);
        var lights = CellOf(StartLights);
        for (var i = 0; i < start!.Parts.Count; i++)
            if (start.Parts[i] is { Surface: < Surface.Cutout } part && part.Cut(around, isInside: true) is { Mesh.TriangleCount: > 0 } inside)
            {
                lights.Parts.Add(inside);
                start.Parts[i] = part.Cut(around, isInside: false);
            }
        lights.Bounds = around;
    }

    void ReadCells() => ContentFile.ReadJson(InfoOf(files, Name), info =>
    {
        foreach (var entry in info.GetProperty("cells").EnumerateObject())
        {
            Cell cell;
            lock (Cells)
                cell = CellOf(entry.Name);
            if (entry.Value.GetProperty("glows") is var glows && glows.GetArrayLength() > 0)
                cell.Glows = CardMeshes.Glows(glows, axes);
            if (entry.Value.TryGetProperty("puffs", out var puffs) && puffs.GetArrayLength() > 0)
                cell.Puffs = CardMeshes.Puffs(puffs, axes);
            if (entry.Value.TryGetProperty("lamps", out var lamps))
            {
                var places = Rows(lamps, 0, 4);
                var colours = Rows(lamps, 4, 3);
                for (var i = 0; i < places.Length; i++)
                    cell.Lamps.Add((ToWorld(places[i]), colours[i].AsVector3() * places[i].W));
            }
            foreach (var point in entry.Value.GetProperty("points").EnumerateObject())
                cell.Points[point.Name] = ToWorld(Vector(point.Value));
        }
    });

    void ReadSurroundings()
    {
        // Metres in which they turn once. Floodlights pass by faster than clouds.
        var length = IsRoom ? 0 : Lighting.IsNight ? 400 : 900;
        var disc = PictureFiles.Load(files, $"tracks/textures/{mirrored}");
        var surroundings = Surroundings.From(disc, axes,
            Name == Studio ? ShowLight.InStudio : IsRoom ? ShowLight.InRoom : Lighting.IsNight ? ShowLight.AtNight : ShowLight.ByDay);
        Lighting.Reflections = new(surroundings, new(new(-length / 2f, 0, 0), new(length / 2f, 0, 0)));
    }

    void ReadTextures()
    {
        var wanted = new List<(string Name, TextureWrap Wrap, bool HasMipmaps)>();
        bool Has(Surface surface) => Cells.Values.Any(cell => cell.Parts.Any(part => part.Surface == surface));
        foreach (var name in new[] { "trim", "signs", Has(Surface.Cutout) ? "cutout" : null, Detail, Ground, Sky, Has(Surface.Water) ? "slabs" : null })
            if (name != null)
                wanted.Add((name, TextureWrap.Repeat, name != Sky));
        wanted.Add(("glow", TextureWrap.Clamp, true));
        wanted.Add(("smoke", TextureWrap.Clamp, true));
        foreach (var road in IsRoom ? [Road!] : new[] { $"{Road}_start", $"{Road}_run", $"{Road}_finish" })
            wanted.Add((road, TextureWrap.Clamp, true));
        foreach (var (name, cell) in Cells)
            if (cell.Parts.Any(part => part.Surface >= Surface.Road))
                wanted.Add((LightMapOf(name), TextureWrap.Clamp, false));

        Parallel.ForEach(wanted.DistinctBy(texture => texture.Name), texture =>
        {
            lock (Shared)
                if (Shared.ContainsKey(texture.Name))
                    return;
            var pixels = PictureFiles.Load(files, $"tracks/textures/{texture.Name}");
            if (!IsRoom && Cells.FirstOrDefault(cell => LightMapOf(cell.Key) == texture.Name).Value is { } lit)
            {
                lit.LaneLight = new(pixels, LightArea);
                if (Lighting.IsNight)
                    SoftenFloodlights(pixels);
            }
            var made = new Texture(pixels)
            {
                Wrap = texture.Wrap,
                HasMipmaps = texture.HasMipmaps,
                IsSoft = texture.Name is "glow" or "smoke",
            };
            var home = SharedNames.Contains(texture.Name) ? Shared : textures;
            lock (home)
                home[texture.Name] = made;
        });
    }

    /// <summary>White light that is far brighter than the rest of a night's would burn the road out. Coloured light stays.</summary>
    static void SoftenFloodlights(Pixels light)
    {
        const int bright = 55;
        const float kept = 0.35f;
        var colours = Math.Min(light.Channels, 3);
        for (var i = 0; i < light.Data.Length; i += light.Channels)
        {
            var pixel = light.Data.AsSpan(i, colours);
            var white = colours == 1 ? pixel[0] : Math.Min(pixel[0], Math.Min(pixel[1], pixel[2]));
            if (white <= bright)
                continue;
            var share = (bright + (white - bright) * kept) / white;
            foreach (ref var part in pixel)
                part = (byte)(part * share);
        }
    }

    internal string LightMapOf(string cell) => $"lm_{Name}_{cell}";

    internal Texture TextureOf(string name)
    {
        lock (Shared)
            return textures.GetValueOrDefault(name) ?? Shared.GetValueOrDefault(name) ?? Blank;
    }

    internal static Texture SharedTexture(ContentFiles files, string name)
    {
        lock (Shared)
            return Shared.TryGetValue(name, out var known) ? known
                : Shared[name] = new Texture(PictureFiles.Load(files, $"tracks/textures/{name}")) { Wrap = TextureWrap.Clamp, IsSoft = true };
    }

    internal IEnumerable<Texture> Textures => [.. textures.Values, .. Shared.Values];

    public void Dispose()
    {
        foreach (var texture in textures.Values)
            texture.Dispose();
        Lighting.Reflections?.Cubemap.Dispose();
        Dome?.Dispose();
        foreach (var cell in Cells.Values)
        {
            cell.Glows?.Dispose();
            cell.Puffs?.Dispose();
            foreach (var part in cell.Parts)
                part.Mesh.Dispose();
        }
    }
}
