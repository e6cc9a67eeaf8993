/*
 * Handles the player's name and avatar, the tutorial step, statistics, new teams and the reports
 * of the client. Most handlers check the whole request first and then change the profile.
 * SetAvatar depends on RenewAvatars, which fills the list of elements the player may wear. Reports
 * go to a table in the store that is kept to a fixed length.
 */
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Names;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>How the player appears to others, what the tutorial has taught, and what the client reports about itself.</summary>
static class PersonDesk
{
    const int LastTutorialStep = 11;
    const int MaxReportLength = 4096;
    const int MaxTeamName = 64;
    const int MaxReports = 5_000;

    public static void Open(OperationTable table)
    {
        table["profile_nickname"] = (visit, ask) => Rename(visit, ask.Text("Nickname"));
        table["profile_avatar_set"] = (visit, ask) => SetAvatar(visit, ask.Text("AvatarFace"), ask.Text("AvatarFrame"), ask.Text("AvatarBadge"));
        table["profile_tutorial_step"] = (visit, ask) =>
        {
            // A lower step than before is right, too: lessons can be repeated.
            if (ask.Number("Step") is < 0 or > LastTutorialStep)
                throw Refusal.OutOfStep("there is no such lesson");
            visit.Profile.TutorialStep = ask.Number("Step");
            return "OK";
        };
        table["profile_appsflyer"] = (visit, ask) =>
        {
            // Data that is too long is dropped without a refusal, and the earlier value stays.
            if (ask.Text("Data").Length <= MaxReportLength)
                visit.Profile.AppsFlyer = ask.Text("Data");
            return visit.Profile;
        };
        table["profile_game_statistics_update"] = (visit, ask) => UpdateStatistics(visit, ask.Record("GameStatistics"));
        table["profile_team_create"] = (visit, ask) =>
        {
            if (ask.Text("TeamName").Length > MaxTeamName)
                throw Refusal.OutOfStep("the name is too long");
            var team = new Team(Guid.NewGuid().ToString(), ask.Text("TeamName"), ask.Text("TeamAccess"));
            // The team is not written to the profile; it goes out as news and back to the caller.
            visit.Parts.News.Tell("profile_team_created", team);
            return team;
        };
        table["profile_analytic"] = (visit, ask) => Report(visit, "event", $"{ask.Text("EventName")} {ask.Text("EventParamJson")}");
        table["profile_player_complain"] = (visit, ask) =>
            Report(visit, "complaint", $"{ask.Text("Reason")} {ask.Text("PlayerToID")} {ask.Text("AdditionalData")}");
    }

    /// <summary>Faces, frames and badges come with the tiers.</summary>
    public static void RenewAvatars(Visit visit)
    {
        // The tier's number is compared with TierForUnlock, and the list is built anew each time.
        var tier = (int)Career.HighestTier(visit);
        visit.Profile.AvatarInfo = new AvatarInfo
        {
            AvailableItems = [.. visit.Rows.Avatars.Where(element => element.TierForUnlock <= tier).Select(element => element.ItemName)],
        };
    }

    static Profile Rename(Visit visit, string nickname)
    {
        if (!NicknameRules.HasRightLength(nickname) || !nickname.All(NicknameRules.IsAllowed))
            throw new Refusal("NicknameError", "This name has letters or a length that cannot be used.");
        if (!ForbiddenWords.IsPhraseAcceptable(nickname, visit.Parts.Files.BadWords))
            throw new Refusal("NicknameError", "This name cannot be used.");
        // The first name is free.
        var price = visit.Profile.Nickname.Length == 0 ? 0 : visit.Rows.Globals.NicknameChangeGold;
        // Checked ahead of ChargeGold so that a lack of gold is reported as a NicknameError, like
        // the other reasons a name is turned down.
        if (visit.Profile.Gold < price)
            throw new Refusal("NicknameError", "There is not enough gold for a new name.");
        Purse.ChargeGold(visit, price);
        visit.Profile.Nickname = nickname;
        return visit.Profile;
    }

    /// <summary>
    /// The three elements are checked before any is set, so one wrong element leaves the old avatar
    /// whole.
    /// </summary>
    static Profile SetAvatar(Visit visit, string face, string frame, string badge)
    {
        foreach (var (element, kind) in new[] { (face, "face"), (frame, "frame"), (badge, "badge") })
        {
            // The names of faces begin with "avatar", those of frames and badges with their own
            // kind. The prefix keeps an unlocked frame from being worn as a badge.
            var prefix = kind == "face" ? "avatar" : kind;
            if (!element.StartsWith(prefix, StringComparison.Ordinal) || !visit.Profile.AvatarInfo.AvailableItems!.Contains(element))
                throw new Refusal("AvatarItemNotAvailableException", $"Avatar {kind} not available");
        }
        visit.Profile.Avatar = new Avatar { Face = face, Frame = frame, Badge = badge };
        return visit.Profile;
    }

    /// <summary>The client counts these for the profile window only; they can but grow.</summary>
    static Profile UpdateStatistics(Visit visit, Arguments counts)
    {
        ref var statistics = ref visit.Profile.GameStatistics;
        // Each count is compared on its own: with 120 stored, a report of 90 leaves 120. Late or
        // repeated reports therefore do no harm.
        statistics.SilverEarned = Math.Max(statistics.SilverEarned, counts.Number("SilverEarned"));
        statistics.TrucksOwned = Math.Max(statistics.TrucksOwned, counts.Number("TrucksOwned"));
        statistics.TotalPlayingTime = Math.Max(statistics.TotalPlayingTime, counts.Number("TotalPlayingTime"));
        statistics.TuningTime = Math.Max(statistics.TuningTime, counts.Number("TuningTime"));
        return visit.Profile;
    }

    static string Report(Visit visit, string kind, string text)
    {
        var store = visit.Parts.Store;
        // A longer text is cut to its first 4096 characters, not refused.
        store.Run("INSERT INTO reports (time, player, kind, text) VALUES (?1, ?2, ?3, ?4)",
            visit.Now, visit.Profile.ID, kind, text.Length > MaxReportLength ? text[..MaxReportLength] : text);
        // Keeps the newest reports by ID, for all players together. With 5200 as the highest ID,
        // those up to 200 go and 201 to 5200 stay. The insert comes first, so there is a highest
        // ID to count from.
        store.Run("DELETE FROM reports WHERE id <= (SELECT max(id) FROM reports) - ?1", MaxReports);
        return "OK";
    }
}
