/*
 * Sends what a player does with trucks: buying, selling, selecting, fitting items, upgrading,
 * speeding up deliveries and customizing. Most methods go through Change, which throws when no
 * answer came, so the caller can alter its own truck data after the await. The answers mainly
 * bring back balances such as Gold and Silver, not the altered truck. Texts pass through Quote and
 * booleans through Truth, because they are written straight into the GraphQL document.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.Server;

// Buying, selling, upgrading and painting trucks.
public static partial class Backend
{
    /// <summary>
    /// The new truck arrives under Contains, while Profile carries the balances after the purchase.
    /// Truth is needed because C# would write "True", which is no GraphQL boolean.
    /// </summary>
    public static async Task<ProfileAndChestContainsResponse> ProfileTruckBuy(string shopId, bool forGold)
    {
        var result = Needed(await Mutate<ProfileAndChestContainsResponse>($$"""
            profile_truck_buy(ID: "#id", ShopId: {{Quote(shopId)}}, Gold: {{Truth(forGold)}})
            { Profile { RankRewarded Exp Silver Gold } Contains { Trucks {{Truck}} } }
            """));
        // Needed has thrown by now if there was no answer, so only an answer without Profile could
        // fail here.
        result.Profile!.IsNew = false;
        return result;
    }

    /// <summary>
    /// GoldToSpend is the caller's figure; the Gold that comes back is the balance to go on with.
    /// </summary>
    public static Task ProfileTruckDeliver(string tuid, int goldToSpend) =>
        Change($$"""profile_truck_deliver(ID: "#id", TUID: {{Quote(tuid)}}, GoldToSpend: {{goldToSpend}}) { Gold }""");

    /// <summary>
    /// Names the truck by both Index and TUID, so the caller must pass data whose index is still
    /// current. Only Silver comes back; removing the truck on the game's side is left to the
    /// caller.
    /// </summary>
    public static Task ProfileTruckSell(TruckServerData truck) =>
        Change($$"""
            profile_truck_sell(ID: "#id", Index: {{truck.Index}}, TUID: {{Quote(truck.TUID)}}, ConfigKey: {{Quote(truck.ConfigKey)}},
                Stars: {{truck.Stars}}) { Silver }
            """);

    /// <summary>
    /// Uses Mutate rather than Change: after an absorbed failure the task ends normally, and
    /// SelectedTruckId keeps its earlier value.
    /// </summary>
    public static Task ProfileTruckSelect(TruckServerData truck) =>
        Mutate<Profile>($$"""profile_truck_select(ID: "#id", Index: {{truck.Index}}, TUID: {{Quote(truck.TUID)}}) { SelectedTruckId }""");

    /// <summary>
    /// Tier and rarity are cast and go out as numbers, whereas the component goes out by name.
    /// Reordering the members of those two enums would thus change what is sent.
    /// </summary>
    public static Task ProfileTruckItemInstall(TruckServerData truck, CarTierEnum truckTier,
        CarComponentTypeEnum carComponentType,
        int componentToUpgradeLevel, string itemId, int slotToInstallLevel, CarItemRarityEnum carItemRarityEnum) =>
        Change($$"""
            profile_truck_item_install(ID: "#id", TUID: {{Quote(truck.TUID)}}, TruckIndex: {{truck.Index}}, TruckStars: {{truck.Stars}},
                TruckTier: {{(int)truckTier}}, ComponentToUpgrade: {{carComponentType}}, ComponentToUpgradeLevel: {{componentToUpgradeLevel}},
                SlotToInstallLevel: {{slotToInstallLevel}}, ItemId: {{Quote(itemId)}}, ItemRarity: {{(int)carItemRarityEnum}}) { Silver }
            """);

    public static Task ProfileTruckItemUninstall(
        TruckServerData truck, CarTierEnum truckTier, string itemId, int slotToUninstallLevel, CarItemRarityEnum carItemRarityEnum) =>
        Change($$"""
            profile_truck_item_uninstall(ID: "#id", TUID: {{Quote(truck.TUID)}}, TruckIndex: {{truck.Index}}, TruckTier: {{(int)truckTier}},
                SlotToUninstallLevel: {{slotToUninstallLevel}}, ItemId: {{Quote(itemId)}}, ItemRarity: {{(int)carItemRarityEnum}}) { Gold }
            """);

    /// <summary>
    /// Asks for DailyQuests as well, so progress that the backend counts for the upgrade shows
    /// without another request.
    /// </summary>
    public static Task ProfileUpgradeBuy(TruckServerData truck, CarComponentTypeEnum componentType, int new_level,
        bool forGold) =>
        Change($$"""
            profile_truck_upgrade(ID: "#id", Index: {{truck.Index}}, TUID: {{Quote(truck.TUID)}}, Component: {{componentType}},
                NewLevel: {{new_level}}, ConfigKey: {{Quote(truck.ConfigKey)}}, Gold: {{Truth(forGold)}})
            { Gold Silver RankRewarded Exp DailyQuests {{DailyQuest}} }
            """);

    public static Task ProfileTruckUpgradeDeliver(
        TruckServerData truckServerData, CarComponentTypeEnum componentType, int newLevel, int goldToSpend) =>
        Change($$"""
            profile_truck_upgrade_deliver(ID: "#id", TUID: {{Quote(truckServerData.TUID)}}, Component: {{componentType}}, NewLevel: {{newLevel}},
                ConfigKey: {{Quote(truckServerData.ConfigKey)}}, GoldToSpend: {{goldToSpend}}) { Gold }
            """);

    /// <summary>
    /// An object in GraphQL needs at least one field selected. Exp fills that place, and the
    /// shortened timer is not part of the answer.
    /// </summary>
    public static Task ProfileTruckDeliveryDecreaseWithAd(int truckIndex, string tuid) =>
        Change(
            $$"""profile_truck_deliver_decrease_with_ad(ID: "#id", TruckIndex: {{truckIndex}}, TUID: {{Quote(tuid)}}) { Exp }""");

    public static Task ProfileUpgradeDeliveryDecreaseWithAd(int truckIndex, string tuid, CarComponentTypeEnum componentType) =>
        Change($$"""
            profile_truck_upgrade_deliver_decrease_with_ad(ID: "#id", TruckIndex: {{truckIndex}}, TUID: {{Quote(tuid)}},
                Component: {{componentType}}) { Exp }
            """);

    /// <param name="decals">All layers that the truck keeps; null when none is left.</param>
    public static async Task CustomizeTruck(
        CarModel carModel, IEnumerable<CustomizationItemInput>? parts, PaintItemInput? paint, IEnumerable<DecalItemInput>? decals)
    {
        // Thrown before anything is sent. A missing TruckConfigServerData, by contrast, is let
        // through, and the tier then goes out as 0.
        var truck = carModel.TruckServerData
            ?? throw new ArgumentException("Only a player's own truck can be changed.", nameof(carModel));
        // Each piece starts with its own comma, so any mixture can follow TruckPrefabName
        // directly: paint alone gives ", PaintItem: " and its text. Null leaves the argument out,
        // while an empty list is still sent as an argument.
        var changes = (parts is null ? "" : $", CustomizationItems: {BackendInputBase.ListOf(parts)}")
            + (paint is null ? "" : $", PaintItem: {paint}")
            + (decals is null ? "" : $", Decals: {BackendInputBase.ListOf(decals)}");
        // Nobody wears what was not paid for.
        Needed(await Mutate<Profile>($$"""
            profile_truck_customize(ID: "#id", TUID: {{Quote(truck.TUID)}}, TruckIndex: {{truck.Index}},
                TruckTier: {{(int?)carModel.TruckConfigServerData?.Tier ?? 0}}, TruckPrefabName: {{Quote(carModel.PrefabName)}}{{changes}}) { Gold Silver }
            """));
    }
}
