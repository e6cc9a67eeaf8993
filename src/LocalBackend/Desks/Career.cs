using Drayline.Config;

namespace Drayline.LocalBackend.Desks;

/// <summary>How far a player has come on the road through the tiers.</summary>
static class Career
{
    // The tutorial's last lessons; daily race, tournaments and offers come after them.
    const int TaughtStep = 10;

    public static List<RaceConfigServerData> Story(Visit visit, CarTierEnum tier) => visit.Rows.Story.FindAll(race => race.Tier == tier);

    public static List<RaceConfigServerData> Ladder(Visit visit, CarTierEnum tier) => visit.Rows.Ladder.FindAll(race => race.Tier == tier);

    /// <summary>A tier opens when the last story race before it is won.</summary>
    public static CarTierEnum HighestTier(Visit visit)
    {
        var tier = CarTierEnum.TIER_1;
        while (tier < visit.Economy.TopTier && ProgressOf(visit, tier).StoryUID is null)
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
        var next = ProgressOf(visit, race.Tier).StoryUID;
        var story = Story(visit, race.Tier);
        return next is null || story.IndexOf(race) < story.FindIndex(row => row.UID == next);
    }

    /// <summary>So many story races of the first tier are won, and the tutorial has shown what the player needs.</summary>
    public static bool HasComeTo(Visit visit, int firstStoryRaces) =>
        IsTaught(visit) && HasWonStory(visit, Story(visit, CarTierEnum.TIER_1)[firstStoryRaces - 1].UID!);

    public static bool IsTaught(Visit visit) => visit.Profile.TutorialStep >= TaughtStep;
}
