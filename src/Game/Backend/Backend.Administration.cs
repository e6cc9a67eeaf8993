/*
 * Sends the testers' changes to a profile as admin mutations, and deletes a profile. The
 * AdminProfileModify methods and AdminProfileClearOffers fill one field of a ProfileInput and
 * leave the request to Modify, together with the list of profile fields that the answer shall
 * bring back. A null answer becomes false there. ProfileDelete goes its own way: it first has the
 * backend delete the profile, and only then sets up the local one anew.
 */
using AWS;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Server;

// For testers, from the debug console. A refusal shows a message, and the result is false.
public static partial class Backend
{
    public static Task<bool> AdminProfileModifyProgress(string storyUID) =>
        Modify(new ProfileInput { story = storyUID }, "Progress { Tier StoryUID LadderUID }");

    public static Task<bool> AdminProfileClearOffers() => Modify(new ProfileInput { ClearOffers = true }, $"Offers {Offers}");

    public static Task<bool> AdminProfileModifyCurrency(int silver, int gold) =>
        Modify(new ProfileInput { Gold = gold, Silver = silver }, "Silver Gold");

    public static Task<bool> AdminProfileModifyFuel(int fuel) => Modify(new ProfileInput { fuel = fuel }, FuelState);

    /// <summary>
    /// Each item gets the full count, it is not shared out: three items and a count of 5 send three
    /// entries of 5.
    /// </summary>
    public static Task<bool> AdminProfileModifyInventory(List<ItemConfigServerData> items, int countPerSlotCategory) =>
        Modify(
            new ProfileInput
            {
                Items = [.. items.Select(item => new ItemInput { ItemId = item.ItemId, Count = countPerSlotCategory })],
            },
            "Items { ItemId Count }");

    public static Task<bool> AdminProfileModifyDailyRewardDay(int dailyRewardDay) =>
        Modify(new ProfileInput { daily_reward_day = dailyRewardDay }, "DailyReward { DayIndex Available Next }");

    public static Task<bool> AdminProfileModifyHighStakesRewardDay(int day) =>
        Modify(new ProfileInput { high_stakes_reward_day = day }, $"HighStakes {HighStakesData(updateRewards: true)}");

    /// <summary>
    /// In these texts single braces belong to GraphQL and double ones insert a value. The selection
    /// therefore comes without its outer braces: "Silver Gold" is sent as { Silver Gold }.
    /// </summary>
    static async Task<bool> Modify(ProfileInput changes, string selection) =>
        await Mutate<Profile>($$"""admin_profile_modify(ID: "#id", Profile: {{changes}}) { {{selection}} }""") is not null;

    public static async Task<bool> AdminProfileGetAllTrucks() =>
        await Mutate<Profile>("""admin_profile_all_trucks(ID: "#id") { ID }""") is not null;

    /// <summary>The game starts again with a new player. Fails when the profile stays.</summary>
    public static async Task ProfileDelete(string profileId)
    {
        // Has to come first: when it throws, the local profile and the credentials are still
        // untouched.
        Needed(await Request<string>(
            $$"""mutation { profile_delete(ID: {{Quote(profileId)}}) }""", checkUserId: true, null, CancellationToken.None));
        Managers.Profiles.Dispose();
        Managers.Profiles.Initialize();
        Credential.DropCachedCredentials();
        var told = LocalizationTerms.Windows_MessageBox.ProfileDeleted;
        // The exception is handed to the handler, not thrown, and nobody waits for it, so this
        // method may end before the handler does.
        _cb.HandleException(new BackendDesyncException(told) { Reason = told }, CancellationToken.None).RunLogged();
    }

    /// <summary>
    /// The access type is written without quotes, as a GraphQL enum value, so renaming a member of
    /// the C# enum changes the request.
    /// </summary>
    public static Task<Team?> ProfileTeamCreate(string teamName, TeamAccessType teamAccessType) =>
        Mutate<Team>($$"""
            profile_team_create(ID: "#id", TeamName: {{Quote(teamName)}}, TeamAccess: {{teamAccessType}}) { ID Name AccessType }
            """);
}
