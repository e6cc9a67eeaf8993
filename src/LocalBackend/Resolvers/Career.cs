using Drayline.Config;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>How far a player has come on the road through the tiers.</summary>
static class Career
{
    // The tutorial's last lessons; daily race, tournaments and offers come after them.
    const int TaughtStep = 10;

    public static List<RaceConfigServerData> Story(RequestContext context, CarTierEnum tier) => context.Rows.Story.FindAll(race => race.Tier == tier);

    public static List<RaceConfigServerData> Ladder(RequestContext context, CarTierEnum tier) => context.Rows.Ladder.FindAll(race => race.Tier == tier);

    /// <summary>Null when all are won.</summary>
    public static string? NextStory(RequestContext context, CarTierEnum tier) => Next(Story(context, tier), ProgressOf(context, tier).StoryUID);

    public static string? NextLadder(RequestContext context, CarTierEnum tier) => Next(Ladder(context, tier), ProgressOf(context, tier).LadderUID);

    static string? Next(List<RaceConfigServerData> races, string? stored) => races.ElementAtOrDefault(CareerRules.CountWon(races, stored))?.UID;

    /// <summary>A tier opens when the last story race before it is won.</summary>
    public static CarTierEnum HighestTier(RequestContext context)
    {
        var tier = CarTierEnum.TIER_1;
        while (tier < context.Economy.TopTier && NextStory(context, tier) is null)
            tier++;
        return tier;
    }

    public static bool IsOpen(RequestContext context, CarTierEnum tier) => tier <= HighestTier(context);

    public static Profiles.TierProgressServerData ProgressOf(RequestContext context, CarTierEnum tier) =>
        context.Profile.Progress.Find(row => row.Tier == tier) ?? throw Refusal.OutOfStep($"there is no tier {tier}");

    public static bool HasWonStory(RequestContext context, string uid)
    {
        var race = context.Rows.Story.Find(race => string.Equals(race.UID, uid, StringComparison.OrdinalIgnoreCase));
        if (race is null)
            return false;
        var story = Story(context, race.Tier);
        return story.IndexOf(race) < CareerRules.CountWon(story, ProgressOf(context, race.Tier).StoryUID);
    }

    /// <summary>So many story races of the first tier are won, and the tutorial has shown what the player needs.</summary>
    public static bool HasComeTo(RequestContext context, int firstStoryRaces) =>
        IsTaught(context) && HasWonStory(context, Story(context, CarTierEnum.TIER_1)[firstStoryRaces - 1].UID!);

    public static bool IsTaught(RequestContext context) => context.Profile.TutorialStep >= TaughtStep;
}
