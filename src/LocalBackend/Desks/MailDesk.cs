/*
 * Opens letters and redeems codes. Redeem puts a new letter into the mailbox without paying
 * anything; its contents reach the player when Read takes the letter out.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Letters, and the codes that bring them.</summary>
static class MailDesk
{
    public static void Open(OperationTable table)
    {
        table["profile_mailbox_read"] = (visit, ask) => Read(visit, ask.Text("MBMUID"));
        table["profile_redeem_code"] = (visit, ask) => Redeem(visit, ask.Text("RedeemCodeID").ToUpperInvariant());
    }

    static Gain Read(Visit visit, string id)
    {
        var letter = visit.Profile.MailBox.Find(letter => letter.MBMUID == id) ?? throw Refusal.OutOfStep("there is no such letter");
        // The letter leaves the mailbox as it is opened, so its contents cannot be collected
        // twice.
        visit.Profile.MailBox.Remove(letter);
        return new Gain(visit.Profile, Purse.Give(visit, letter.Contains));
    }

    static NewLetter Redeem(Visit visit, string code)
    {
        var known = visit.Economy.Codes.Find(row => string.Equals(row.Code, code, StringComparison.OrdinalIgnoreCase));
        // The last day itself still counts, by the UTC date.
        if (known is null || DateOnly.FromDateTime(visit.Time.UtcDateTime) > known.LastDay)
            throw new Refusal("RedeemCodeNotExistsException", "There is no such code.");
        // Open has put the code in capitals, so different spellings of one code meet the same
        // entry here.
        if (visit.Player.UsedCodes.Contains(code))
            throw new Refusal("RedeemCodeAlreadyUsedException", "The code was used already.");
        visit.Player.UsedCodes.Add(code);
        var letter = Write(visit, visit.Economy.Letters[known.Letter]);
        visit.Profile.MailBox.Add(letter);
        return new NewLetter(visit.Profile, letter);
    }

    /// <summary>
    /// The patterns are shared by all players, so the letter gets its own ID and its own copies of
    /// the list and the contents.
    /// </summary>
    static MailBoxMessageServerData Write(Visit visit, MailBoxMessageServerData pattern) => new()
    {
        MBMUID = Guid.NewGuid().ToString(),
        Timestamp = visit.Now,
        Important = pattern.Important,
        Title = pattern.Title,
        Text = pattern.Text,
        PicUrl = pattern.PicUrl,
        Type = pattern.Type,
        AffectedTruckList = [.. pattern.AffectedTruckList],
        Contains = Purse.Copy(pattern.Contains),
    };
}
