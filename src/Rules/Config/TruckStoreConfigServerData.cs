namespace Drayline.Config;

/// <summary>A truck of the shop. A price of 0 means that it is not sold for that currency.</summary>
public sealed class TruckStoreConfigServerData
{
    const string EventSource = "halloween2021";
    const string HighStakesSource = "highstakes";

    public string ConfigKey = "";
    public string PrefabName = "";
    public string ShopId = "";
    public int Silver;
    public int Gold;
    public int Stars;
    public bool IsForNewUser;

    /// <summary>Where the truck comes from when it is not simply for sale.</summary>
    public string Source = "";

    public bool CanBuyForSilver => Silver != 0;

    public bool CanBuyForGold => Gold != 0;

    public bool CanBuyForCurrency => CanBuyForSilver || CanBuyForGold;

    public bool IsEventTruck => Source == EventSource;

    public bool IsHighStakesTruck => Source == HighStakesSource;
}
