using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Draws a baked place. A track is laid out of cells of 100 m for a race distance; what lies far away is drawn with its largest
/// triangles only. People hop, mist drifts, lamps glow and fireworks fly without any work for the processor's loop.
/// </summary>
public sealed class Scenery : Renderable
{
    internal const float FarRange = 160, Farthest = 520;
    const float MidRange = 46, FarthestSigns = 340, FarthestStreaks = 150, CellBack = 40, CellFront = 60, MarkerSide = 8.6f;

    // At the highest speed the scenery is drawn out along the road by so much more, and the look of its surfaces goes by so many sizes.
    const float LongestStretch = 1.8f, Smear = 3;

    static readonly Uniform RoadArea = Uniform.Named("roadArea"), LightArea = Uniform.Named("lightArea"), Tile = Uniform.Named("tile"),
        LightRange = Uniform.Named("lightRange", 2), Gloss = Uniform.Named("gloss"), CheerUniform = Uniform.Named("cheer", 2),
        SmearUniform = Uniform.Named("smear", 1);

    /// <summary>A cell at its place along the road; markers stand on both sides and are not stretched.</summary>
    internal readonly record struct Placed(Place.Cell Cell, string Kind, float X, float Stretch, bool IsMarker)
    {
        public Matrix4x4 World { get; } = Matrix4x4.CreateScale(Stretch, 1, 1) * Matrix4x4.CreateTranslation(X, 0, 0);
        public Box Bounds { get; } = Cell.Bounds.Grow(IsMarker ? new(0, 0, MarkerSide) : default)
            .Transform(Matrix4x4.CreateScale(Stretch, 1, 1) * Matrix4x4.CreateTranslation(X, 0, 0));

        /// <summary>Metres along the road to its nearer end.</summary>
        public float DistanceFrom(Vector3 eye) => IsMarker ? MathF.Abs(X - eye.X)
            : MathF.Max(0, MathF.Abs(X + (CellFront - CellBack) / 2 - eye.X) - (CellBack + CellFront) / 2);
    }

    readonly List<Placed> layout = [];
    readonly Dictionary<(string Kind, Place.Cell Cell, Place.Surface Surface), Material> materials = [];
    readonly PropertyBlock propValues = new(), roadValues = new(), groundValues = new(), waterValues = new();
    readonly float[] distances = new float[64];
    readonly int[] order = new int[64];
    Material? sky, glows, streaks, puffs;
    readonly SpeedStreaks speedStreaks = new();
    CombinedCards? glowCards, puffsAhead, puffsBehind;
    TrackImposters? imposters;
    Place? place;

    // Around the eye, so that what is beside the trucks stays there. Things fly by faster, look smeared, and fewer are in sight.
    Matrix4x4 drawnOut = Matrix4x4.Identity;

