/*
 * Setting OfferIAPData lists a product's contents and has CollectionInstantiator fill a
 * UIOfferReward for each entry. A product without contents switches the object off.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Rewards;

namespace Drayline.UI;

/// <summary>A tile for each thing in a product: gold, cash, and its parts by maker and rarity.</summary>
public sealed class UIBannerStarterPack : Component
{
    public IAPServerData OfferIAPData
    {
        set
        {
            // Made into a list because the tiles are counted and then drawn, and Tiles would run
            // anew for each.
            var tiles = Tiles(value).ToList();
            Object.ActiveSelf = tiles.Count > 0;
            CollectionInstantiator.Update<UIOfferReward, (Collectible Reward, int Count, string Caption)>(
                Transform, tiles, static (tile, entry) => tile.SetOfferData(entry.Reward, entry.Count, entry.Caption));
        }
    }

    static IEnumerable<(Collectible Reward, int Count, string Caption)> Tiles(IAPServerData product)
    {
        // The sum stands in the caption, and a count of 1 keeps the tile's counter empty.
        if (product.Gold > 0)
            yield return (new CollectibleGold(product.Gold), 1, TextMeshStyles.GoldStyle(product.Gold));
        if (product.Silver > 0)
            yield return (new CollectibleCash(product.Silver), 1, TextMeshStyles.CashStyle(product.Silver));
        var parts = product.SlotPart.Select(ConfigManager.AdditionalConfig.FindItem).OfType<ItemConfigServerData>();
        // Three parts of one brand, two of them of the same rarity, make two tiles with counts 2
        // and 1; only the tile for two sets randomComponent.
        foreach (var kind in parts.GroupBy(static part => (part.Brand, part.Rarity)))
        {
            var (count, rarity) = (kind.Count(), kind.Key.Rarity);
            yield return (new CollectibleItem(kind.First().ItemId, randomComponent: count > 1), count,
                $"<style=\"{rarity}\">{Translation.Text(rarity.ToTranslationTerm())}</style>");
        }
    }
}
