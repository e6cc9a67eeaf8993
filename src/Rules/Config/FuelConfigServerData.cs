namespace Drayline.Config;

public sealed class FuelConfigServerData
{
    /// <summary>Refilling over time stops here; bought fuel may go above.</summary>
    public int FuelMax;

    public int FuelDelta;

    /// <summary>Seconds from one refill to the next.</summary>
    public int FuelDeltaTime;

    public int FuelRefuelGoldCost;
    public int FuelRefuelAdsCount;
}
