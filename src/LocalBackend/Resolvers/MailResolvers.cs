/*
 * Handles the player's mailbox. Welcome and Redeem put letters in, both made by Write from a
 * pattern of the economy data; Read takes one out and hands over its contents through Wallet. The
 * flags and used codes that keep a letter from coming twice are stored with the player.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Letters, and the codes that bring them.</summary>
static class MailResolvers
{
    public static void Register(OperationTable table)
    {
        table["profile_mailbox_read"] = (context, args) => Read(context, args.Text("MBMUID"));
        // One spelling for all, so that a code typed in small letters is found among the used
        // ones.
        table["profile_redeem_code"] = (context, args) => Redeem(context, args.Text("RedeemCodeID").ToUpperInvariant());
    }

    /// <summary>The first letter comes once, when the lessons are over.</summary>
    public static void Welcome(RequestContext context)
    {
        // Without a pattern the flag stays unset, so the letter can still come at a later call.
        if (context.Player.HasBeenWelcomed || !Career.IsTaught(context) || !context.Economy.Letters.TryGetValue("Welcome", out var pattern))
            return;
        context.Player.HasBeenWelcomed = true;
        context.Profile.MailBox.Add(Write(context, pattern));
    }

    static Gain Read(RequestContext context, string id)
    {
        var letter = context.Profile.MailBox.Find(letter => letter.MBMUID == id) ?? throw Refusal.OutOfStep("there is no such letter");
        // Reading uses the letter up: a second request with the same id finds nothing and is
        // refused, so the contents are given once.
        context.Profile.MailBox.Remove(letter);
        return new Gain(context.Profile, Wallet.Give(context, letter.Contains));
    }

    static NewLetter Redeem(RequestContext context, string code)
    {
        var known = context.Economy.Codes.Find(row => string.Equals(row.Code, code, StringComparison.OrdinalIgnoreCase));
        // The last day itself still counts, measured in UTC. An expired code gets the same answer
        // as an unknown one.
        if (known is null || DateOnly.FromDateTime(context.Time.UtcDateTime) > known.LastDay)
            throw new Refusal("RedeemCodeNotExistsException", "There is no such code.");
        if (context.Player.UsedCodes.Contains(code))
            throw new Refusal("RedeemCodeAlreadyUsedException", "The code was used already.");
        context.Player.UsedCodes.Add(code);
        // The letter named by a code must exist among the patterns, since this lookup throws when
        // the key is missing.
        var letter = Write(context, context.Economy.Letters[known.Letter]);
        context.Profile.MailBox.Add(letter);
        return new NewLetter(context.Profile, letter);
    }

    /// <summary>
    /// Patterns serve more than one letter, so the truck list and the contents are copied.
    /// FitToTrucks replaces the items of the prize it is given, and without the copy it would
    /// change the pattern itself.
    /// </summary>
    public static MailBoxMessageServerData Write(RequestContext context, MailBoxMessageServerData pattern) => new()
    {
        MBMUID = Guid.NewGuid().ToString(),
        Timestamp = context.Now,
        Important = pattern.Important,
        Title = pattern.Title,
        Text = pattern.Text,
        PicUrl = pattern.PicUrl,
        Type = pattern.Type,
        AffectedTruckList = [.. pattern.AffectedTruckList],
        Contains = PrizeParts.FitToTrucks(context, Wallet.Copy(pattern.Contains ?? new())),
    };
}
