/*
 * Names the fixed products and derives their shop ids. Each constant's value is its own name
 * through nameof, so renaming one changes the product id and any shop id built from it.
 * StoreInitializer turns the lists into products, and LocalStore runs ShopIdOf over the packs to
 * find which one a shop id belongs to.
 */
using System.Text.RegularExpressions;

namespace Velmora.Services.Store;

/// <summary>The products that every configuration has.</summary>
public static partial class ProductIds
{
    public const string HandfulOfCash = nameof(HandfulOfCash), PocketOfCash = nameof(PocketOfCash), StackOfCash = nameof(StackOfCash),
        LoadOfCash = nameof(LoadOfCash), StashOfCash = nameof(StashOfCash), TruckOfCash = nameof(TruckOfCash);

    public const string HandfulOfGold = nameof(HandfulOfGold), PocketOfGold = nameof(PocketOfGold), StackOfGold = nameof(StackOfGold),
        LoadOfGold = nameof(LoadOfGold), StashOfGold = nameof(StashOfGold), TruckOfGold = nameof(TruckOfGold);

    public const string HighStakesSport = nameof(HighStakesSport), HighStakesUrban = nameof(HighStakesUrban),
        HighStakesSchemes = nameof(HighStakesSchemes), HighStakesRedDragon = nameof(HighStakesRedDragon),
        HighStakesDragonBlue = nameof(HighStakesDragonBlue), HighStakesDragonBrown = nameof(HighStakesDragonBrown),
        HighStakesSentinel = nameof(HighStakesSentinel), HighStakesDesertSunset = nameof(HighStakesDesertSunset);

    /// <summary>
    /// In none of the lists, because its shop id comes from the player's safe model and not from
    /// ShopIdOf.
    /// </summary>
    public const string Safe = nameof(Safe);

    /// <summary>The game's name in every store.</summary>
    const string ApplicationId = "com.velmora.drayline";

    const string HighStakes = nameof(HighStakes);

    public static IReadOnlyList<string> Silver { get; } = [HandfulOfCash, PocketOfCash, StackOfCash, LoadOfCash, StashOfCash, TruckOfCash];
    public static IReadOnlyList<string> Gold { get; } = [HandfulOfGold, PocketOfGold, StackOfGold, LoadOfGold, StashOfGold, TruckOfGold];

    public static IReadOnlyList<string> HighStakesCars { get; } =
    [
        HighStakesSport, HighStakesUrban, HighStakesSchemes, HighStakesRedDragon, HighStakesDragonBlue, HighStakesDragonBrown,
        HighStakesSentinel, HighStakesDesertSunset,
    ];

    /// <summary>Of a pack or a boss's truck: the game's identifier, then "pocketofgold" or "highstakes_red_dragon".</summary>
    public static string ShopIdOf(string productId)
    {
        // HighStakesDesertSunset loses its prefix, "DesertSunset" becomes "_Desert_Sunset", and
        // lowering the whole gives "highstakes_desert_sunset". A pack gets no underscores:
        // StackOfCash ends as "stackofcash".
        var suffix = productId.StartsWith(HighStakes, StringComparison.Ordinal)
            ? HighStakes + Capital().Replace(productId[HighStakes.Length..], "_$0")
            : productId;
        return $"{ApplicationId}.{suffix.ToLowerInvariant()}";
    }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
