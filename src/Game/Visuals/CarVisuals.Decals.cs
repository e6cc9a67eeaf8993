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
    DecalTextureBaker? _decalBaker;
    RenderTexture? _decalPicture;
    bool _wearsLivery = true, _decalsChanged, _awaitsCamera;
    float? _draftEnd;

    /// <summary>While it is on, the picture is finer, and all that makes the next bake quick is kept.</summary>
    public bool IsEditingDecals
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnDecalLayerModelsChanged();
        }
    }

    /// <summary>Where decals can lie. Working it out takes milliseconds, and it is kept only while they are edited.</summary>
    public PaintLayout PaintLayout => IsEditingDecals ? DecalBaker.Layout : PaintLayout.Of(model!);

    /// <summary>The middle of the doors' paint, on the truck's centre plane.</summary>
    public Vector3 DoorCentre => model!.DoorCentre;

    /// <summary>What lies over the paint now: nothing, the livery, or the baked picture.</summary>
    public Texture? PaintOverlay => solid?.Main == TruckModel.NoLivery ? null : solid?.Main;

    DecalTextureBaker DecalBaker => _decalBaker ??= new(PaintLayout.Of(model!));

    Texture Livery => (_wearsLivery ? model?.Livery : null) ?? TruckModel.NoLivery;

    void FollowDecals(IReadOnlyReactiveList<DecalData> decals)
    {
        _decals = decals;
        _setVisualsDisposable.Add(Observable
            .Merge(decals.ObserveCount.AsUnitObservable(), decals.ObserveReplace.AsUnitObservable(), decals.ObserveMove.AsUnitObservable())
            .Subscribe(_ => OnDecalLayerModelsChanged()));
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
        if (solid == null || Object.IsDestroyed)
            return;
        _decalsChanged = _decals.Count > 0;
        AwaitCamera(_decalsChanged);
        if (_decalsChanged)
            return;
        solid.Main = Livery;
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
        var (renderer, now) = (Platform.Graphics.Renderer, Platform.Clock.UnscaledTime);
        if (_decalsChanged)
        {
            _decalsChanged = false;
            // A graphics card makes the full picture in every frame; a processor does not.
            if (DecalBaker.SetDecals(_decals, Livery) is { } moved && IsEditingDecals && renderer.IsSoftware)
            {
                solid!.Main = DecalBaker.RenderDraft(renderer, moved);
                _draftEnd = now + DraftTime;
                return;
            }
        }
        else if (now < _draftEnd)
            return;

        var size = IsEditingDecals ? EditedDecalPictureSize : DecalPictureSize;
        if (_decalPicture?.Width != size)
        {
            _decalPicture?.Dispose();
            _decalPicture = new(size, size, hasDepth: false) { Wrap = TextureWrap.Clamp };
        }
        DecalBaker.Render(renderer, _decalPicture);
        solid!.Main = _decalPicture;
        _draftEnd = null;
        AwaitCamera(false);
        if (!IsEditingDecals)
            ReleaseBaker();
    }

    void ReleaseDecals()
    {
        AwaitCamera(false);
        ReleaseBaker();
        _decalPicture?.Dispose();
        (_decalPicture, _draftEnd) = (null, null);
    }

    void ReleaseBaker()
    {
        _decalBaker?.Dispose();
        _decalBaker = null;
    }
}
