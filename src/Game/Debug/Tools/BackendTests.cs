using Drayline.Config;
using Drayline.Server;

namespace Drayline.Debugging;

/// <summary>A smoke test of the backend's client, on the profile of a player who owns a truck of the first tier.</summary>
public static class BackendTests
{
    /// <summary>Takes money, buys a truck, sells it again and buys two stages of an engine. It ends at the first failure.</summary>
    public static async Task ProofOfConcept()
    {
        if (!await Backend.AdminProfileModifyCurrency(silver: 1000, gold: 1000))
            throw new InvalidOperationException("The backend gives no money.");
        var offer = ConfigManager.StoreTrucks.First(static row => row.IsForNewUser);
        var bought = await Backend.ProfileTruckBuy(offer.ShopId, forGold: !offer.CanBuyForSilver);
        await Backend.ProfileTruckSell(bought.Contains!.Trucks[0]);
        // For cash the first stage would be on its way, and the second could not be ordered.
        for (var level = 1; level <= 2; level++)
            await Backend.ProfileUpgradeBuy(Managers.Profiles.Current!.Trucks[0], CarComponentTypeEnum.ENGINE, level, forGold: true);
    }
}
