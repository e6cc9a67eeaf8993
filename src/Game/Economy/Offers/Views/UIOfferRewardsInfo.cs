/*
 * Lists a product's gold, cash and parts as styled lines, one panel for each, and switches itself
 * off when there are none.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A line for each thing that comes with a truck.</summary>
public sealed class UIOfferRewardsInfo : Component
{
    public void UpdateInfo(IAPServerData row)
    {
        var lines = Lines(row).ToList();
        Object.ActiveSelf = lines.Count > 0;
        CollectionInstantiator.Update<Panel, string>(Transform, lines, static (panel, line) => panel.Object.GetBelow<Text>(alsoInactive: true)!.Text = line);
    }

    static IEnumerable<string> Lines(IAPServerData row)
    {
        if (row.Gold > 0)
            yield return TextMeshStyles.GoldStyle(row.Gold);
        if (row.Silver > 0)
            yield return TextMeshStyles.CashStyle(row.Silver);
        var parts = row.SlotPart.Select(ConfigManager.AdditionalConfig.FindItem).OfType<ItemConfigServerData>();
        // Parts are counted by rarity alone, whatever their brand, and sorted by it. Three parts
        // of one rarity and one of another give two lines, and only the line for the three ends in
        // x3.
        foreach (var (rarity, count) in parts.CountBy(static part => part.Rarity).OrderBy(static kind => kind.Key))
            yield return $"<style=\"{rarity}\">{Translation.Text(rarity.ToTranslationTerm())}{(count > 1 ? $" x{count}" : "")}</style>";
    }
}
