/*
 * Ties installations and social accounts to players. Signing in turns a device ID into its player
 * and a login token. Connecting links a social account to the caller or, if another player owns
 * it, answers with that player and a token. Switching hands the caller's device to the account's
 * player. All of this goes through the shared Accounts store, while the profile keeps its own copy
 * of the account IDs.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.StandIns;

namespace Drayline.LocalBackend.Desks;

/// <summary>Which player an installation belongs to, and the social accounts that lead back to a player.</summary>
static class SignInDesk
{
    public static void Open(OperationTable table)
    {
        // PrevUserId counts for nothing: to know the name of an identity is no proof of owning it.
        table["auth"] = (visit, ask) => SignIn(visit, ask.Text("DeviceId"));
        table["auth_device_forget"] = (visit, ask) =>
        {
            // Null leaves the device without a player.
            visit.Parts.Accounts.GiveDevice(OwnDevice(visit, ask), null);
            return "";
        };
        table["profile_facebook_connect"] = (visit, ask) => Connect(visit, Account(visit, SocialNetwork.Facebook, ask.Text("AccessToken")));
        table["profile_apple_signin_connect"] = (visit, ask) => Connect(visit, Account(visit, SocialNetwork.Apple, ask.Text("IdToken")));
        table["profile_google_signin_connect"] = (visit, ask) => Connect(visit, Account(visit, SocialNetwork.Google, ask.Text("AuthCode")));
        table["facebook_device_switch"] = (visit, ask) => Switch(visit, ask, Account(visit, SocialNetwork.Facebook, ask.Text("AccessToken")));
        table["apple_signin_device_switch"] = (visit, ask) => Switch(visit, ask, Account(visit, SocialNetwork.Apple, ask.Text("IdToken")));
        table["google_signin_device_switch"] = (visit, ask) => Switch(visit, ask, Account(visit, SocialNetwork.Google, ask.Text("AuthCode")));
        table["facebook_unlink"] = (visit, _) =>
        {
            // The link and the ID in the profile are separate records, so both have to be cleared.
            visit.Parts.Accounts.Unlink(visit.Caller.Identity, SocialNetwork.Facebook);
            visit.Profile.FacebookID = "";
            return "";
        };
        // No client sends this any more; it changes nothing.
        table["profile_facebook_reconnect"] = (visit, _) => visit.Profile;
    }

    static Link SignIn(Visit visit, string device)
    {
        // A caller who is already signed in as a player is refused here, and so is a malformed
        // device ID.
        if (!visit.Caller.IsGuest || !Accounts.IsDeviceId(device))
            throw Refusal.OutOfStep("only an installation can sign in");
        var player = visit.Parts.Accounts.PlayerOf(device);
        return new Link(player, visit.Parts.Passes.LoginToken(player, visit.Time), false);
    }

    static Link Connect(Visit visit, SocialAccount account)
    {
        var accounts = visit.Parts.Accounts;
        var me = visit.Caller.Identity;
        // True if the caller is linked to a different account of the same network; being linked to
        // this one does not count.
        var hasAnother = accounts.AccountOf(me, account.Network) is { } linked && linked != account.Id;
        var owner = accounts.PlayerOf(account);
        // The account leads to another player. Nothing is changed: the answer names that player
        // and carries a token for them.
        if (owner is not null && owner != me)
            return new Link(owner, visit.Parts.Passes.LoginToken(owner, visit.Time), hasAnother);
        // One account per network: a second one is reported back, not put in place of the first.
        if (hasAnother)
            return new Link("", "", true);

        // If the caller already owns the account, only the ID in the profile is written again.
        if (owner is null)
            accounts.Link(account, me);
        switch (account.Network)
        {
            case SocialNetwork.Facebook: visit.Profile.FacebookID = account.Id; break;
            case SocialNetwork.Apple: visit.Profile.AppleId = account.Id; break;
            case SocialNetwork.Google: visit.Profile.GoogleId = account.Id; break;
        }
        return new Link("", "", false);
    }

    static string Switch(Visit visit, Arguments ask, SocialAccount account)
    {
        // Only the device moves; the caller's profile stays as it is. The next SignIn with this
        // device finds the new player.
        var player = visit.Parts.Accounts.PlayerOf(account) ?? throw Refusal.OutOfStep("the account has no player");
        visit.Parts.Accounts.GiveDevice(OwnDevice(visit, ask), player);
        return "";
    }

    /// <summary>
    /// Forgetting and switching both pass through here, so a caller can only move a device that is
    /// their own.
    /// </summary>
    static string OwnDevice(Visit visit, Arguments ask) =>
        visit.Parts.Accounts.Owns(visit.Caller.Identity, ask.Text("DeviceId"))
            ? ask.Text("DeviceId")
            : throw Refusal.OutOfStep("the device belongs to somebody else");

    /// <summary>
    /// Needs both the option and a token that TestSignIn knows; any other sign-in is refused,
    /// whatever the network.
    /// </summary>
    static SocialAccount Account(Visit visit, SocialNetwork network, string token) =>
        visit.Parts.Options.AcceptsStandIns && TestSignIn.AccountOf(token) is { } account
            ? new SocialAccount(network, account)
            : throw new Refusal("SocialAccessCheckError", "The account's sign-in was not accepted.");
}
