/*
 * Decides which player a device belongs to and ties social accounts to players. A guest signs in
 * with a device ID and gets a login token for its player. The connect operations link an account
 * to the caller, or answer with a token for the player who already owns it; the switch operations
 * move the caller's device to that player. Each social operation that takes a token first passes
 * it through Account, which refuses what it cannot recognise.
 */
using System.Buffers.Text;
using System.Text;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.StandIns;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Which player an installation belongs to, and the social accounts that lead back to a player.</summary>
static class SignInResolvers
{
    public static void Register(OperationTable table)
    {
        // PrevUserId counts for nothing: to know the name of an identity is no proof of owning it.
        table["auth"] = (context, args) => SignIn(context, args.Text("DeviceId"));
        table["auth_device_forget"] = (context, args) =>
        {
            // With null the device is given to nobody. OwnDevice runs first and throws if it is
            // not the caller's.
            context.Services.Accounts.GiveDevice(OwnDevice(context, args), null);
            return "";
        };
        table["profile_facebook_connect"] = (context, args) => Connect(context, Account(context, SocialNetwork.Facebook, args.Text("AccessToken")));
        table["profile_apple_signin_connect"] = (context, args) => Connect(context, Account(context, SocialNetwork.Apple, args.Text("IdToken")));
        table["profile_google_signin_connect"] = (context, args) => Connect(context, Account(context, SocialNetwork.Google, args.Text("AuthCode")));
        table["facebook_device_switch"] = (context, args) => Switch(context, args, Account(context, SocialNetwork.Facebook, args.Text("AccessToken")));
        table["apple_signin_device_switch"] = (context, args) => Switch(context, args, Account(context, SocialNetwork.Apple, args.Text("IdToken")));
        table["google_signin_device_switch"] = (context, args) => Switch(context, args, Account(context, SocialNetwork.Google, args.Text("AuthCode")));
        table["facebook_unlink"] = (context, _) =>
        {
            // The link and the ID in the profile are kept apart, so both have to go.
            context.Services.Accounts.Unlink(context.Caller.Identity, SocialNetwork.Facebook);
            context.Profile.FacebookID = "";
            return "";
        };
        // No client sends this any more; it changes nothing.
        table["profile_facebook_reconnect"] = (context, _) => context.Profile;
    }

    static Link SignIn(RequestContext context, string device)
    {
        // Only a caller without a player yet may sign in, and only with a well-formed device ID.
        if (!context.Caller.IsGuest || !Accounts.IsDeviceId(device))
            throw Refusal.OutOfStep("only an installation can sign in");
        var player = context.Services.Accounts.SignIn(device);
        return new Link(player, context.Services.Tokens.LoginToken(player, context.Time), false);
    }

    static Link Connect(RequestContext context, SocialAccount account)
    {
        var accounts = context.Services.Accounts;
        var me = context.Caller.Identity;
        // True only for a different account of the same network; connecting the same one again is
        // no conflict.
        var hasAnother = accounts.AccountOf(me, account.Network) is { } linked && linked != account.Id;
        var owner = accounts.PlayerOf(account);
        // The account leads to somebody else: nothing is linked, and the caller gets a token for
        // that player instead.
        if (owner is not null && owner != me)
            return new Link(owner, context.Services.Tokens.LoginToken(owner, context.Time), hasAnother);
        // One account per network: the flag alone tells the client, and the old link stays.
        if (hasAnother)
            return new Link("", "", true);

        // The owner is now nobody or the caller. A second request skips the link but writes the
        // same ID to the profile again, so it can be repeated.
        if (owner is null)
            accounts.Link(account, me);
        switch (account.Network)
        {
            case SocialNetwork.Facebook: context.Profile.FacebookID = account.Id; break;
            case SocialNetwork.Apple: context.Profile.AppleId = account.Id; break;
            case SocialNetwork.Google: context.Profile.GoogleId = account.Id; break;
        }
        return new Link("", "", false);
    }

    static string Switch(RequestContext context, Arguments args, SocialAccount account)
    {
        // An unknown account is refused before the device is touched.
        var player = context.Services.Accounts.PlayerOf(account) ?? throw Refusal.OutOfStep("the account has no player");
        context.Services.Accounts.GiveDevice(OwnDevice(context, args), player);
        return "";
    }

    /// <summary>
    /// The device ID comes from the client, so without this check a caller could move or detach the
    /// device of another player.
    /// </summary>
    static string OwnDevice(RequestContext context, Arguments args) =>
        context.Services.Accounts.Owns(context.Caller.Identity, args.Text("DeviceId"))
            ? args.Text("DeviceId")
            : throw Refusal.OutOfStep("the device belongs to somebody else");

    static SocialAccount Account(RequestContext context, SocialNetwork network, string token) =>
        context.Services.Options.AcceptsStandIns && TestSignIn.AccountOf(Unwrap(token)) is { } account
            ? new SocialAccount(network, account)
            : throw new Refusal("SocialAccessCheckError", "The account's sign-in was not accepted.");

    /// <summary>A token that is bytes at its network comes as Base64.</summary>
    static string Unwrap(string token) => Base64.IsValid(token) ? Encoding.UTF8.GetString(Convert.FromBase64String(token)) : token;
}
