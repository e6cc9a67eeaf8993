using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Customization;

public sealed class PartsModel : IPartsModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<PartsModel>();

    readonly TruckServerData? truck;
    readonly ReactiveMap<CustomizablePart, int> realParts = new();
    readonly ReactiveMap<CustomizablePart, int> visualParts = new();
    CarTierEnum tier;

    public PartsModel(TruckServerData? truck)
    {
        this.truck = truck;
        foreach (var part in CustomizationUtils.CustomizableParts)
        {
            var variant = 0;
            truck?.Customizations?.TryGetValue(part, out variant);
            if (variant < 0)
            {
                var indent = new string(' ', 40);
                _logger.LogWarning($"Part {part} of {truck?.TUID} truck\n{indent}has invalid variant {variant}.\n{indent}Clamped to 0");
                variant = 0;
            }
            realParts[part] = variant;
            visualParts[part] = variant;
        }
    }

    public IReadOnlyReactiveMap<CustomizablePart, int> RealParts => realParts;

    public IReadOnlyReactiveMap<CustomizablePart, int> VisualParts => visualParts;

    public bool IsCustomizable { get; private set; }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        if (string.IsNullOrEmpty(truck?.ConfigKey))
            return;
        if (additionalConfig.TrucksDataMap.TryGetValue(truck.PrefabName + truck.ConfigKey, out var row))
            IsCustomizable = row.isCustomizable;
        if (additionalConfig.FindTruck(truck.ConfigKey) is { } tierRow)
            tier = tierRow.Tier;
        else
            _logger.LogError($"ConfigKey {truck.ConfigKey} not found in AdditionalConfig.Trucks");
    }

    public void SetRealPart(CustomizablePart part, int variant)
    {
        realParts[part] = variant;
        if (truck is not null)
            (truck.Customizations ??= [])[part] = variant;
    }

    public void SetVisualPart(CustomizablePart part, int variant) => visualParts[part] = variant;

    public bool CanCustomizePart(CustomizablePart part) => tier >= CustomizationUtils.GetMinTier(part);
}
