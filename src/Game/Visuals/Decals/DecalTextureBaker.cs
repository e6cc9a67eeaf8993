using Drayline.Customization;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// Draws a truck's livery and then its decals into one picture in the paint layout. Between two bakes it keeps what it has worked
/// out, so that only the layer that changed is projected again.
/// </summary>
public sealed class DecalTextureBaker(PaintLayout layout) : IDisposable
{
    /// <summary>More decals are not drawn; a mirrored one counts twice.</summary>
    public const int MAX_TEXTURE_LENGTH = 200;

    const int DraftSize = 1024;

    readonly DecalProjector _projector = new(layout);
    readonly DecalBrush _brush = new();
    readonly List<DecalVertex> _allFaces = Outline(layout);
    readonly List<DecalData> _decals = [];
    readonly List<DecalFootprint> _footprints = [];
    readonly Dictionary<string, Texture?> _textures = [];
    Texture _livery = TruckModel.NoLivery;

    // While one layer is being moved: all that lies below it, all that lies above, and where it was drawn last.
    RenderTexture? _below, _above, _draft;
    DecalFootprint _lastDrafted = new();
    int _draftedLayer = -1;

    public PaintLayout Layout => layout;

    /// <summary>Takes the decals that the next picture shall show.</summary>
    /// <returns>The place of the layer that changed, when it is all that did.</returns>
    public int? SetDecals(IReadOnlyList<DecalData> decals, Texture livery)
    {
        var count = CountDrawn(decals);
        var changes = count == _decals.Count && livery == _livery ? 0 : 2;
        var (changed, hasOtherTextures) = (-1, count != _decals.Count);
        _livery = livery;
        if (count < _decals.Count)
            _decals.RemoveRange(count, _decals.Count - count);
        for (var i = 0; i < count; i++)
        {
            var decal = decals[i];
            if (i == _decals.Count)
                _decals.Add(default);
            else if (_decals[i] == decal)
                continue;
            if (i == _footprints.Count)
                _footprints.Add(new());
            hasOtherTextures |= _decals[i].DecalTextureId != decal.DecalTextureId;
            _decals[i] = decal;
            _projector.Project(decal, _footprints[i]);
            (changed, changes) = (i, changes + 1);
        }
        if (hasOtherTextures)
            LoadTextures();
        if (changes > 1 || changes == 1 && changed != _draftedLayer)
            _draftedLayer = -1;
        return changes == 1 ? changed : null;
    }

    /// <summary>The whole picture, with its smaller copies.</summary>
    public void Render(IRenderer renderer, RenderTexture target)
    {
        Compose(renderer, target, _livery, 0, _decals.Count);
        renderer.UpdateMipmaps(target);
    }

    /// <summary>
    /// A coarser picture that costs only the area of the one layer that moves, however many others there are. It is the baker's own.
    /// </summary>
    public Texture RenderDraft(IRenderer renderer, int layer)
    {
        static RenderTexture Make() => new(DraftSize, DraftSize, hasDepth: false) { Wrap = TextureWrap.Clamp };
        var (below, above, draft) = (_below ??= Make(), _above ??= Make(), _draft ??= Make());
        var hasAbove = layer < _decals.Count - 1;
        var isFirst = layer != _draftedLayer;
        if (isFirst)
        {
            _draftedLayer = layer;
            Compose(renderer, below, _livery, 0, layer);
            if (hasAbove)
                Compose(renderer, above, TruckModel.NoLivery, layer + 1, _decals.Count);
        }

        renderer.SetTarget(draft);
        var footprint = _footprints[layer];
        Wipe(isFirst ? DecalBrush.Everywhere : _lastDrafted.Faces);
        _brush.Stamp(renderer, footprint.Faces, TextureOf(layer));
        _brush.Stamp(renderer, footprint.Rims, TextureOf(layer));
        _lastDrafted.Clear();
        _lastDrafted.Faces.AddRange(footprint.Faces);
        _lastDrafted.Faces.AddRange(footprint.Rims);
        if (hasAbove)
            _brush.Copy(renderer, _lastDrafted.Faces, above, Blending.Premultiplied);
        return draft;

        void Wipe(List<DecalVertex> triangles)
        {
            _brush.Copy(renderer, triangles, below);
            if (hasAbove)
                _brush.Copy(renderer, triangles, above, Blending.Premultiplied);
        }
    }

    public void Dispose()
    {
        foreach (var texture in _textures.Values)
            texture?.Dispose();
        _textures.Clear();
        _brush.Dispose();
        _below?.Dispose();
        _above?.Dispose();
        _draft?.Dispose();
    }

    void Compose(IRenderer renderer, RenderTexture target, Texture ground, int first, int end)
    {
        renderer.SetTarget(target);
        if (ground == TruckModel.NoLivery)
            renderer.Clear(Colour.Clear);
        else
            _brush.Copy(renderer, DecalBrush.Everywhere, ground);
        for (var i = first; i < end; i++)
            _brush.Stamp(renderer, _footprints[i].Rims, TextureOf(i));
        // A rim belongs into the gaps alone: where it fell on another piece of the layout, that is wiped clean.
        _brush.Copy(renderer, _allFaces, ground);
        for (var i = first; i < end; i++)
            _brush.Stamp(renderer, _footprints[i].Faces, TextureOf(i));
    }

    Texture? TextureOf(int layer) => _textures[_decals[layer].DecalTextureId ?? ""];

    void LoadTextures()
    {
        var used = _decals.Select(static decal => decal.DecalTextureId ?? "").ToHashSet();
        foreach (var (id, texture) in _textures.Where(known => !used.Contains(known.Key)).ToArray())
        {
            texture?.Dispose();
            _textures.Remove(id);
        }
        string[] missing = [.. used.Where(id => !_textures.ContainsKey(id))];
        var loaded = new Texture?[missing.Length];
        if (Platform.Graphics.Renderer.Draws)
            Parallel.For(0, missing.Length, i => loaded[i] = ResourceManager.LoadDecalTexture2D(missing[i]));
        for (var i = 0; i < missing.Length; i++)
            _textures[missing[i]] = loaded[i];
    }

    static int CountDrawn(IReadOnlyList<DecalData> decals)
    {
        var count = 0;
        for (var room = MAX_TEXTURE_LENGTH; count < decals.Count && (room -= decals[count].Mirrored ? 2 : 1) >= 0;)
            count++;
        return count;
    }

    static List<DecalVertex> Outline(PaintLayout layout)
    {
        var corners = new List<DecalVertex>(layout.Faces.Length * 3);
        foreach (ref readonly var face in layout.Faces)
            corners.AddRange(new DecalVertex(face.A.Place), new DecalVertex(face.B.Place), new DecalVertex(face.C.Place));
        return corners;
    }
}
