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

    /// <param name="warn">Hears of rows that the first row for the same variant has made useless.</param>
    public LookPrices(AdditionalConfig economy, Action<string>? warn = null)
    {
        foreach (var row in economy.TunePrices)
            basePrices.Add(row.Component, row.BasePrice);
        foreach (var row in economy.PaintCost)
            paints.Add((row.PaintType, row.PaintIndex), new ItemCost(0, row.Silver));
        foreach (var row in economy.CustomizationPrice)
        {
            if (!special.TryAdd((row.PrefabName, row.Type, row.Position - 1), new ItemCost(row.Gold, row.Silver)))
                warn?.Invoke($"CustomizationPrice, {row.PrefabName}: key ({row.Type}, {row.Position - 1}) already added, skipping");
        }
        decalBase = economy.Globals.TruckDecalBaseSilverCost;
    }

    public ItemCost PartVariant(string template, CarTierEnum tier, CustomizablePart part, int variant) =>
        special.TryGetValue((template, part, variant), out var price)
            ? price
            : new ItemCost(0, CustomizationUtils.GetCashCost(basePrices[part], variant, tier));

    public ItemCost Repaint(CarPaintTypeEnum type, int index) =>
        paints.TryGetValue((type, index), out var price)
            ? price
            : throw new InvalidOperationException($"Repaint cost not found for {type} {index}");

    public bool IsPaintOnSale(CarPaintTypeEnum type, int index) => paints.ContainsKey((type, index));

    public ItemCost Decal(CarTierEnum tier) => new(0, CustomizationUtils.GetCashCost(decalBase, tier));
}
