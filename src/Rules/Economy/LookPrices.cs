/*
 * Builds price tables once from the configuration and then answers what a paint, a part variant or
 * a decal costs. The constructor fills the tables and reports each row it drops, if a callback is
 * given; nothing changes them afterwards. A part variant without a row of its own falls back to a
 * computed price, while a paint without one throws.
 */
using Drayline.Config;
using Velmora.Utils;

namespace Drayline.Economy;

/// <summary>Prices of paints, parts and decals, for all trucks together.</summary>
public sealed class LookPrices
{
    readonly Dictionary<(string Template, CustomizablePart Part, int Variant), ItemCost> special = [];
    readonly Dictionary<(CarPaintTypeEnum Type, int Index), ItemCost> paints = [];
    readonly Dictionary<CustomizablePart, int> basePrices = [];
    readonly int decalBase;

    /// <summary>A row that cannot be right, or that comes too late, is left out: all other things stay on sale.</summary>
    /// <param name="warn">Hears of the rows that are left out.</param>
    public LookPrices(AdditionalConfig economy, Action<string>? warn = null)
    {
        foreach (var row in economy.TunePrices)
        {
            if (!basePrices.TryAdd(row.Component, row.BasePrice))
                warn?.Invoke($"TunePrices: {row.Component} already added, skipping");
        }
        foreach (var row in economy.PaintCost)
            Add(paints, (row.PaintType, row.PaintIndex), 0, row.Silver, $"PaintCost: key {(row.PaintType, row.PaintIndex)}");
        foreach (var row in economy.CustomizationPrice)
        {
            // Positions in the rows count from 1 and variants from 0, so position 3 is stored as
            // variant 2.
            var (part, variant) = (row.Type, row.Position - 1);
            Add(special, (row.PrefabName, part, variant), row.Gold, row.Silver, $"CustomizationPrice, {row.PrefabName}: key {(part, variant)}");
        }
        decalBase = economy.Globals.TruckDecalBaseSilverCost;

        void Add<TKey>(Dictionary<TKey, ItemCost> list, TKey key, int gold, int cash, string name)
            where TKey : notnull
        {
            // Exactly one price must be above 0. This test comes before the ItemCost constructor,
            // which throws on two zeros or two positive prices and would end the loading of the
            // remaining rows.
            if (gold < 0 || cash < 0 || (gold == 0) == (cash == 0))
                warn?.Invoke($"{name} costs {gold} gold and {cash} cash, skipping");
            else if (!list.TryAdd(key, new ItemCost(gold, cash)))
                warn?.Invoke($"{name} already added, skipping");
        }
    }

    /// <summary>
    /// The fallback for base price 100, variant 2 and a tier numbered 3 is 100 * 3 * 3 = 900 cash.
    /// It throws if the part has no base price.
    /// </summary>
    public ItemCost PartVariant(string template, CarTierEnum tier, CustomizablePart part, int variant) =>
        special.TryGetValue((template, part, variant), out var price)
            ? price
            : new ItemCost(0, CustomizationUtils.GetCashCost(basePrices[part], variant, tier));

    /// <summary>
    /// Where the pair may be unlisted, ask IsPaintOnSale first.
    /// </summary>
    public ItemCost Repaint(CarPaintTypeEnum type, int index) =>
        paints.TryGetValue((type, index), out var price)
            ? price
            : throw new InvalidOperationException($"Repaint cost not found for {type} {index}");

    public bool IsPaintOnSale(CarPaintTypeEnum type, int index) => paints.ContainsKey((type, index));

    public ItemCost Decal(CarTierEnum tier) => new(0, CustomizationUtils.GetCashCost(decalBase, tier));
}