    /// <summary>The place that is shown now; of several the one that was switched on last.</summary>
    public static Scenery? Current { get; private set; }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Current = this;
        Platform.Graphics.BeforeScene += UpdateImposters;
        if (place != null)
            Platform.Graphics.Lighting = place.Lighting;
    }

    protected internal override void OnDisable()
    {
        if (Current == this)
            Current = null;
        Platform.Graphics.BeforeScene -= UpdateImposters;
        base.OnDisable();
    }

    protected internal override void OnDestroy()
    {
        speedStreaks.Dispose();
        ForgetLayout();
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
            ForgetLayout();
            if (value == null)
                return;
            TakeValues(value);
            if (Current == this)
                Platform.Graphics.Lighting = value.Lighting;
            if (value.IsRoom)
            {
                foreach (var (name, cell) in value.Cells)
                    layout.Add(new(cell, name, 0, 1, false));
                CombineCards();
            }
            else
                LayOut(402);
        }
    }

    /// <summary>How lively the crowd is, 0 to 1.</summary>
    public float Cheer { get; set; } = 1;

    /// <summary>The lights between the lanes, which would stand before the opponent once a camera has passed them.</summary>
    public bool ShowsStartLights { get; set; } = true;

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
        ForgetLayout();
        var run = place.RunCells;
        var between = (int)((distance - 100) / 100);
        var stretch = (distance - 100) / (between * 100);
        string Run(int i) => run[(i % run.Length * (1 + i / run.Length % (run.Length - 1)) + i / run.Length) % run.Length];

        Put(run[1], -200, "run");
        Put(run[0], -100, "run");
        Put("start", 0);
        Put(Place.StartLights, 0);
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

        CombineCards();
        imposters = new(place, layout);
        TakeRoadLight(place.Lighting);

        // Lamps light the trucks that drive below them.
        place.Lighting.Lamps.Clear();
        if (place.Lighting.IsNight)
            foreach (var cell in layout)
                foreach (var (position, colour) in cell.Cell.Lamps)
                    place.Lighting.Lamps.Add((Vector3.Transform(position, cell.World), colour));
    }

    void ForgetLayout()
    {
        layout.Clear();
        foreach (var made in (ReadOnlySpan<IDisposable?>)[glowCards, puffsAhead, puffsBehind, imposters])
            made?.Dispose();
        (glowCards, puffsAhead, puffsBehind, imposters) = (null, null, null, null);
    }

    void CombineCards() => (glowCards, puffsAhead, puffsBehind) =
        (new(layout, static cell => cell.Glows), new(layout, static cell => cell.Puffs, direction: -1), new(layout, static cell => cell.Puffs));

    /// <summary>Makes the light of the vehicles follow the baked light of the road.</summary>
    void TakeRoadLight(Lighting lighting)
    {
        // Shares of the light where nothing shades the road: the sky alone gives the first, and from the second on it counts as sunny.
        const float shade = 0.25f, sun = 0.8f;
        var road = layout.FindAll(static cell => cell.Cell.LaneLight != null);
        if (road.Count == 0)
            return;
        lighting.Probes = new(LightProbe.Of(lighting.Reflections?.Cubemap), road[0].X - CellBack, road[^1].X + CellFront, LightAt, lighting.IsNight);
        var open = road.Max(static cell => cell.Cell.LaneLight!.Brightest);
        if (!lighting.IsNight)
            lighting.SunAt = point => Math.Clamp((LightAt(point.X, point.Z).X / open - shade) / (sun - shade), 0, 1);

        Vector3 LightAt(float x, float z)
        {
            var at = 0;
            while (at < road.Count - 1 && x > road[at].X + CellFront * road[at].Stretch)
                at++;
            return road[at].Cell.LaneLight!.At((x - road[at].X) / road[at].Stretch, z);
        }
    }

    /// <summary>What speed does to the scenery, and must do to all that stands in it.</summary>
    internal Matrix4x4 DrawnOut(CameraView view) =>
        Matrix4x4.CreateScale(place is { IsRoom: false } ? 1 + Platform.Graphics.MotionBlur.Rush * LongestStretch : 1, 1, 1, view.Eye);

    void UpdateImposters(IRenderer renderer, CameraView view)
    {
        if (view.Sees(Object.Layer))
            imposters?.Update(renderer, view, DrawnOut(view));
    }

    void Put(string name, float x, string? kind = null, float stretch = 1, bool isMarker = false)
    {
        if (place!.Cells.TryGetValue(name, out var cell))
            layout.Add(new(cell, kind ?? name, x, stretch, isMarker));
    }

    /// <summary>Whether walls, roofs or signs stand in a direction from the eye. It asks thousands of triangles: not for every frame.</summary>
    public bool Hides(CameraView view, Vector3 direction)
    {
        foreach (var cell in layout)
        {
            Matrix4x4.Invert(cell.World * DrawnOut(view), out var toCell);
            var ray = new Maths.Ray(Vector3.Transform(view.Eye, toCell), Vector3.Normalize(Vector3.TransformNormal(direction, toCell)));
            foreach (var part in cell.Cell.Parts)
                if (!cell.IsMarker && part.Walls?.Meet(ray) == true)
                    return true;
        }
        return false;
    }

    /// <summary>A named point of the cell at the start line, such as a bulb of the light tree.</summary>
    public Vector3? PointAtStart(string name) =>
        place?.Cells.GetValueOrDefault("start")?.Points.TryGetValue(name, out var point) == true ? point : null;

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        // In metres; from below it the ground reaches up to the horizon.
        const float highEye = 6;
        if (place == null)
            return;
        var rush = place.IsRoom ? 0 : Platform.Graphics.MotionBlur.Rush;
        drawnOut = DrawnOut(view);
        propValues.Set(SmearUniform, rush * Smear);
        switch (pass)
        {
            case RenderPass.Scenery:
                DrawSurfaces(renderer, view);
                break;
            case RenderPass.Sky when sky != null:
                var hidden = view.Eye.Y < highEye ? CardMeshes.DeepSky : 0;
                renderer.Draw(place.Dome!, place.Dome!.TriangleCount - hidden, sky, Matrix4x4.Identity, skipped: hidden);
                imposters?.Draw(renderer, view, drawnOut);
                break;
            case RenderPass.Smoke when !view.IsMirror:
                // Farthest first: smoke hides what lies behind it.
                DrawCards(renderer, view, puffs!, view.Forward.X > 0 ? puffsAhead : puffsBehind, 420);
                if (!place.IsRoom)
                    speedStreaks.Draw(renderer, view, rush);
                break;
            case RenderPass.Light:
                DrawCards(renderer, view, glows!, glowCards, view.IsMirror ? 110 : Farthest);
                if (Platform.Graphics.Reflections.IsMissing)
                    DrawCards(renderer, view, streaks!, glowCards, FarthestStreaks);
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
            var distance = place!.IsRoom ? 0 : cell.DistanceFrom(view.Eye) * drawnOut.M11;
            if (distance >= (cell.IsMarker ? FarRange : farthest) || !view.Sees(cell.Bounds.Transform(drawnOut)) || cell.IsMarker && view.IsMirror
                || !ShowsStartLights && cell.Kind == Place.StartLights)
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
                if (view.IsMirror && distance > (surface == Place.Surface.Cutout ? mirroredPeople : mirrorRange))
                    break;
                // What an imposter shows must not go missing at the hand-over.
                if (imposters?.Replaces(order[i], surface, view)
                    ?? surface is Place.Surface.Cutout or Place.Surface.Signs && distance > FarthestSigns - 50 * crowd)
                    continue;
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

    void DrawCards(IRenderer renderer, CameraView view, Material material, CombinedCards? cards, float range) =>
        cards?.Draw(renderer, material, order.AsSpan(0, Sort(view, range)), drawnOut);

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
        foreach (var cell in layout)
            foreach (var part in cell.Cell.Parts)
                MaterialOf(cell, part.Surface);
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
        progress?.Report(1);
    }
}
