/*
 * Groups parts once, at construction, into a map per brand keyed by component and rarity, and
 * serves those maps read-only by brand.
 */
using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>The player's loose parts, sorted by the brands they are made for. Trucks of one brand share their map.</summary>
sealed class PartsShelf
{
    readonly Dictionary<string, Dictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel>> _byBrand =
        new(StringComparer.OrdinalIgnoreCase);

    public PartsShelf(IEnumerable<InventoryItemModel> parts)
    {
        foreach (var part in parts)
        {
            if (part.ItemConfigServerData is not { } row)
                continue;
            if (!_byBrand.TryGetValue(row.Brand, out var ofBrand))
                _byBrand[row.Brand] = ofBrand = [];
            // The indexer overwrites, so of two parts with equal brand, component and rarity the
            // later one stays.
            ofBrand[(row.Component, row.Rarity)] = part;
        }
    }

    public static IReadOnlyDictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel> Nothing { get; } =
        new Dictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel>();

    /// <summary>
    /// An unknown brand gets the shared empty map; null is replaced first because the dictionary
    /// refuses a null key.
    /// </summary>
    public IReadOnlyDictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel> Of(string? brand) =>
        _byBrand.GetValueOrDefault(brand ?? "") ?? Nothing;
}
