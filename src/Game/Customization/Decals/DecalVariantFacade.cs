namespace Drayline.Customization;

/// <summary>A decal of the catalogue.</summary>
public sealed class DecalVariantFacade(CarDecalsDataFacade editor, string decalTextureId)
{
    public string DecalTextureId => decalTextureId;

    public DecalTextureInfo DecalTextureInfo { get; } = editor.FindTextureInfo(decalTextureId) ?? default;

    /// <summary>The selected layer is saved with it.</summary>
    public Observable<bool> IsSelected => editor.SelectedLayerCartOrRealDecalTextureId.Select(id => id == decalTextureId);
}
