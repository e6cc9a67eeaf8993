/*
 * Logs players in, creating a profile at the first login, and serves the current profile, the
 * packed configuration, the version step and deletion. Login creates the player if needed, checks
 * the version, renews the quests and only then returns the profile with today's tournaments.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Hands out whole profiles, and makes those of new players.</summary>
static class LoginDesk
{
    public static void Open(OperationTable table)
    {
        table["profile_login"] = (visit, ask) => Login(visit, ask.Text("Device"));
        table["profile_migration"] = (visit, _) =>
        {
            // Migration only stamps the current version, which lets the next Login pass its check.
            // A caller without a player is answered the same way.
            if (visit.HasPlayer)
                visit.Player.Version = Player.CurrentVersion;
            return Array.Empty<string>();
        };
        table["profile_my"] = (visit, _) => WithTournaments(visit);
        table["profile_delete"] = (visit, _) => Delete(visit);
        table["config_static_gz_base64"] = (visit, _) => visit.Economy.Packed.Body;
        // Nothing in the documents depends on the platform here.
        table["config_dynamic"] = (_, _) => "{}";
    }

    static Profile Login(Visit visit, string device)
    {
        if (visit.Caller.IsGuest)
            throw Refusal.OutOfStep("an installation has no profile");
        if (!visit.HasPlayer)
            Create(visit, device);
        var player = visit.Player;
        if (player.Version < Player.CurrentVersion)
            throw new Refusal("Profile migration required", "The profile must be brought to a newer form.");

        QuestDesk.Renew(visit);
        player.Profile.LastLogin = visit.Now;
        return WithTournaments(visit);
    }

    static void Create(Visit visit, string device)
    {
        var profile = visit.Economy.NewProfile();
        profile.ID = Guid.NewGuid().ToString();
        profile.Created = visit.Now;
        (profile.AppleId, profile.AppsFlyer) = ("", "");
        // The visit must have its player before Login goes on, since the steps after Create read
        // visit.Player.
        visit.Enter(new Player { Profile = profile });
        // After its player was deleted, a device has none until now.
        if (Accounts.IsDeviceId(device) && !visit.Parts.Accounts.HasPlayer(device))
            visit.Parts.Accounts.GiveDevice(device, visit.Caller.Identity);
    }

    static Profile WithTournaments(Visit visit)
    {
        visit.Profile.DailyTournamentsInfoCurrent = TournamentDesk.Today(visit);
        return visit.Profile;
    }

    static string Delete(Visit visit)
    {
        // Results are filed under the profile's ID, so they go while the profile can still be
        // read. Player and account go by the caller's identity, and the visit lets go of the
        // player last.
        visit.Parts.Results.Forget(visit.Profile.ID);
        visit.Parts.Players.Delete(visit.Caller.Identity);
        visit.Parts.Accounts.Forget(visit.Caller.Identity);
        visit.Leave();
        return "";
    }
}
