/*
 * Maps each configured tier to its look. Instance reads the "tiers" entry of the local database at
 * first use and keeps the result in a static field.
 */
using Velmora.Json;

namespace Drayline.Config;

[Serializable]
public sealed class CarTierEnumTierInfoDictionary : SerializableDictionary<CarTierEnum, TierInfo>;

/// <summary>What the tiers look like.</summary>
[Serializable]
public sealed class TierConfigContainer
{
    static TierConfigContainer? _instance;

    public CarTierEnumTierInfoDictionary TierConfig = new();

    public static TierConfigContainer Instance => _instance ??= LocalDatabase.Read<TierConfigContainer>("tiers");
}
