namespace Drayline.Customization;

/// <summary>A category of the decal catalogue.</summary>
public sealed class DecalTypeFacade(CarDecalsDataFacade editor, string categoryId)
{
    public string CategoryId => categoryId;

    public IReadOnlyList<string> DecalTextureIds => editor.CarDecalCategoriesModel.CarDecalCategoryModelDictionary[categoryId].CarDecalModelIds;

    /// <summary>The selected layer is saved with one of its decals.</summary>
    public Observable<bool> IsSelected => editor.SelectedLayerCartOrRealDecalTextureId.Select(id => DecalTextureIds.Contains(id));
}
