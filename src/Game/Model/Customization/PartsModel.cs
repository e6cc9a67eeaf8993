/*
 * Tracks which variant of each customizable part a truck has bought and which it shows. The
 * constructor fills both maps from the truck's record, and ApplyConfig later adds the tier and the
 * permission to customize. Bought parts are written through to the record, shown parts stay in
 * memory.
 */
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Customization;

public sealed class PartsModel : IPartsModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<PartsModel>();

    readonly TruckServerData? _truck;
    readonly ReactiveMap<CustomizablePart, int> _realParts = new();
    readonly ReactiveMap<CustomizablePart, int> _visualParts = new();
    CarTierEnum _tier;

    public PartsModel(TruckServerData? truck)
    {
        this._truck = truck;
        foreach (var part in CustomizationUtils.CustomizableParts)
        {
            // Stays 0 when there is no truck, no stored map or no entry, so each customizable part
            // gets a value in both maps.
            var variant = 0;
            truck?.Customizations?.TryGetValue(part, out variant);
            // Only the lower bound is checked; a variant that is too high passes as it is.
            if (variant < 0)
            {
                var indent = new string(' ', 40);
                _logger.LogWarning($"Part {part} of {truck?.TUID} truck\n{indent}has invalid variant {variant}.\n{indent}Clamped to 0");
                variant = 0;
            }
            _realParts[part] = variant;
            _visualParts[part] = variant;
        }
    }

    public IReadOnlyReactiveMap<CustomizablePart, int> RealParts => _realParts;

    public IReadOnlyReactiveMap<CustomizablePart, int> VisualParts => _visualParts;

    public bool IsCustomizable { get; private set; }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        if (string.IsNullOrEmpty(_truck?.ConfigKey))
            return;
        // Two lookups with different keys: the permission by prefab name plus config key, the tier
        // by config key alone. When either finds nothing, the former value stays.
        if (additionalConfig.TrucksDataMap.TryGetValue(_truck.PrefabName + _truck.ConfigKey, out var row))
            IsCustomizable = row.isCustomizable;
        if (additionalConfig.FindTruck(_truck.ConfigKey) is { } tierRow)
            _tier = tierRow.Tier;
        else
            _logger.LogError($"ConfigKey {_truck.ConfigKey} not found in AdditionalConfig.Trucks");
    }

    public void SetRealPart(CustomizablePart part, int variant)
    {
        _realParts[part] = variant;
        // The record's map is created with the first bought part.
        if (_truck is not null)
            (_truck.Customizations ??= [])[part] = variant;
    }

    public void SetVisualPart(CustomizablePart part, int variant) => _visualParts[part] = variant;

    /// <summary>
    /// Before ApplyConfig has found the truck, this compares with the enum's default tier.
    /// </summary>
    public bool CanCustomizePart(CustomizablePart part) => _tier >= CustomizationUtils.GetMinTier(part);
}
