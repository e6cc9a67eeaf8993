using Drayline.Customization;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// Draws a truck's livery and then its decals into one picture in the paint layout. Between two pictures it keeps what it has worked
/// out, so that only the layer that changed is projected again.
/// </summary>
/// <param name="livery">The maker's decoration, for trucks that wear it.</param>
public sealed class DecalTextureBaker(PaintLayout layout, Pixels? livery)
{
    /// <summary>More decals are not drawn; a mirrored one counts twice.</summary>
    public const int MAX_TEXTURE_LENGTH = 200;

    const int DraftSize = 1024;

    readonly DecalProjector _projector = new(layout);
    readonly List<DecalVertex> _allFaces = Outline(layout);
    readonly List<DecalData> _decals = [];
    readonly List<DecalFootprint> _footprints = [];
    readonly Dictionary<string, Pixels[]?> _pictures = [];
    bool _wearsLivery;

    // While one layer is being moved: all that lies below it, all that lies above, and where it was drawn last.
    DecalCanvas? _below, _above, _draft;
    Texture? _draftTexture;
    readonly List<DecalVertex> _lastDrafted = [];
    int _draftedLayer = -1;

    public PaintLayout Layout => layout;

    /// <summary>What the last draft shows.</summary>
    public Pixels? Drafted => _draft?.Picture;

    /// <summary>Another one for the same truck, for another thread. What both only read is there once.</summary>
    public DecalTextureBaker Share()
    {
        var other = new DecalTextureBaker(layout, livery);
        foreach (var (id, picture) in _pictures)
            other._pictures[id] = picture;
        return other;
    }

    /// <summary>Takes the decals that the next picture shall show.</summary>
    /// <returns>The place of the layer that changed or was added on top, when it is all that did.</returns>
    public int? SetDecals(IReadOnlyList<DecalData> decals, bool wearsLivery)
    {
        var count = CountDrawn(decals);
        var changes = wearsLivery == _wearsLivery && count - _decals.Count is 0 or 1 ? 0 : 2;
        var (changed, hasOtherPictures) = (-1, count != _decals.Count);
        _wearsLivery = wearsLivery;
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
            hasOtherPictures |= _decals[i].DecalTextureId != decal.DecalTextureId;
            _decals[i] = decal;
            _projector.Project(decal, _footprints[i]);
            (changed, changes) = (i, changes + 1);
        }
        if (hasOtherPictures)
            ReadPictures();
        if (changes > 1 || changes == 1 && changed != _draftedLayer)
            _draftedLayer = -1;
        return changes == 1 ? changed : null;
    }

    /// <summary>The whole picture.</summary>
    public Pixels Bake(int size)
    {
        var canvas = new DecalCanvas(size);
        Compose(canvas, _wearsLivery ? livery : null, 0, _decals.Count);
        return canvas.Picture;
    }

    /// <summary>
    /// A coarser picture that costs only the area of the one layer that moves, however many others there are. It is the last one again
    /// until that is disposed.
    /// </summary>
    /// <param name="moved">None when more than one layer has changed.</param>
    public Texture Draft(IRenderer renderer, int? moved)
    {
        var layer = moved ?? _decals.Count - 1;
        var isOther = layer != _draftedLayer;
        if (isOther)
            PrepareDraft(layer);
        var (below, above, draft) = (_below!, _above, _draft!);
        if (!isOther)
        {
            draft.Copy(_lastDrafted, below);
            if (above is not null)
                draft.Copy(_lastDrafted, above, replaces: false);
        }

        var (footprint, picture) = (_footprints[layer], PictureOf(layer));
        _lastDrafted.Clear();
        _lastDrafted.AddRange(footprint.Faces);
        _lastDrafted.AddRange(footprint.Rims);
        draft.Copy(_lastDrafted, below);
        draft.Stamp(footprint.Faces, picture);
        draft.Stamp(footprint.Rims, picture);
        if (above is not null)
            draft.Copy(_lastDrafted, above, replaces: false);
        var rows = draft.TakeTouchedRows();
        if (_draftTexture is { IsAlive: true })
            renderer.Update(_draftTexture, draft.Picture, rows);
        else
            _draftTexture = new(draft.Picture) { Wrap = TextureWrap.Clamp, HasMipmaps = false };
        return _draftTexture;
    }

    /// <summary>Puts together what lies below and above a layer. The next new one has the count of those that there are.</summary>
    public void PrepareDraft(int layer)
    {
        (_below, _draft) = (_below ?? new(DraftSize), _draft ?? new(DraftSize));
        _draftedLayer = layer;
        _lastDrafted.Clear();
        Compose(_below, _wearsLivery ? livery : null, 0, layer);
        _draft.Begin(_below.Picture);
        // It takes four megabytes, and mostly the uppermost layer moves.
        _above = layer < _decals.Count - 1 ? _above ?? new(DraftSize) : null;
        if (_above is null)
            return;
        Compose(_above, null, layer + 1, _decals.Count);
        _draft.Cover(_above);
    }

    void Compose(DecalCanvas canvas, Pixels? ground, int first, int end)
    {
        canvas.Begin(ground);
        if (first == end)
            return;
        for (var i = first; i < end; i++)
            canvas.Stamp(_footprints[i].Rims, PictureOf(i));
        // A rim belongs into the gaps alone: where it fell on another piece of the layout, that is wiped clean.
        canvas.Clear(_allFaces, ground);
        for (var i = first; i < end; i++)
            canvas.Stamp(_footprints[i].Faces, PictureOf(i));
    }

    Pixels[]? PictureOf(int layer) => _pictures[_decals[layer].DecalTextureId ?? ""];

    void ReadPictures()
    {
        var used = _decals.Select(static decal => decal.DecalTextureId ?? "").ToHashSet();
        foreach (var id in _pictures.Keys.Where(id => !used.Contains(id)).ToArray())
            _pictures.Remove(id);
        string[] missing = [.. used.Where(id => !_pictures.ContainsKey(id))];
        var read = new Pixels[]?[missing.Length];
        Parallel.For(0, missing.Length, i => read[i] = ResourceManager.LoadDecal(missing[i])?.WithSmallerCopies());
        for (var i = 0; i < missing.Length; i++)
            _pictures[missing[i]] = read[i];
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
            corners.AddRange(new DecalVertex(face.A.Place, face.A.Place), new(face.B.Place, face.B.Place), new(face.C.Place, face.C.Place));
        return corners;
    }
}
