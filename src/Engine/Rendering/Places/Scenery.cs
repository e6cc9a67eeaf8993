using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Draws a baked place. A track is laid out of cells of 100 m for a race distance; what lies far away is drawn with its largest
/// triangles only. People hop, mist drifts, lamps glow and fireworks fly without any work for the processor's loop.
/// </summary>
public sealed class Scenery : Renderable
{
    const float MidRange = 46, FarRange = 160, FarthestSigns = 340, Farthest = 520, CellBack = 40, CellFront = 60, MarkerSide = 8.6f;

    // At the highest speed the scenery is drawn out along the road by so much more, and the look of its surfaces goes by so many sizes.
    const float LongestStretch = 1.8f, Smear = 3;

    static readonly Uniform RoadArea = Uniform.Named("roadArea"), LightArea = Uniform.Named("lightArea"), Tile = Uniform.Named("tile"),
        LightRange = Uniform.Named("lightRange", 2), Gloss = Uniform.Named("gloss"), CheerUniform = Uniform.Named("cheer", 2),
        SmearUniform = Uniform.Named("smear", 1);

    /// <summary>A cell at its place along the road; markers stand on both sides and are not stretched.</summary>
    readonly record struct Placed(Place.Cell Cell, string Kind, float X, float Stretch, bool IsMarker)
    {
        public Matrix4x4 World { get; } = Matrix4x4.CreateScale(Stretch, 1, 1) * Matrix4x4.CreateTranslation(X, 0, 0);
        public Box Bounds { get; } = Cell.Bounds.Grow(IsMarker ? new(0, 0, MarkerSide) : default)
            .Transform(Matrix4x4.CreateScale(Stretch, 1, 1) * Matrix4x4.CreateTranslation(X, 0, 0));
    }

    readonly List<Placed> layout = [];
    readonly Dictionary<(string Kind, Place.Cell Cell, Place.Surface Surface), Material> materials = [];
    readonly PropertyBlock propValues = new(), roadValues = new(), groundValues = new(), waterValues = new();
    readonly float[] distances = new float[64];
    readonly int[] order = new int[64];
    Material? sky, glows, streaks, puffs;
    readonly SpeedStreaks speedStreaks = new();
    Place? place;

    // Around the eye, so that what is beside the trucks stays there. Things fly by faster, look smeared, and fewer are in sight.
    Matrix4x4 drawnOut = Matrix4x4.Identity;

