/*
 * Builds the catalogue of decals that can be put on a truck from the pictures that
 * CarDecalsConfigContainer finds. ApplyConfig of CarDecalCategoriesModel groups the pictures by
 * folder and makes one category model for each folder and one decal model for each picture. A
 * decal has no price of its own but passes on that of its category, so the two maps belong
 * together and are rebuilt together. The configuration arguments have no influence on the result.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Customization;

/// <summary>A decal picture: the folder that holds it and its size in pixels.</summary>
public readonly record struct DecalTextureInfo(string CategoryId, Vector2 Size);

public interface ICarDecalModel : IModel
{
    string DecalTextureId { get; }

    DecalTextureInfo DecalTextureInfo { get; }

    /// <summary>That of its category.</summary>
    ReadOnlyReactiveProperty<int> SilverCost { get; }
    ReadOnlyReactiveProperty<int> GoldCost { get; }
}

public interface ICarDecalCategoryModel : IModel, IDisposable
{
    string CategoryId { get; }

    /// <summary>On top of the price of a layer, which goes by the truck's tier. All categories are free today.</summary>
    ReadOnlyReactiveProperty<int> SilverCost { get; }
    ReadOnlyReactiveProperty<int> GoldCost { get; }

    IReadOnlyReactiveList<string> CarDecalModelIds { get; }
}

/// <summary>The decals that can be chosen, in their categories.</summary>
public interface ICarDecalCategoriesModel : IModel
{
    IReadOnlyReactiveMap<string, ICarDecalCategoryModel> CarDecalCategoryModelDictionary { get; }

    IReadOnlyReactiveMap<string, ICarDecalModel> CarDecalModelDictionary { get; }
}

/// <summary>
/// Reads both prices through the category at each access, so they end when that category is
/// disposed.
/// </summary>
public sealed class CarDecalModel(string decalTextureId, ICarDecalCategoryModel category, DecalTextureInfo decalTextureInfo) : ICarDecalModel
{
    public string DecalTextureId { get; } = decalTextureId;

    public DecalTextureInfo DecalTextureInfo { get; } = decalTextureInfo;

    public ReadOnlyReactiveProperty<int> SilverCost => category.SilverCost;
    public ReadOnlyReactiveProperty<int> GoldCost => category.GoldCost;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }
}

public sealed class CarDecalCategoryModel(string categoryId, IEnumerable<string> carDecalModelIds) : ICarDecalCategoryModel
{
    readonly ReactiveList<string> _decalIds = new(carDecalModelIds);

    public string CategoryId { get; } = categoryId;

    public ReadOnlyReactiveProperty<int> SilverCost { get; } = new Value<int>(0);
    public ReadOnlyReactiveProperty<int> GoldCost { get; } = new Value<int>(0);

    public IReadOnlyReactiveList<string> CarDecalModelIds => _decalIds;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }

    /// <summary>
    /// Ends the price properties that this category's decals pass on, so those decals must be out
    /// of use by then.
    /// </summary>
    public void Dispose()
    {
        SilverCost.Dispose();
        GoldCost.Dispose();
        _decalIds.Dispose();
    }
}

public sealed class CarDecalCategoriesModel : ICarDecalCategoriesModel
{
    readonly ReactiveMap<string, ICarDecalCategoryModel> _categories = new();
    readonly ReactiveMap<string, ICarDecalModel> _decals = new();

    public IReadOnlyReactiveMap<string, ICarDecalCategoryModel> CarDecalCategoryModelDictionary => _categories;

    public IReadOnlyReactiveMap<string, ICarDecalModel> CarDecalModelDictionary => _decals;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        // Decals go first because their prices belong to the categories that are disposed next.
        _decals.Clear();
        foreach (var category in _categories.Values)
            category.Dispose();
        _categories.Clear();
        // The category is the last folder of the path: "Textures/Decals/Flames/Skull" gives the
        // decal "Skull" in the category "Flames".
        foreach (var category in CarDecalsConfigContainer.Instance.DecalTextureInfoDictionary.GroupBy(entry => entry.Value.CategoryId))
        {
            var model = new CarDecalCategoryModel(category.Key, category.Select(static entry => entry.Key));
            foreach (var (id, info) in category)
                _decals[id] = new CarDecalModel(id, model, info);
            // Comes after its decals, so whoever hears of the new category can already look up its
            // ids in the decal map.
            _categories[category.Key] = model;
        }
    }
}
