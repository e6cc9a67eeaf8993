/*
 * Holds one store row as plain fields. Truck is left out of the JSON and built anew from
 * ConfigKey, PrefabName and Stars at each read, so changes to the returned object are lost.
 */
using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>A product of the store.</summary>
public sealed class IAPServerData
{
    public string ID = "";
    public int Silver;
    public int Gold;
    public string OfferId = "";
    public string PrefabName = "";
    public string ConfigKey = "";
    public int Stars;
    public List<string> SlotPart = [];

    /// <summary>None for a product without one.</summary>
    [Newtonsoft.Json.JsonIgnore]
    public TruckServerData? Truck => string.IsNullOrEmpty(ConfigKey) ? null : new() { ConfigKey = ConfigKey, PrefabName = PrefabName, Stars = Stars };
}
