/*
 * Gives the client its whole profile, and makes one at the first login. Login creates a missing
 * player, insists on the current version, renews quests and mail, and has WithTournaments add
 * today's tournaments before the profile goes out. A player refused for an old version gets past
 * that check after profile_migration has raised the number.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Hands out whole profiles, and makes those of new players.</summary>
static class LoginResolvers
{
    public static void Register(OperationTable table)
    {
        table["profile_login"] = (context, args) => Login(context, args.Text("Device"));
        table["profile_migration"] = (context, _) =>
        {
            // A caller without a player has nothing to raise and gets the same empty answer.
            if (context.HasPlayer)
                context.Player.Version = Player.CurrentVersion;
            return Array.Empty<string>();
        };
        table["profile_my"] = (context, _) => WithTournaments(context);
        table["profile_delete"] = (context, _) => Delete(context);
        table["config_static_gz_base64"] = (context, _) => context.Economy.Packed.Body;
        // Nothing in the documents depends on the platform here.
        table["config_dynamic"] = (_, _) => "{}";
    }

    static Profile Login(RequestContext context, string device)
    {
        if (!context.HasPlayer)
            Create(context, device);
        var player = context.Player;
        // Checked before the steps below touch the profile, so a login with an older one stops
        // here.
        if (player.Version < Player.CurrentVersion)
            throw new Refusal("Profile migration required", "The profile must be brought to a newer form.");

        QuestResolvers.Renew(context);
        MailResolvers.Welcome(context);
        player.Profile.LastLogin = context.Now;
        return WithTournaments(context);
    }

    static void Create(RequestContext context, string device)
    {
        var profile = context.Economy.NewProfile();
        profile.ID = context.NewProfileId().ToString();
        profile.Created = context.Now;
        (profile.AppleId, profile.AppsFlyer) = ("", "");
        // From here on the context has a player, which Login reads right after this call.
        context.Attach(new Player { Profile = profile });
        // After its player was deleted, a device has none until now.
        if (Accounts.IsDeviceId(device) && !context.Services.Accounts.HasPlayer(device))
            context.Services.Accounts.GiveDevice(device, context.Caller.Identity);
    }

    /// <summary>
    /// The tournaments are worked out anew for each answer, so a profile handed out by login or
    /// profile_my shows those of today.
    /// </summary>
    static Profile WithTournaments(RequestContext context)
    {
        context.Profile.DailyTournamentsInfoCurrent = TournamentResolvers.Today(context);
        return context.Profile;
    }

    /// <summary>
    /// The profile id and the identity are read from the context, so Detach has to come last.
    /// </summary>
    static string Delete(RequestContext context)
    {
        context.Services.Results.Forget(context.Profile.ID);
        context.Services.Players.Delete(context.Caller.Identity);
        context.Services.Accounts.Forget(context.Caller.Identity);
        context.Detach();
        return "";
    }
}
