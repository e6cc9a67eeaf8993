/*
 * Holds plain rows for chip prices, roll prices and trucks earned by opening chests; EconomyRepair
 * drops a chest row whose Reward has no usable Truck.
 */
using Drayline.Profiles;

namespace Drayline.Config;

public sealed class RouletteChipsPrices
{
    public int Gold;
    public int Chips;
}

public sealed class RouletteRollPrices
{
    public int Amount;
    public int Chips;
}

/// <summary>A truck for opening many chests of a kind.</summary>
public sealed class LoyaltyChestTrucksRewards
{
    public string Id = "";
    public int ChestsToOpen;
    public InternalLoyaltyChestReward Reward = new();
}

public sealed class InternalLoyaltyChestReward
{
    public TruckServerData? Truck;
}
