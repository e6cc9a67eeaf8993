/*
 * Draws a player's daily challenges, counts progress on them and pays their rewards. Renew
 * replaces the list once the stamp DailyQuestsNext is reached. Between renewals, Count moves the
 * challenge of one type and sets its Completed flag. Reward pays a completed challenge once and
 * counts that towards CompleteAll. List and stamp live in the profile, so whatever is counted
 * before Renew runs goes to the old list.
 */
using Drayline.Config;
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>The challenges of the day.</summary>
static class QuestDesk
{
    const int DrawnQuests = 3;

    static readonly DailyQuestType[] Drawable =
    [
        DailyQuestType.LoginCount, DailyQuestType.WinCount, DailyQuestType.PerfectStartCount, DailyQuestType.PerfectShiftCount,
        DailyQuestType.SilverSpend, DailyQuestType.PartsChestCount, DailyQuestType.RepaintCount,
    ];

    public static void Open(OperationTable table)
    {
        table["profile_daily_quests_renew"] = (visit, _) =>
        {
            Renew(visit);
            return visit.Profile;
        };
        table["profile_daily_quest_complete"] = (visit, ask) => Reward(visit, ask.Choice<DailyQuestType>("Quest"));
        table["profile_daily_quests_playtime"] = (visit, ask) => AddPlayTime(visit, ask.LongNumber("SecondsAdd"));
    }

    /// <summary>Only here, and not at midnight, so that a reward can still be taken just after it.</summary>
    public static void Renew(Visit visit)
    {
        var profile = visit.Profile;
        if (!visit.IsReached(profile.DailyQuestsNext))
            return;
        // Seeded with player and day. The shuffle and the part drawn in Make share this generator,
        // so changing their order changes the draw.
        var chance = Visit.Chance($"{profile.ID}/quests/{visit.Today}");
        // Repainting is left out unless the player owns a paintable truck. ToArray also makes a
        // copy, so the shuffle does not disturb Drawable.
        var drawable = Drawable.Where(type => type != DailyQuestType.RepaintCount || visit.Trucks.Any(truck => visit.Economy.DataOf(truck).isPaintable)).ToArray();
        chance.Shuffle(drawable);
        profile.DailyQuestsNext = visit.Midnight;
        // Gives five challenges: CompleteAll, PlayTime, then the three drawn.
        profile.DailyQuests = [.. drawable.Take(DrawnQuests).Prepend(DailyQuestType.PlayTime).Prepend(DailyQuestType.CompleteAll).Select(type => Make(visit, chance, type))];
        // Must follow the new list, or the login would count for the old one.
        Count(visit, DailyQuestType.LoginCount);
    }

    /// <summary>
    /// A type that was not drawn today is ignored, so callers need not check first.
    /// </summary>
    public static void Count(Visit visit, DailyQuestType type, int count = 1)
    {
        var quest = visit.Profile.DailyQuests.Find(quest => quest.Type == type);
        if (quest is null)
            return;
        quest.Progress += count;
        // The client counts these two by itself and does not stop at the goal.
        if (type is not (DailyQuestType.CompleteAll or DailyQuestType.RepaintCount))
            quest.Progress = Math.Min(quest.Progress, quest.Goal);
        quest.Completed = quest.Progress >= quest.Goal;
    }

    static DailyQuestServerData Make(Visit visit, Random chance, DailyQuestType type)
    {
        var rules = visit.Settings.Quests;
        // The tier at the time of the draw fixes goal and reward for the whole day.
        var tier = (int)Career.HighestTier(visit);
        return new DailyQuestServerData
        {
            Type = type,
            Goal = rules.Goals[type] * (type == DailyQuestType.SilverSpend ? tier : 1),
            Reward = type == DailyQuestType.CompleteAll
                ? new ChestContains { Gold = rules.AllGold, Items = [ChestDesk.DrawPart(visit, chance)] }
                : new ChestContains { Silver = rules.SilverPerTier * tier },
        };
    }

    static Profile Reward(Visit visit, DailyQuestType type)
    {
        var quest = visit.Profile.DailyQuests.Find(quest => quest.Type == type);
        if (quest is not { Completed: true, Rewarded: false })
            throw Refusal.OutOfStep("the challenge has no reward to take");
        quest.Rewarded = true;
        Count(visit, DailyQuestType.CompleteAll);
        Purse.Give(visit, quest.Reward);
        return visit.Profile;
    }

    static Profile AddPlayTime(Visit visit, long seconds)
    {
        // The day of the challenges, which may be yesterday. It begins as early as it counts as reached.
        var secondsOfDay = visit.Reached - (visit.Profile.DailyQuestsNext - Visit.DaySeconds);
        // Play time cannot outgrow the day: with 7200 seconds passed and 6000 counted, a report of
        // 3000 adds 1200. A negative report adds nothing.
        var played = visit.Profile.DailyQuests.Find(quest => quest.Type == DailyQuestType.PlayTime)?.Progress ?? 0;
        Count(visit, DailyQuestType.PlayTime, (int)Math.Clamp(seconds, 0, Math.Max(0, secondsOfDay - played)));
        return visit.Profile;
    }
}
