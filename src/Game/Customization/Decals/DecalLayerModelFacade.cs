namespace Drayline.Customization;

/// <summary>One layer, as the column of layers shows it.</summary>
public sealed class DecalLayerModelFacade : IDisposable
{
    readonly CompositeDisposable _bindings = [];

    public DecalLayerModelFacade(CarDecalsDataFacade editor, int index, DecalData decalData)
    {
        Index = new(index);
        DecalData = new(decalData);
        DecalTextureInfo = DecalData.Select(layer => editor.FindTextureInfo(layer.DecalTextureId) ?? default).ToReadOnlyReactiveProperty().AddTo(_bindings);
        var versions = editor.VersionsChanged.Select(_ => editor.VersionsOf(decalData.Id)).ToReadOnlyReactiveProperty().AddTo(_bindings);
        IsSelected = editor.SelectedDecalLayerIndex.CombineLatest(Index, static (selected, own) => selected == own).ToReadOnlyReactiveProperty().AddTo(_bindings);
        IsChanged = versions.Select(static layer => layer.IsChanged).ToReadOnlyReactiveProperty().AddTo(_bindings);
        CanBeReverted = versions.Select(static layer => layer.CanBeReverted).ToReadOnlyReactiveProperty().AddTo(_bindings);
        IsActive = versions.Select(static layer => layer.Saved is not null).ToReadOnlyReactiveProperty().AddTo(_bindings);
    }

    /// <summary>Its place among the layers; the column keeps it right.</summary>
    public Value<int> Index { get; }

    public DecalDataReactiveProperty DecalData { get; }

    /// <summary>Empty for a picture that the catalogue no longer has.</summary>
    public ReadOnlyReactiveProperty<DecalTextureInfo> DecalTextureInfo { get; }

    public ReadOnlyReactiveProperty<bool> IsSelected { get; }
    public ReadOnlyReactiveProperty<bool> IsChanged { get; }
    public ReadOnlyReactiveProperty<bool> CanBeReverted { get; }

    /// <summary>It is in the cart or paid for.</summary>
    public ReadOnlyReactiveProperty<bool> IsActive { get; }

    public void Dispose() => _bindings.Dispose();
}
