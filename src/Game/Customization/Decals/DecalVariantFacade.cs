namespace Drayline.Customization;

/// <summary>A decal of the catalogue.</summary>
/// <param name="index">Its place in the category, from 0.</param>
public sealed class DecalVariantFacade(CarDecalsDataFacade editor, string categoryId, string decalTextureId, int index)
{
    public string CategoryId => categoryId;
    public string DecalTextureId => decalTextureId;
    public int Index => index;

    public DecalTextureInfo DecalTextureInfo { get; } = editor.FindTextureInfo(decalTextureId) ?? default;

    /// <summary>The selected layer is saved with it.</summary>
    public Observable<bool> IsSelected => editor.SelectedLayerCartOrRealDecalTextureId.Select(id => id == decalTextureId);
}
