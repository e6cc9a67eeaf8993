namespace Drayline.Config;

/// <summary>A product that is bought with real money.</summary>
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
}
