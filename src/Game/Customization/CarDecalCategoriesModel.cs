/*
 * Turns the table of decal pictures into two maps: categories with the ids of their decals, and
 * decals with their folder and size. CarDecalCategoriesModel.ApplyConfig fills both from
 * CarDecalsConfigContainer.Instance and not from its arguments, so that container has to hold the
 * current table before the call. A category keeps only ids; the decal itself is looked up in the
 * other map.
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
}

public interface ICarDecalCategoryModel : IModel
{
    string CategoryId { get; }

    IReadOnlyList<string> CarDecalModelIds { get; }
}

/// <summary>The decals that can be chosen, in their categories.</summary>
public interface ICarDecalCategoriesModel : IModel
{
    IReadOnlyReactiveMap<string, ICarDecalCategoryModel> CarDecalCategoryModelDictionary { get; }

    IReadOnlyReactiveMap<string, ICarDecalModel> CarDecalModelDictionary { get; }
}

public sealed class CarDecalModel(string decalTextureId, DecalTextureInfo decalTextureInfo) : ICarDecalModel
{
    public string DecalTextureId { get; } = decalTextureId;

    public DecalTextureInfo DecalTextureInfo { get; } = decalTextureInfo;

    /// <summary>
    /// Empty because the values are fixed by the constructor; CarDecalCategoriesModel makes new
    /// objects for a new config.
    /// </summary>
    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }
}

public sealed class CarDecalCategoryModel(string categoryId, IReadOnlyList<string> carDecalModelIds) : ICarDecalCategoryModel
{
    public string CategoryId { get; } = categoryId;

    public IReadOnlyList<string> CarDecalModelIds { get; } = carDecalModelIds;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }
}

public sealed class CarDecalCategoriesModel : ICarDecalCategoriesModel
{
    readonly ReactiveMap<string, ICarDecalCategoryModel> categories = new();
    readonly ReactiveMap<string, ICarDecalModel> decals = new();

    public IReadOnlyReactiveMap<string, ICarDecalCategoryModel> CarDecalCategoryModelDictionary => categories;

    public IReadOnlyReactiveMap<string, ICarDecalModel> CarDecalModelDictionary => decals;

    /// <summary>
    /// Builds everything anew, so what has left the table disappears, and models fetched earlier
    /// are no longer those in the maps.
    /// </summary>
    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        decals.Clear();
        categories.Clear();
        // The table needs no order: a in flames, b in stripes and c in flames give flames with a
        // and c, and stripes with b.
        foreach (var category in CarDecalsConfigContainer.Instance.DecalTextureInfoDictionary.GroupBy(entry => entry.Value.CategoryId))
        {
            foreach (var (id, info) in category)
                decals[id] = new CarDecalModel(id, info);
            // Added after its decals, so whoever reacts to a new category already finds its ids in
            // the decal map.
            categories[category.Key] = new CarDecalCategoryModel(category.Key, [.. category.Select(entry => entry.Key)]);
        }
    }
}
