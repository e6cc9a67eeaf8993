/*
 * Draws a player's challenges for the day, counts their progress and pays for them. Renew fills
 * Profile.DailyQuests once a day; after that, other resolvers report what happened through Count,
 * which ignores challenges that were not drawn. Reward pays a completed one and counts it towards
 * CompleteAll. DailyQuestsNext holds the end of the current day of challenges, and both Renew and
 * AddPlayTime rely on it.
 */
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>The challenges of the day.</summary>
static class QuestResolvers
{
    const int DrawnQuests = 3;

    /// <summary>
    /// CompleteAll and PlayTime are missing here because Renew adds them to each draw itself.
    /// </summary>
    static readonly DailyQuestType[] Drawable =
    [
        DailyQuestType.LoginCount, DailyQuestType.WinCount, DailyQuestType.PerfectStartCount, DailyQuestType.PerfectShiftCount,
        DailyQuestType.SilverSpend, DailyQuestType.PartsChestCount, DailyQuestType.RepaintCount,
    ];

    public static void Register(OperationTable table)
    {
        table["profile_daily_quests_renew"] = (context, _) =>
        {
            Renew(context);
            return context.Profile;
        };
        table["profile_daily_quest_complete"] = (context, args) => Reward(context, args.Choice<DailyQuestType>("Quest"));
        table["profile_daily_quests_playtime"] = (context, args) => AddPlayTime(context, args.LongNumber("SecondsAdd"));
    }

    /// <summary>Only here, and not at midnight, so that a reward can still be taken just after it.</summary>
    public static void Renew(RequestContext context)
    {
        var profile = context.Profile;
        if (!context.IsReached(profile.DailyQuestsNext))
            return;
        // Moved on before the check below, so a day that was drawn already gets its end set too,
        // while its list and progress stay.
        profile.DailyQuestsNext = context.Midnight;
        if (context.Player.QuestDays.Has(context.Today))
            return;
        context.Player.QuestDays.Add(context.Today);
        // The seed is made of player and day. Shuffle and Make take their numbers from the same
        // source one after the other, so changing their order changes the draw.
        var chance = RequestContext.Chance($"{profile.ID}/quests/{context.Today}");
        var drawable = Drawable.Where(type => CanBeDone(context, type)).ToArray();
        chance.Shuffle(drawable);
        // Gives five: CompleteAll, PlayTime and the three drawn. Five of the drawable types can be
        // done on any day, so there are always enough.
        profile.DailyQuests = [.. drawable.Take(DrawnQuests).Prepend(DailyQuestType.PlayTime).Prepend(DailyQuestType.CompleteAll).Select(type => Make(context, chance, type))];
        // Has to follow the new list, as Count looks there. If LoginCount was not drawn, nothing
        // happens.
        Count(context, DailyQuestType.LoginCount);
    }

    public static void Count(RequestContext context, DailyQuestType type, int count = 1)
    {
        var quest = context.Profile.DailyQuests.Find(quest => quest.Type == type);
        if (quest is null)
            return;
        // With a goal of 5 and a progress of 4, a count of 3 gives 7, is cut to 5 and completes
        // the challenge.
        quest.Progress += count;
        // The client counts these two by itself and does not stop at the goal.
        if (type is not (DailyQuestType.CompleteAll or DailyQuestType.RepaintCount))
            quest.Progress = Math.Min(quest.Progress, quest.Goal);
        quest.Completed = quest.Progress >= quest.Goal;
    }

    /// <summary>With what the player has, and before the day is over.</summary>
    static bool CanBeDone(RequestContext context, DailyQuestType type) => type switch
    {
        DailyQuestType.RepaintCount => context.Trucks.Any(truck => context.Economy.DataOf(truck).isPaintable && truck.Timers.TruckDelivery < context.Midnight),
        DailyQuestType.PartsChestCount => context.Profile.FreeChestNext < context.Midnight,
        _ => true,
    };

    static DailyQuestServerData Make(RequestContext context, Random chance, DailyQuestType type)
    {
        var rules = context.Settings.Quests;
        var tier = (int)Career.HighestTier(context);
        return new DailyQuestServerData
        {
            Type = type,
            Goal = rules.Goals[type] * (type == DailyQuestType.SilverSpend ? tier : 1),
            Reward = type == DailyQuestType.CompleteAll
                ? new ChestContains { Gold = rules.AllGold, Items = [ChestResolvers.DrawPart(context, chance)], Halloween2021Chips = rules.Chips }
                : new ChestContains { Silver = rules.SilverPerTier * tier, Halloween2021Chips = rules.Chips },
        };
    }

    static Profile Reward(RequestContext context, DailyQuestType type)
    {
        var quest = context.Profile.DailyQuests.Find(quest => quest.Type == type);
        // Refuses three cases at once: not drawn, not completed, and already paid.
        if (quest is not { Completed: true, Rewarded: false })
            throw Refusal.OutOfStep("the challenge has no reward to take");
        quest.Rewarded = true;
        // CompleteAll grows with rewards taken, not with challenges completed. Taking its own
        // reward counts as well, which leaves it completed.
        Count(context, DailyQuestType.CompleteAll);
        // The game shows them only then.
        if (!WheelResolvers.IsFullyOpen(context))
            quest.Reward.Halloween2021Chips = 0;
        Wallet.Give(context, quest.Reward);
        return context.Profile;
    }

    static Profile AddPlayTime(RequestContext context, long seconds)
    {
        // The day of the challenges, which may be yesterday. It begins as early as it counts as reached.
        var secondsOfDay = context.Reached - (context.Profile.DailyQuestsNext - RequestContext.DaySeconds);
        var played = context.Profile.DailyQuests.Find(quest => quest.Type == DailyQuestType.PlayTime)?.Progress ?? 0;
        // No more than the day has lasted: 3600 seconds into it, with 3000 already counted, a
        // report of 1000 adds 600. Negative reports add 0. The inner Max is needed because Clamp
        // throws when its upper bound is below the lower.
        Count(context, DailyQuestType.PlayTime, (int)Math.Clamp(seconds, 0, Math.Max(0, secondsOfDay - played)));
        return context.Profile;
    }
}
