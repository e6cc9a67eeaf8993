using Drayline.Config;

namespace Drayline.LocalBackend.Desks;

/// <summary>How far a player has come on the road through the tiers.</summary>
static class Career
{
    // The tutorial's last lessons; daily race, tournaments and offers come after them.
    const int TaughtStep = 10;

    public static List<RaceConfigServerData> Story(Visit visit, CarTierEnum tier) => visit.Rows.Story.FindAll(race => race.Tier == tier);

    public static List<RaceConfigServerData> Ladder(Visit visit, CarTierEnum tier) => visit.Rows.Ladder.FindAll(race => race.Tier == tier);

    /// <summary>Null when all are won.</summary>
    public static string? NextStory(Visit visit, CarTierEnum tier) => Next(Story(visit, tier), ProgressOf(visit, tier).StoryUID);

    public static string? NextLadder(Visit visit, CarTierEnum tier) => Next(Ladder(visit, tier), ProgressOf(visit, tier).LadderUID);

    static string? Next(List<RaceConfigServerData> races, string? stored) => races.ElementAtOrDefault(CareerRules.CountWon(races, stored))?.UID;

    /// <summary>A tier opens when the last story race before it is won.</summary>
    public static CarTierEnum HighestTier(Visit visit)
    {
        var tier = CarTierEnum.TIER_1;
        while (tier < visit.Economy.TopTier && NextStory(visit, tier) is null)
            tier++;
        return tier;
    }

    public static bool IsOpen(Visit visit, CarTierEnum tier) => tier <= HighestTier(visit);

    public static Profiles.TierProgressServerData ProgressOf(Visit visit, CarTierEnum tier) =>
        visit.Profile.Progress.Find(row => row.Tier == tier) ?? throw Refusal.OutOfStep($"there is no tier {tier}");

    public static bool HasWonStory(Visit visit, string uid)
    {
        var race = visit.Rows.Story.Find(race => string.Equals(race.UID, uid, StringComparison.OrdinalIgnoreCase));
        if (race is null)
            return false;
        var story = Story(visit, race.Tier);
        return story.IndexOf(race) < CareerRules.CountWon(story, ProgressOf(visit, race.Tier).StoryUID);
    }

    /// <summary>So many story races of the first tier are won, and the tutorial has shown what the player needs.</summary>
    public static bool HasComeTo(Visit visit, int firstStoryRaces) =>
        IsTaught(visit) && HasWonStory(visit, Story(visit, CarTierEnum.TIER_1)[firstStoryRaces - 1].UID!);

    public static bool IsTaught(Visit visit) => visit.Profile.TutorialStep >= TaughtStep;
}
