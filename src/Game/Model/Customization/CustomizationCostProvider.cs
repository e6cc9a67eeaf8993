/*
 * Prices changes to one truck's look by passing each question to a LookPrices list, with the
 * truck's prefab name and tier where they matter. ApplyConfig must run first, since it picks the
 * list and reads the tier; until then a price request throws. The tier is kept as a copy, so a
 * later change of it counts only after the next ApplyConfig.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models;

namespace Drayline.Customization;

public interface ICustomizationCostProvider : IModel
{
    ItemCost GetRepaintCost(CarPaintTypeEnum paintType, int colorIndex);

    ItemCost GetPartVariantCost(CustomizablePart part, int variant);

    ItemCost GetDecalVariantCost(DecalData layer);
}

/// <summary>What changes of one truck's look cost.</summary>
public sealed class CustomizationCostProvider(CarModel owner) : ICustomizationCostProvider
{
    static readonly ILogger _logger = LoggingService.GetLogger<CustomizationCostProvider>();

    // All trucks share one price list for each economy document.
    static readonly System.Runtime.CompilerServices.ConditionalWeakTable<AdditionalConfig, LookPrices> _lists = [];

    readonly string _template = owner.TruckServerData?.PrefabName ?? "";
    LookPrices? _prices;
    CarTierEnum _tier;

    LookPrices Prices => _prices ?? throw new InvalidOperationException("The truck has no prices before its configuration");

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        _tier = owner.Tier;
        // The first truck to see a document builds its list; the weak table does not keep the
        // document alive.
        _prices = _lists.GetValue(additionalConfig, static economy => new LookPrices(economy, _logger.LogWarning));
    }

    public ItemCost GetRepaintCost(CarPaintTypeEnum paintType, int colorIndex) => Prices.Repaint(paintType, colorIndex);

    public ItemCost GetPartVariantCost(CustomizablePart part, int variant) => Prices.PartVariant(_template, _tier, part, variant);

    /// <summary>
    /// The layer has no influence: the tier alone sets the price.
    /// </summary>
    public ItemCost GetDecalVariantCost(DecalData layer) => Prices.Decal(_tier);
}