    /// <summary>The place that is shown now; of several the one that was switched on last.</summary>
    public static Scenery? Current { get; private set; }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Current = this;
        if (place != null)
            Platform.Graphics.Lighting = place.Lighting;
    }

    protected internal override void OnDisable()
    {
        if (Current == this)
            Current = null;
        base.OnDisable();
    }

    protected internal override void OnDestroy()
    {
        speedStreaks.Dispose();
        base.OnDestroy();
    }

    /// <summary>A texture that places and vehicles share: "glow" or "smoke".</summary>
    public static Texture SharedTexture(string name) => Place.SharedTexture(Platform.Content, name);

    /// <summary>The place is not freed with this component: who loaded it gives it back.</summary>
    public Place? Place
    {
        get => place;
        set
        {
            place = value;
            materials.Clear();
            layout.Clear();
            if (value == null)
                return;
            TakeValues(value);
            if (Current == this)
                Platform.Graphics.Lighting = value.Lighting;
            if (value.IsRoom)
                foreach (var (name, cell) in value.Cells)
                    layout.Add(new(cell, name, 0, 1, false));
            else
                LayOut(402);
        }
    }

    /// <summary>How lively the crowd is, 0 to 1.</summary>
    public float Cheer { get; set; } = 1;

    /// <summary>Metres that the garage door has moved up, at most 3.75.</summary>
    public float DoorLift { get; set; }

    void TakeValues(Place from)
    {
        foreach (var (values, tile) in new[] { (roadValues, 0.25f), (groundValues, from.GroundTile), (waterValues, 1 / 9f) })
        {
            values.Set(RoadArea, from.RoadArea);
            values.Set(LightArea, from.LightArea);
            // Without its mirror a wet road still shows the glow of the sky.
            values.Set(Gloss, from.IsWet ? from.Lighting.Fog with { W = from.Gloss.W } : from.Gloss);
            values.Set(LightRange, new Vector2(from.LightMapRange, from.IsRoom ? 0.2f : 1));
            values.Set(Tile, new Vector4(tile, 0, 0, 0));
        }
        sky = from.Sky == null ? null : new(Shader.Named("sky", "sky")) { Main = from.TextureOf(from.Sky), WritesDepth = false, IsTwoSided = true };
        glows = GlowCards.NewMaterial(from.TextureOf("glow"));
        streaks = GlowCards.NewMaterial(from.TextureOf("glow"), isOnWetGround: true);
        puffs = new(Shader.Named("puff", "puff"))
        {
            Main = from.TextureOf("smoke"),
            Blending = Blending.Alpha,
            WritesDepth = false,
            IsTwoSided = true,
        };
    }

    /// <summary>
    /// Lays the track for a race of so many metres. The odd metres are spread over the cells between start and finish, at most one
    /// in a hundred. Cells come in a new order each round, and every 300 m has its own landmark.
    /// </summary>
    public void LayOut(float distance)
    {
        if (place == null || place.IsRoom)
            return;
        layout.Clear();
        var run = place.RunCells;
        var between = (int)((distance - 100) / 100);
        var stretch = (distance - 100) / (between * 100);
        string Run(int i) => run[(i % run.Length * (1 + i / run.Length % (run.Length - 1)) + i / run.Length) % run.Length];

        Put(run[1], -200, "run");
        Put(run[0], -100, "run");
        Put("start", 0);
        for (var i = 0; i < between; i++)
            Put(Run(i), CellFront + (i * 100 + CellBack) * stretch, "run", stretch);
        Put("finish", distance);
        for (var i = 0; i < 6; i++)
            Put(Run(i + between + 1), distance + 100 * (i + 1), "run");
        for (var i = 0; place.MarkCount > 0 && i * 300 < distance + 300; i++)
            Put($"mark{i % place.MarkCount}", 210 + 300 * i);
        foreach (var left in new[] { 300, 200, 100, 50 })
            if (distance - left > 70)
                Put($"prop_dist{left}", distance - left, isMarker: true);
        foreach (var (gate, at) in new[] { ("prop_gate0", 201), ("prop_gate1", 402), ("prop_gate2", 804), ("prop_gate3", 1207) })
            if (distance - at > 120)
                Put(gate, at);

        var open = layout.Max(static cell => cell.Cell.LaneLight?.Brightest) ?? 1;
        place.Lighting.SunAt = point => SunAt(point, open);

        // Lamps light the trucks that drive below them.
        place.Lighting.Lamps.Clear();
        if (place.Lighting.IsNight)
            foreach (var cell in layout)
                foreach (var (position, colour) in cell.Cell.Lamps)
                    place.Lighting.Lamps.Add((Vector3.Transform(position, cell.World), colour));
    }

    /// <param name="open">The light on the road where nothing shades it.</param>
    float SunAt(Vector3 point, float open)
    {
        // Shares of that: the sky alone gives the first, and from the second on it counts as sunny.
        const float shade = 0.25f, sun = 0.8f;
        foreach (var cell in layout)
            if (cell.Cell.LaneLight is { } lanes && (point.X - cell.X) / cell.Stretch is >= -CellBack and <= CellFront and var x)
                return Math.Clamp((lanes.At(x, point.Z) / open - shade) / (sun - shade), 0, 1);
        return 1;
    }

    void Put(string name, float x, string? kind = null, float stretch = 1, bool isMarker = false)
    {
        if (place!.Cells.TryGetValue(name, out var cell))
            layout.Add(new(cell, kind ?? name, x, stretch, isMarker));
    }

    /// <summary>A named point of the cell at the start line, such as a bulb of the light tree.</summary>
    public Vector3? PointAtStart(string name) =>
        place?.Cells.GetValueOrDefault("start")?.Points.TryGetValue(name, out var point) == true ? point : null;

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (place == null)
            return;
        var rush = place.IsRoom ? 0 : Platform.Graphics.MotionBlur.Rush;
        drawnOut = Matrix4x4.CreateScale(1 + rush * LongestStretch, 1, 1, view.Eye);
        propValues.Set(SmearUniform, rush * Smear);
        switch (pass)
        {
            case RenderPass.Scenery:
                DrawSurfaces(renderer, view);
                break;
            case RenderPass.Sky when sky != null:
                renderer.Draw(place.Dome!, place.Dome!.TriangleCount, sky, Matrix4x4.Identity);
                break;
            case RenderPass.Smoke when !view.IsMirror:
                DrawCards(renderer, view, puffs!, static cell => cell.Puffs, 420);
                if (!place.IsRoom)
                    speedStreaks.Draw(renderer, view, rush);
                break;
            case RenderPass.Light:
                DrawCards(renderer, view, glows!, static cell => cell.Glows, view.IsMirror ? 110 : Farthest);
                if (Platform.Graphics.Reflections.IsMissing)
                    DrawCards(renderer, view, streaks!, static cell => cell.Glows, 110);
                break;
        }
    }

    /// <summary>Nearest first, so that little is painted over; returns how many cells are in sight.</summary>
    int Sort(CameraView view, float farthest)
    {
        var count = 0;
        for (var i = 0; i < layout.Count && count < order.Length; i++)
        {
            var cell = layout[i];
            var half = cell.IsMarker ? 0 : (CellBack + CellFront) / 2;
            var middle = cell.X + (cell.IsMarker ? 0 : (CellFront - CellBack) / 2);
            var distance = place!.IsRoom ? 0 : MathF.Max(0, MathF.Abs(middle - view.Eye.X) - half) * drawnOut.M11;
            if (distance >= (cell.IsMarker ? FarRange : farthest) || !view.Sees(cell.Bounds.Transform(drawnOut)) || cell.IsMarker && view.IsMirror)
                continue;
            var at = count++;
            for (; at > 0 && distances[at - 1] > distance; at--)
                (distances[at], order[at]) = (distances[at - 1], order[at - 1]);
            (distances[at], order[at]) = (distance, i);
        }
        return count;
    }

    void DrawSurfaces(IRenderer renderer, CameraView view)
    {
        const float mirrorRange = 80, mirroredPeople = 40;
        var crowd = Platform.Graphics.Settings.CrowdLevel;
        propValues.Set(CheerUniform, new Vector2(crowd < 2 ? Cheer : 0, 0));
        var count = Sort(view, Farthest);
        var last = view.IsMirror ? Place.Surface.Cutout : Place.Surface.Water;
        for (var surface = Place.Surface.Trim; surface <= last; surface++)
            for (var i = 0; i < count && IsShown(surface, view); i++)
            {
                var distance = distances[i];
                if (view.IsMirror && distance > (surface == Place.Surface.Cutout ? mirroredPeople : mirrorRange)
                    || surface is Place.Surface.Cutout or Place.Surface.Signs && distance > FarthestSigns - 50 * crowd)
                    break;
                var cell = layout[order[i]];
                foreach (var part in cell.Cell.Parts)
                {
                    if (part.Surface != surface || surface >= Place.Surface.Road && !view.Sees(part.Mesh.Bounds.Transform(cell.World * drawnOut)))
                        continue;
                    var triangles = distance > FarRange || (view.IsMirror && !place!.IsRoom) ? part.Far
                        : distance > MidRange || view.IsMirror ? part.Mid : part.Mesh.TriangleCount;
                    Draw(renderer, cell, part, triangles);
                }
            }
    }

    static bool IsShown(Place.Surface surface, CameraView view) =>
        surface < Place.Surface.Road || (view.Mask & (surface == Place.Surface.Water ? Layers.WaterMask : Layers.GroundMask)) != 0;

    void Draw(IRenderer renderer, in Placed cell, Place.Part part, int triangles)
    {
        var material = MaterialOf(cell, part.Surface);
        var values = part.Surface switch
        {
            Place.Surface.Road => roadValues,
            Place.Surface.Ground => groundValues,
            Place.Surface.Water => waterValues,
            _ => propValues,
        };
        if (cell.IsMarker)
        {
            renderer.Draw(part.Mesh, triangles, material, Matrix4x4.CreateTranslation(cell.X, 0, -MarkerSide) * drawnOut, values);
            renderer.Draw(part.Mesh, triangles, material, Matrix4x4.CreateTranslation(cell.X, 0, MarkerSide) * drawnOut, values);
        }
        else
            renderer.Draw(part.Mesh, triangles, material,
                cell.Kind == "door" ? Matrix4x4.CreateTranslation(0, DoorLift, 0)
                : (part.Turning is { } turning ? turning.At(Platform.Clock.Time) * cell.World : cell.World) * drawnOut, values);
    }

    Material MaterialOf(in Placed cell, Place.Surface surface)
    {
        // Props look the same in all cells; ground has its own baked light in each.
        var key = surface < Place.Surface.Road ? ("", null!, surface) : (cell.Kind, cell.Cell, surface);
        if (!materials.TryGetValue(key, out var material))
            materials[key] = material = MakeMaterial(cell, surface);
        if (surface < Place.Surface.Road)
            return material;
        var isWet = surface == Place.Surface.Ground ? place!.IsGroundWet : place!.IsWet;
        var mirror = isWet ? Platform.Graphics.Reflections.Texture : null;
        material[3] = mirror;
        material.Shader = GroundShader(surface, mirror != null);
        return material;
    }

    static readonly Shader[] GroundShaders =
    [
        Shader.Named("ground", "ground", "ROAD"), Shader.Named("ground", "ground", "ROAD", "WET"),
        Shader.Named("ground", "ground"), Shader.Named("ground", "ground", "WET"),
        Shader.Named("ground", "ground", "WATER"), Shader.Named("ground", "ground", "WATER", "WET"),
    ];

    static Shader GroundShader(Place.Surface surface, bool isWet) =>
        GroundShaders[(surface - Place.Surface.Road) * 2 + (isWet ? 1 : 0)];

    Material MakeMaterial(in Placed cell, Place.Surface surface)
    {
        var from = place!;
        switch (surface)
        {
            case Place.Surface.Trim:
                return new(Shader.Named("prop", "prop")) { Main = from.TextureOf("trim") };
            case Place.Surface.Signs:
                return new(Shader.Named("prop", "prop")) { Main = from.TextureOf("signs") };
            case Place.Surface.Cutout:
                return new(Shader.Named("prop", "cutout")) { Main = from.TextureOf("cutout"), IsTwoSided = true };
        }
        var owner = cell.Cell;
        var name = from.Cells.First(entry => entry.Value == owner).Key;
        return new(GroundShader(surface, false))
        {
            [0] = from.TextureOf(surface switch
            {
                Place.Surface.Road => from.Detail!,
                Place.Surface.Ground => from.Ground!,
                _ => "slabs",
            }),
            [1] = surface == Place.Surface.Road ? from.TextureOf(from.IsRoom ? from.Road! : $"{from.Road}_{cell.Kind}") : null,
            [2] = from.TextureOf(from.LightMapOf(name)),
        };
    }

    void DrawCards(IRenderer renderer, CameraView view, Material material, Func<Place.Cell, Mesh?> choose, float range)
    {
        // Farthest first: smoke hides what lies behind it.
        for (var i = Sort(view, range) - 1; i >= 0; i--)
        {
            var cell = layout[order[i]];
            if (!cell.IsMarker && choose(cell.Cell) is { } mesh)
                renderer.Draw(mesh, mesh.TriangleCount, material, cell.World * drawnOut);
        }
    }

    /// <summary>Sends everything to the graphics card, a little in each frame, so that the first picture does not stutter.</summary>
    public async Task Prepare(IProgress<float>? progress = null, CancellationToken token = default)
    {
        if (place == null || !Platform.Graphics.Renderer.Draws)
            return;
        const double budget = 0.03;
        var renderer = Platform.Graphics.Renderer;
        var work = new List<Action>();
        foreach (var texture in place.Textures)
            work.Add(() => renderer.Prepare(texture));
        foreach (var cell in place.Cells.Values)
            foreach (var part in cell.Parts)
                work.Add(() => renderer.Prepare(part.Mesh));
        var watch = System.Diagnostics.Stopwatch.StartNew();
        for (var i = 0; i < work.Count; i++)
        {
            work[i]();
            if (watch.Elapsed.TotalSeconds < budget)
                continue;
            progress?.Report((float)i / work.Count);
            renderer.Finish();
            await Platform.Loop.NextFrame(token: token);
            watch.Restart();
        }
        renderer.Finish();
        // The decoded pictures are on the graphics card now; their memory goes back while the loading screen still stands.
        SceneGraphics.GiveMemoryBack();
        progress?.Report(1);
    }
}
