using Drayline.Config;
using Drayline.Core;
using Drayline.Debugging;
using Drayline.Server;

namespace Drayline.Fixtures;

/// <summary>How far a player has come when an evening begins.</summary>
public enum CareerPoint
{
    FirstStart,

    /// <summary>One truck, the first rival beaten, little money.</summary>
    Taught,

    /// <summary>The second tier has just opened, and the player has neither a truck for it nor fuel.</summary>
    SecondTier,

    /// <summary>In the fourth tier, with two garages, parts, money, and a truck on its way.</summary>
    Rich,

    /// <summary>The whole career is won.</summary>
    Champion,
}

public static class Careers
{
    /// <summary>Starts the game of a player who has come so far, on a backend that grants no favours.</summary>
    /// <remarks>Unless the player is to be greeted, the banner of the starter pack was seen already.</remarks>
    public static SoftwarePlayer Begin(CareerPoint point, string folder, bool isTold = false, DateTimeOffset? date = null, bool isGreeted = false)
    {
        var player = new SoftwarePlayer(folder, isTold, asDeveloper: point != CareerPoint.FirstStart, date);
        if (point == CareerPoint.FirstStart)
            return player;

        var game = player.Game;
        player.Until(() => player.State.StartsWith("MainRace", StringComparison.Ordinal), atMost: 60, "the first race");
        game.Await(Backend.AdminProfileModifyCurrency(silver: 10_000_000, gold: 100_000));
        var (tiers, lastWon, cash, gold) = point switch
        {
            CareerPoint.Taught => (1, "Tier1_1", 2500, 20),
            CareerPoint.SecondTier => (1, "Tier1_8", 9000, 60),
            CareerPoint.Rich => (4, "Tier4_2", 900_000, 4000),
            _ => (5, "Tier5_8", 200_000, 500),
        };
        for (var tier = 1; tier <= tiers; tier++)
            game.Await(Backend.ProfileTruckBuy(OffersOf(tier).First(static offer => offer.CanBuyForGold).ShopId, forGold: true));
        game.Await(Backend.AdminProfileModifyProgress(lastWon));
        if (point == CareerPoint.SecondTier)
            game.Await(Backend.AdminProfileModifyFuel(1));
        if (point == CareerPoint.Rich)
        {
            game.Await(Backend.AdminProfileModifyInventory(ConfigManager.AdditionalConfig.Items, countPerSlotCategory: 2));
            game.Await(Backend.ProfileTruckBuy(OffersOf(3).Last(static offer => offer.CanBuyForSilver).ShopId, forGold: false));
        }
        game.Await(SampleWindows.TakeWhatWaits(closesBanner: !isGreeted));
        game.Await(Backend.AdminProfileModifyCurrency(cash, gold));

        // The game has been reporting the steps that it derived on the way; none of them may arrive last.
        player.Wait(0.1);
        game.Await(Backend.SetCurrentTutorialStep((int)TutorialManager.LastDevelopedStep));
        player.StartAgain();
        return player;
    }

    static IEnumerable<TruckStoreConfigServerData> OffersOf(int tier) => ConfigManager.StoreTrucks
        .Where(offer => ConfigManager.AdditionalConfig.TruckConfigServerDataMap[offer.ConfigKey].Tier == (CarTierEnum)tier);
}
