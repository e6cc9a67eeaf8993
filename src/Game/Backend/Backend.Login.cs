/*
 * Signs the player in and updates older profiles. Login sends the device id and the game version,
 * receives the whole profile in one answer, checks it, and then sets the server clock and the
 * values that the profile does not bring along itself. Migration is a request of its own, whose
 * terms go back to the caller. Both turn off the check of the user id, and the id of the profile
 * comes only with the answer to Login.
 */
using Drayline.Profiles;

namespace Drayline.Server;

public static partial class Backend
{
    /// <summary>Only our own backend knows the field; for any other the local shop stays closed.</summary>
    static string LocalReceipts => AWS.CloudSettings.Current.OutsideHost(Debug.IsDebugMode).Length == 0 ? "AcceptsLocalReceipts" : "";

    /// <summary>Fetches the whole profile and sets the server's clock.</summary>
    public static async Task Login()
    {
        // GraphQL returns only what is listed, so a new field of Profile stays at its default
        // after the login until it is named here too. LocalReceipts adds one more name or nothing
        // at all.
        var profile = Needed(await Request<Profile>($$"""
            mutation { profile_login(Device: {{Quote(Platform.Device.Id)}}, Version: {{Quote(Platform.Application.Version)}}) {
                ID Created Timestamp SelectedTruckId Gold Silver RankRewarded LastLogin
                {{FuelState}}
                DailyReward {{DailyRewardData}}
                HighStakes {{HighStakesData(updateRewards: true)}}
                DailyTournaments {
                    Brand ConfigKey TrailerPrefabName Distance StartTime CooldownTime FinishTime ExpireTime Rewarded SceneName Tier
                    Time ID Version
                }
                DailyTournamentsInfoCurrent {{DailyTournamentInfoCurrent}}
                Items { ItemId Count }
                Trucks {{Truck}}
                Progress { Tier LadderUID StoryUID }
                Exp FreeChestNext AdChestNext TutorialStep FacebookID AppleId GoogleId AppsFlyer Nickname
                Avatar {{Avatar}} AvatarInfo {{AvatarInfo}}
                DailyQuestsNext DailyQuests {{DailyQuest}}
                MailBox {{MailBoxMessage}}
                InAppTransactionIds {{LocalReceipts}}
                GameStatistics {
                    SilverEarned TrucksOwned TotalPlayingTime TuningTime RacesLost RacesWon TimeEighthMileMs TimeQuarterMileMs
                }
                Offers {{Offers}} LoyaltyRewards {{LoyaltyRewards}} Safe {{Safe}}
                {{Events}}
            } }
            """, checkUserId: false));
        // Needed deals with a missing profile, this with one that has no id. It stands before the
        // clock is set, so a useless answer changes nothing.
        if (string.IsNullOrEmpty(profile.ID))
            throw new InvalidDataException("The login brought no profile.");
        _logger.Log("Profile loaded: {0}", profile);
        Services.ClientServerTimer.SetInitialServerTime(profile.Timestamp);
        // Matches the selection above, which asks for both DailyTournaments and
        // DailyTournamentsInfoCurrent.
        profile.DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.InfoAndRegistered;
        // Worked out here, not sent: a profile without a single truck counts as new.
        profile.IsNew = profile.Trucks.Count == 0;
    }

    /// <summary>Brings a profile of an older game into the present form.</summary>
    /// <returns>Text terms of what has changed for the player.</returns>
    public static async Task<string[]?> Migration()
    {
        var terms = await Request<string[]>("mutation { profile_migration }", checkUserId: false);
        // Null and an empty list look alike in the log, but are returned as they came.
        _Log("Migrated: terms: " + (terms is { Length: > 0 } ? string.Join(',', terms) : "Empty"));
        return terms;
    }
}
