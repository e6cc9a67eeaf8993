using System.Numerics;
using Drayline.Customization;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Decals are baked into one picture, which the paint reads in the place of the livery.</summary>
partial class CarVisuals
{
    const int DecalPictureSize = 1024, EditedDecalPictureSize = 2048;

    /// <summary>Seconds that a moved layer rests before its draft gives way to the full picture.</summary>
    const float DraftTime = 0.35f;

    IReadOnlyList<DecalData> _decals = [];
    Texture? _decalPicture;

    /// <summary>What another thread paints; whoever cannot wait for that does it at once.</summary>
    Lazy<Pixels>? _painting;

    /// <summary>While the decals are edited: draws them anew in each frame, if need be, though coarsely.</summary>
    Lazy<DecalTextureBaker>? _decalBaker;
    bool _wearsLivery = true, _decalsChanged, _awaitsCamera;
    float? _draftEnd;

    /// <summary>While it is on, the picture is finer, and all that makes the next one quick is kept.</summary>
    public bool IsEditingDecals
    {
        get;
        set
        {
            if (field == value || _model is not { } files)
                return;
            field = value;
            (_decalBaker, _painting) = (value ? MakeEditor(files) : null, null);
            AwaitCamera(_decals.Count > 0);
        }
    }

    /// <summary>Where decals can lie. Working it out takes milliseconds, and it is kept only while they are edited.</summary>
    public PaintLayout PaintLayout => _decalBaker?.Value.Layout ?? PaintLayout.Of(_model!);

    /// <summary>The middle of the doors' paint, on the truck's centre plane.</summary>
    public Vector3 DoorCentre => _model!.DoorCentre;

    /// <summary>What lies over the paint now: nothing, the livery, or the baked picture.</summary>
    public Texture? PaintOverlay => _solid?.Main == TruckModel.NoLivery ? null : _solid?.Main;

    int DecalPictureWidth => IsEditingDecals ? EditedDecalPictureSize : DecalPictureSize;

    Texture Livery => (_wearsLivery ? _model?.Livery : null) ?? TruckModel.NoLivery;

    public Task DecalsArePainted() =>
        _painting is { IsValueCreated: false } painting ? Platform.Loop.Beside(() => painting.Value) : Task.CompletedTask;

    void FollowDecals(IReadOnlyReactiveList<DecalData> decals)
    {
        _decals = decals;
        _setVisualsDisposable.Add(Observable
            .Merge(decals.ObserveCount.AsUnitObservable(), decals.ObserveReplace.AsUnitObservable(), decals.ObserveMove.AsUnitObservable())
            .Subscribe(_ => OnDecalLayerModelsChanged()));
        if (_decalsChanged && !IsEditingDecals)
            StartPainting();
    }

    void WearLivery(bool wears)
    {
        if (_wearsLivery == wears)
            return;
        _wearsLivery = wears;
        OnDecalLayerModelsChanged();
    }

    /// <summary>However much changes in a frame, it is baked once, when a camera is about to draw.</summary>
    void OnDecalLayerModelsChanged()
    {
        if (_solid == null || Object.IsDestroyed)
            return;
        _decalsChanged = _decals.Count > 0;
        AwaitCamera(_decalsChanged);
        if (_decalsChanged)
            return;
        _solid.Main = Livery;
        ReleaseDecals();
    }

    void AwaitCamera(bool awaits)
    {
        if (_awaitsCamera == awaits)
            return;
        _awaitsCamera = awaits;
        if (awaits)
            Camera.BeginsRendering += BakeDecals;
        else
            Camera.BeginsRendering -= BakeDecals;
    }

    void BakeDecals(Camera _)
    {
        var now = Platform.Clock.UnscaledTime;
        if (!Platform.Graphics.Renderer.Draws)
            FinishWith(new(new Pixels(DecalPictureWidth, DecalPictureWidth, 4, [])));
        else if (_decalsChanged && _decalBaker is { Value: var baker })
        {
            (_decalsChanged, _painting) = (false, null);
            Wear(baker.Draft(Platform.Graphics.Renderer, baker.SetDecals(_decals, _wearsLivery)));
            _draftEnd = now + DraftTime;
        }
        else if (!(now < _draftEnd))
        {
            if (_decalsChanged || _painting == null)
                StartPainting();
            // Only a truck that shows none of its decals yet cannot wait.
            if (_painting!.IsValueCreated || _decalPicture == null)
                FinishWith(new(_painting.Value) { Wrap = TextureWrap.Clamp });
        }
    }

    void Wear(Texture picture)
    {
        if (_decalPicture != picture)
            _decalPicture?.Dispose();
        _solid!.Main = _decalPicture = picture;
    }

    void FinishWith(Texture picture)
    {
        Wear(picture);
        (_painting, _draftEnd) = (null, null);
        AwaitCamera(false);
    }

    void StartPainting()
    {
        _decalsChanged = false;
        if (!Platform.Graphics.Renderer.Draws)
            return;
        var (files, decals, wearsLivery) = (_model!, _decals.ToArray(), _wearsLivery);
        var (size, editor) = (DecalPictureWidth, _decalBaker is { IsValueCreated: true } made ? made.Value.Share() : null);
        _painting = MakeBeside(() =>
        {
            var baker = editor ?? NewBaker(files, wearsLivery);
            baker.SetDecals(decals, wearsLivery);
            return baker.Bake(size);
        });
    }

    /// <summary>Ready for a new layer, as that is what a player does first.</summary>
    Lazy<DecalTextureBaker> MakeEditor(TruckModel files)
    {
        var (decals, wearsLivery) = (_decals.ToArray(), _wearsLivery);
        return MakeBeside(() =>
        {
            var baker = NewBaker(files, needsLivery: true);
            baker.SetDecals(decals, wearsLivery);
            baker.PrepareDraft(decals.Length);
            return baker;
        });
    }

    static DecalTextureBaker NewBaker(TruckModel files, bool needsLivery) =>
        new(PaintLayout.Of(files), needsLivery ? TruckModel.LoadLivery(Platform.Content, files.Name) : null);

    static Lazy<T> MakeBeside<T>(Func<T> make)
    {
        var made = new Lazy<T>(make);
        Platform.Loop.Beside(() => made.Value).RunLogged();
        return made;
    }

    void ReleaseDecals()
    {
        AwaitCamera(false);
        _decalPicture?.Dispose();
        (_decalPicture, _painting, _draftEnd) = (null, null, null);
    }
}
