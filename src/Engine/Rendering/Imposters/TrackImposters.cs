using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Landmarks, gates and the finish as flat pictures, for the window's camera: one atlas, one draw call, and at most one tile drawn
/// anew in a frame. Tiles hold the light without fog, so they do not age with the distance. A thing is handed over to its meshes
/// before a pixel of its tile would cover more than one of the window.
/// </summary>
sealed class TrackImposters : IDisposable
{
    const int AtlasResolution = 1024, TileResolution = 256;

    // A race looks backwards most of the time, where everything moves away; only a tile that has become much too fine is redrawn.
    const float DistancePercent = 0.5f, ErrorAngle = 1.2f;

    static readonly Uniform Light = Uniform.Named("tileLight", 1);

    sealed record Entry(Scenery.Placed Cell, List<Place.Part> Parts, ImposterRenderer Imposter, Rect Tile)
    {
        /// <summary>Stands for the meshes in this picture.</summary>
        public bool IsShown;
    }

    readonly AtlasHandler atlas = new(AtlasResolution, TileResolution);
    readonly List<Entry> entries = [];
    readonly Entry?[] byCell;
    readonly Mesh quads;
    readonly Material shown, copy = Material.ForScreen("resolve");
    readonly Material[] surfaces;
    RenderTexture? scratch;
    int nextToDraw, forView;

    public TrackImposters(Place place, IReadOnlyList<Scenery.Placed> layout)
    {
        byCell = new Entry?[layout.Count];
        foreach (var (index, cell) in layout.Index().OrderBy(static entry => entry.Item.X))
        {
            var parts = cell.Cell.Parts.FindAll(part => Holds(cell, part.Surface));
            if (parts.Count == 0 || atlas.IsFull)
                continue;
            var bounds = parts.Select(static part => part.Mesh.Bounds).Aggregate(static (a, b) => a.Union(b)).Transform(cell.World);
            var imposter = new ImposterRenderer(bounds) { DistancePercent = DistancePercent, ErrorAngle = ErrorAngle };
            entries.Add(byCell[index] = new(cell, parts, imposter, atlas.GetPixelRectAtPlace(atlas.UsePlace())));
        }
        quads = CardMeshes.Cards(entries.Count, isDynamic: true);
        shown = new(Shader.Named("imposter", "imposter")) { Main = atlas.RenderTexture, Blending = Blending.Alpha, IsTwoSided = true };
        Platform.Graphics.WarmUp(shown);
        copy.Shader = Shader.Named("quad", "resolve");
        surfaces =
        [
            new(Shader.Named("tile", "tile")) { Main = place.TextureOf("trim") },
            new(Shader.Named("tile", "tile")) { Main = place.TextureOf("signs") },
            new(Shader.Named("tile", "tile", "CUTOUT")) { Main = place.TextureOf("cutout"), IsTwoSided = true },
        ];
    }

    /// <summary>The trees and people of the finish stand so wide that they would leave the arch only a few pixels.</summary>
    static bool Holds(in Scenery.Placed cell, Place.Surface surface) => cell.Kind == "finish" ? surface < Place.Surface.Cutout
        : surface < Place.Surface.Road
            && (cell.Kind.StartsWith("mark", StringComparison.Ordinal) || cell.Kind.StartsWith("prop_gate", StringComparison.Ordinal));

    /// <summary>Null for what has no imposter; else whether that stands for it in this picture.</summary>
    public bool? Replaces(int cell, Place.Surface surface, CameraView view) =>
        view.Number == forView && byCell[cell] is { } entry && Holds(entry.Cell, surface) ? entry.IsShown : null;

    /// <summary>Chooses between pictures and meshes, and draws the tile whose turn it is.</summary>
    /// <param name="drawnOut">Stretches the scenery around the eye. That keeps the direction of everything, and so the tiles true.</param>
    public void Update(IRenderer renderer, CameraView view, in Matrix4x4 drawnOut)
    {
        forView = view.Number;
        for (var i = 0; i < entries.Count; i++)
        {
            var entry = entries[(nextToDraw + i) % entries.Count];
            var imposter = entry.Imposter;
            if (entry.Cell.DistanceFrom(view.Eye) * drawnOut.M11 <= Scenery.FarRange || !imposter.NeedsUpdate(view.Eye)
                || imposter.IsActive && !view.Sees(imposter.Bounds.Transform(drawnOut)) || !imposter.Aim(view.Eye))
                continue;
            DrawTile(renderer, entry, view.Lighting);
            nextToDraw += i + 1;
            break;
        }
        var tilesAMetre = view.Projection.M22 * view.Size.Y / 2 / TileResolution;
        foreach (var entry in entries)
        {
            var sharpFrom = Math.Clamp(entry.Imposter.QuadSize * tilesAMetre, Scenery.FarRange, Scenery.Farthest);
            entry.IsShown = entry.Imposter.IsActive && entry.Cell.DistanceFrom(view.Eye) * drawnOut.M11 >= sharpFrom;
        }
    }

    void DrawTile(IRenderer renderer, Entry entry, Lighting lighting)
    {
        // A picture of its own has the depth that the atlas can then do without; at twice the size it smooths the edges.
        RenderTexture.Fit(ref scratch, new(renderer.IsFast ? TileResolution : 2 * TileResolution), hasDepth: true);
        renderer.SetTarget(scratch);
        renderer.Clear(Colour.Clear);
        renderer.SetView(entry.Imposter.View, entry.Imposter.Projection);
        foreach (var part in entry.Parts)
        {
            var material = surfaces[(int)part.Surface];
            material.Set(Light, lighting.Exposure * lighting.BakedRange);
            renderer.Draw(part.Mesh, part.Far > 0 ? part.Far : part.Mid, material, entry.Cell.World);
        }
        copy.Main = scratch;
        renderer.SetTarget(atlas.RenderTexture);
        renderer.SetView(Matrix4x4.Identity, Matrix4x4.Identity);
        var (size, middle) = (2f * TileResolution / AtlasResolution, entry.Tile.Centre * 2 / AtlasResolution - Vector2.One);
        renderer.Draw(RenderingUtils.GetEnginePrimitiveMesh(PrimitiveType.Quad), 2, copy,
            Matrix4x4.CreateScale(size, -size, 1) * Matrix4x4.CreateTranslation(middle.X, middle.Y, 0));
    }

    public void Draw(IRenderer renderer, CameraView view, in Matrix4x4 drawnOut)
    {
        if (view.Number != forView)
            return;
        var count = 0;
        for (var i = 0; i < entries.Count; i++)
        {
            // Farthest first.
            var entry = entries[view.Forward.X > 0 ? entries.Count - 1 - i : i];
            if (!entry.IsShown || !view.Sees(entry.Imposter.Bounds.Transform(drawnOut)))
                continue;
            var (middle, right, up) = entry.Imposter.Quad;
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = CardMeshes.Corner(corner);
                quads.Positions[count * 4 + corner] = middle + right * x + up * y;
                quads.Normals![count * 4 + corner] = new(0, 0, entry.Imposter.FarEnd);
                quads.TexCoords![count * 4 + corner] = (entry.Tile.Centre + new Vector2(x, y) * (TileResolution - 1) / 2) / AtlasResolution;
            }
            count++;
        }
        if (count == 0)
            return;
        quads.Update(count * 4);
        renderer.Draw(quads, count * 2, shown, drawnOut);
    }

    public void Dispose()
    {
        atlas.Dispose();
        quads.Dispose();
        scratch?.Dispose();
    }
}
