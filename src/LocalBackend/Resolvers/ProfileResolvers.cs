/*
 * Handles what a player sets or reports about themselves: name, avatar, lessons, statistics, teams
 * and reports. Register ties each operation name to a handler that reads its arguments, checks
 * them, changes context.Profile and answers, mostly with that profile. A refusal is thrown before
 * the handler has changed anything, so a refused request leaves the profile as it was.
 * RenewAvatars is called from outside, after a won story race, and writes the list that SetAvatar
 * later checks against.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Names;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>How the player appears to others, what the tutorial has taught, and what the client reports about itself.</summary>
static class ProfileResolvers
{
    const int LastTutorialStep = 11;
    /// <summary>
    /// Used in two ways: longer AppsFlyer data is ignored whole, while a longer report is cut to
    /// this length.
    /// </summary>
    const int MaxReportLength = 4096;
    const int MaxTeamName = 64;
    const int MaxReports = 5_000;

    public static void Register(OperationTable table)
    {
        table["profile_nickname"] = (context, args) => Rename(context, args.Text("Nickname"));
        table["profile_avatar_set"] = (context, args) => SetAvatar(context, args.Text("AvatarFace"), args.Text("AvatarFrame"), args.Text("AvatarBadge"));
        table["profile_tutorial_step"] = (context, args) =>
        {
            // A lower step than before is right, too: lessons can be repeated.
            if (args.Number("Step") is < 0 or > LastTutorialStep)
                throw Refusal.OutOfStep("there is no such lesson");
            context.Profile.TutorialStep = args.Number("Step");
            // Nobody wants to learn it all again.
            context.Services.SavedGame.AskForCopy();
            MailResolvers.Welcome(context);
            return "OK";
        };
        table["profile_appsflyer"] = (context, args) =>
        {
            // Data that is too long leaves the old value in place, and the client still gets its
            // profile rather than an error.
            if (args.Text("Data").Length <= MaxReportLength)
                context.Profile.AppsFlyer = args.Text("Data");
            return context.Profile;
        };
        table["profile_game_statistics_update"] = (context, args) => UpdateStatistics(context, args.Record("GameStatistics"));
        table["profile_team_create"] = (context, args) =>
        {
            if (args.Text("TeamName").Length > MaxTeamName)
                throw Refusal.OutOfStep("the name is too long");
            // Each request makes a new ID, so asking twice publishes two teams, even under the
            // same name.
            var team = new Team(Guid.NewGuid().ToString(), args.Text("TeamName"), args.Text("TeamAccess"));
            context.Services.Subscriptions.Publish("profile_team_created", team);
            return team;
        };
        table["profile_analytic"] = (context, args) => Report(context, "event", $"{args.Text("EventName")} {args.Text("EventParamJson")}");
        table["profile_player_complain"] = (context, args) =>
            Report(context, "complaint", $"{args.Text("Reason")} {args.Text("PlayerToID")} {args.Text("AdditionalData")}");
    }

    /// <summary>Faces, frames and badges come with the tiers.</summary>
    public static void RenewAvatars(RequestContext context)
    {
        // The comparison below includes lower tiers: at tier 3, items for tiers 1, 2 and 3 are
        // listed. The list is built anew each time, not added to.
        var tier = (int)Career.HighestTier(context);
        context.Profile.AvatarInfo = new AvatarInfo
        {
            AvailableItems = [.. context.Rows.Avatars.Where(element => element.TierForUnlock <= tier).Select(element => element.ItemName)],
        };
    }

    static Profile Rename(RequestContext context, string nickname)
    {
        if (!NicknameRules.IsName(nickname))
            throw new Refusal("NicknameError", "This name has letters or a length that cannot be used.");
        if (!ForbiddenWords.IsPhraseAcceptable(nickname, context.Services.Files.BadWords))
            throw new Refusal("NicknameError", "This name cannot be used.");
        // Who never heard the answer and asks again does not pay again.
        if (nickname == context.Profile.Nickname)
            return context.Profile;
        // The first name is free.
        var price = context.Profile.Nickname.Length == 0 ? 0 : context.Rows.Globals.NicknameChangeGold;
        // With a price of 50, 49 gold is refused and 50 is enough. A first name costs 0, so it
        // passes with an empty purse.
        if (context.Profile.Gold < price)
            throw new Refusal("NicknameError", "There is not enough gold for a new name.");
        // The price depends on whether the old name is empty, so it has to be worked out before
        // the new name is stored.
        Wallet.ChargeGold(context, price);
        context.Profile.Nickname = nickname;
        return context.Profile;
    }

    static Profile SetAvatar(RequestContext context, string face, string frame, string badge)
    {
        foreach (var (element, kind) in new[] { (face, "face"), (frame, "frame"), (badge, "badge") })
        {
            // All three kinds share one list of available items. The prefix keeps a frame from
            // being worn as a face, and names of faces begin with "avatar", not "face".
            var prefix = kind == "face" ? "avatar" : kind;
            if (!element.StartsWith(prefix, StringComparison.Ordinal) || !context.Profile.AvatarInfo.AvailableItems!.Contains(element))
                throw new Refusal("AvatarItemNotAvailableException", $"Avatar {kind} not available");
        }
        // Reached only when all three parts have passed, so an avatar is never changed by halves.
        context.Profile.Avatar = new Avatar { Face = face, Frame = frame, Badge = badge };
        return context.Profile;
    }

    /// <summary>The client counts these for the profile window only; they can but grow.</summary>
    static Profile UpdateStatistics(RequestContext context, Arguments counts)
    {
        // Taken by reference, so the lines below write straight into the profile and nothing has
        // to be stored back.
        ref var statistics = ref context.Profile.GameStatistics;
        // With 500 stored, a report of 300 changes nothing and one of 800 makes it 800. Late or
        // repeated reports therefore do no harm to the count.
        statistics.SilverEarned = Math.Max(statistics.SilverEarned, counts.Number("SilverEarned"));
        statistics.TrucksOwned = Math.Max(statistics.TrucksOwned, counts.Number("TrucksOwned"));
        statistics.TotalPlayingTime = Math.Max(statistics.TotalPlayingTime, counts.Number("TotalPlayingTime"));
        statistics.TuningTime = Math.Max(statistics.TuningTime, counts.Number("TuningTime"));
        return context.Profile;
    }

    /// <summary>
    /// Events and complaints share one table, and with it one limit on the number of rows.
    /// </summary>
    static string Report(RequestContext context, string kind, string text)
    {
        var store = context.Services.Store;
        store.Run("INSERT INTO reports (time, player, kind, text) VALUES (?1, ?2, ?3, ?4)",
            context.Now, context.Profile.ID, kind, text.Length > MaxReportLength ? text[..MaxReportLength] : text);
        // Goes by ID, not by counting: when the newest is 5200, everything up to 200 is deleted
        // and 201 to 5200 stay. Up to 5000 the limit is 0 or less, and no positive ID is touched.
        store.Run("DELETE FROM reports WHERE id <= (SELECT max(id) FROM reports) - ?1", MaxReports);
        return "OK";
    }
}
