/*
 * Claims chests, rank, daily and video rewards and daily quests from the backend and hands the
 * winnings to the caller. Methods write a GraphQL operation and pass it to Mutate or Query, which
 * both end in Request. Fields asked for under Profile refresh the player's profile, while those
 * under Contains tell what was won. A nullable result is null after a failure that the handler
 * absorbed; where Needed or Change stands in between, the caller gets an exception instead.
 */
using AWS;
using Drayline.Profiles;

namespace Drayline.Server;

// Chests, rewards and daily quests. The backend decides every amount.
public static partial class Backend
{
    public static Task<ProfileAndChestContainsResponse?> ChestFreeOpen() => OpenPartsChest("profile_open_free_chest");

    /// <summary>For a video that was watched to its end.</summary>
    public static Task<ProfileAndChestContainsResponse?> ChestAdOpen() => OpenPartsChest("profile_open_ad_chest");

    /// <summary>
    /// With $$ before the raw string only double braces insert a value, so single ones reach the
    /// backend as GraphQL. The name passed in also becomes the logger name, because OperationName
    /// reads it back from behind the first brace.
    /// </summary>
    static Task<ProfileAndChestContainsResponse?> OpenPartsChest(string operation) =>
        Mutate<ProfileAndChestContainsResponse>($$"""
            {{operation}}(ID: "#id")
            { Profile { FreeChestNext AdChestNext Gold Silver DailyQuests {{DailyQuest}} } Contains { Items Gold Silver } }
            """);

    public static Task<ProfileAndChestContainsResponse?> ChestPartsOpen() =>
        Mutate<ProfileAndChestContainsResponse>(
            $$"""profile_open_chest(ID: "#id") { Profile { Gold Silver DailyQuests {{DailyQuest}} } Contains { Items Gold Silver } }""");

    public static async Task<ProfileAndChestContainsResponse> ChestTruckOpen(bool isGold)
    {
        // Needed must come before the write to Profile below, which would otherwise run into the
        // null of an absorbed failure.
        var result = Needed(await Mutate<ProfileAndChestContainsResponse>($$"""
            profile_open_truck_{{Metal(isGold)}}_chest(ID: "#id")
            { Profile { RankRewarded Exp Gold LoyaltyRewards {{LoyaltyRewards}} } Contains { Trucks {{Truck}} } }
            """));
        result.Profile!.IsNew = false;
        return result;
    }

    public static Task<ProfileAndChestContainsResponse?> GetTruckChestLoyaltyReward(bool isGoldChest, int chestCount) =>
        Mutate<ProfileAndChestContainsResponse>($$"""
            profile_get_truck_{{Metal(isGoldChest)}}_chest_loyalty_reward(ID: "#id", ChestCount: {{chestCount}})
            { Profile { RankRewarded Exp Silver Gold LoyaltyRewards {{LoyaltyRewards}} } Contains { Trucks {{Truck}} } }
            """);

    /// <summary>
    /// The word completes an operation name, so it has to match the backend: true gives
    /// profile_open_truck_gold_chest and profile_get_truck_gold_chest_loyalty_reward.
    /// </summary>
    static string Metal(bool isGold) => isGold ? "gold" : "silver";

    public static Task<ProfileAndChestContainsResponse?> TakeRankReward(int rank) =>
        Mutate<ProfileAndChestContainsResponse>($$"""
            profile_rank_reward(ID: "#id", Rank: {{rank}})
            { Profile { RankRewarded Gold Silver {{FuelState}} } Contains { Fuel Gold Silver } }
            """);

    /// <summary>
    /// Asks for Available and Next of DailyReward only; List and DayIndex come with
    /// QueryDailyReward.
    /// </summary>
    public static Task<ProfileAndChestContainsResponse?> TakeDailyReward() =>
        Mutate<ProfileAndChestContainsResponse>($$"""
            profile_daily_reward(ID: "#id")
            { Profile { DailyReward { Available Next } Gold Silver {{FuelState}} } Contains {{ChestReward}} }
            """);

    /// <summary>The bonus of a race for a video.</summary>
    public static Task<ProfileAndChestContainsResponse?> TakeAdsReward(int rank) =>
        Mutate<ProfileAndChestContainsResponse>(
            $$"""profile_ads_reward(ID: "#id", Rank: {{rank}}) { Profile { Silver } Contains { Silver } }""");

    public static async Task QueryDailyReward()
    {
        _Log("QueryDailyReward start");
        await Query<Profile>($$"""profile_my(ID: "#id") { DailyReward {{DailyRewardData}} }""");
        // Reached after an absorbed failure too, since Request then returns null instead of
        // throwing.
        _Log("QueryDailyReward finish");
    }

    /// <summary>
    /// Drops the result, so whoever must know whether the list came calls RefreshDailyQuests.
    /// </summary>
    public static Task QueryDailyQuests() => RefreshDailyQuests();

    /// <summary>Fetches the list; when its day is over, that of the new day.</summary>
    /// <returns>Whether it came.</returns>
    public static async Task<bool> RefreshDailyQuests(AbstractBackendDelegates? cb = null) =>
        (await Mutate<Profile>($$"""profile_daily_quests_renew(ID: "#id") { DailyQuestsNext DailyQuests {{DailyQuest}} }""", cb).SuppressThrow())
        .Value is not null;

    /// <summary>
    /// Throws when no answer came, so code after the await may count the quest as completed.
    /// </summary>
    public static Task CompleteDailyQuest(DailyQuestType questType) =>
        Change($$"""profile_daily_quest_complete(ID: "#id", Quest: {{questType}}) { RankRewarded Exp Silver Gold {{ChipsOfCurrentEvents}} }""");

    /// <summary>
    /// SilenceDelegates takes the place of the usual handler here, and a failure that it absorbs
    /// still reaches the caller as the exception from Needed.
    /// </summary>
    public static async Task ProgressPlayTimeQuest(long seconds) => Needed(await Mutate<Profile>(
        $$"""profile_daily_quests_playtime(ID: "#id", SecondsAdd: {{seconds}}) { RankRewarded Exp }""", SilenceDelegates.Default));
}
