/*
 * Tests the shipped race tables and dialogs row by row: locks, fuel, rewards, portraits, tracks,
 * texts and speakers. Each test writes its findings to faults and goes on, with AssertNone as its
 * last step, so that one failure can name many rows. xUnit makes a new object for each test, so
 * faults starts empty, while the static rows are shared and must only be read.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;

namespace Drayline.Rules.Tests.Content;

/// <summary>Races, the people in them and what they say.</summary>
public class RaceContentTests
{
    const string Economy = "additional-config";

    static readonly int[] distances = [201, 402, 804, 1609];
    static readonly AdditionalConfig rows = Shipped.Economy;

    readonly Faults faults = new();

    /// <summary>
    /// Joined anew at each use; the tutorial rows are of another type and get a loop of their own.
    /// </summary>
    static IEnumerable<RaceConfigServerData> Races => rows.Story.Concat(rows.Ladder).Concat(rows.Series);

    [Fact]
    public void EveryRaceCanBeDriven()
    {
        // One call over the joined lists, so a ladder race may not reuse the UID of a career race,
        // not even in other case.
        faults.CheckUnique(Economy, "UID", Races.Select(race => race.UID));
        foreach (var race in Races)
        {
            Check(race.StoryLock == "" || rows.Story.Exists(story => story.UID == race.StoryLock && story.Tier == race.Tier), "StoryLock", $"\"{race.StoryLock}\" is no career race of the tier");
            Check(race.Fuel > 0 && race.Fuel <= rows.Fuel.FuelMax, "Fuel", $"{race.Fuel} is nothing or more than a full tank");
            // A truck that is not found gives null, which equals no tier, so it is reported by
            // this same line.
            Check(rows.FindTruck(race.Truck?.ConfigKey)?.Tier == race.Tier, "Truck", "is of another tier");
            // A reward without silver counts as 0 and fails.
            Check(race.Reward.GetValueOrDefault(ResourceTypeEnum.Silver) > 0, "Reward", "pays no cash");
            Check(!race.Reward.ContainsKey(ResourceTypeEnum.Fuel), "Reward", "fuel has no line in the result");
            Check(Assets.HasSprite($"Sprites/TeamCharacters/{race.Tier}/{race.Racer}"), "Racer", $"{race.Racer} has no portrait");
            CheckText("BossNames/" + race.Racer, race.UID!, "Racer");
            CheckPlace(race.UID!, race.SceneName, race.Distance);

            void Check(bool isRight, string field, string what) => faults.Check(isRight, Economy, race.UID!, field, what);
        }
        faults.Check(rows.Tutorial.Count >= 2, Economy, "Tutorial", "rows", "wants the first and the daily race");
        faults.Check(rows.ZorereRadu2021Races.Count is >= 1 and <= 10, Economy, "ZorereRadu2021Races", "rows", "wants 1 to 10 races");
        foreach (var race in rows.Tutorial.Concat(rows.ZorereRadu2021Races))
        {
            CheckPlace(race.RaceUID, race.SceneName, (int)race.Distance);
            CheckText("BossNames/" + race.OpponentRacer, race.RaceUID, "OpponentRacer");
        }
        faults.AssertNone();

        // The distance must be exactly one of those in distances: 402 passes, 400 does not.
        void CheckPlace(string uid, string scene, int distance)
        {
            faults.Check(Shipped.Config.Levels.Exists(level => level.SceneName == scene) && Assets.HasScene(scene), Economy, uid, "SceneName", $"there is no track \"{scene}\"");
            faults.Check(distances.Contains(distance), Economy, uid, "Distance", $"{distance} m is none of the four distances");
        }
    }

    [Fact]
    public void EveryTierHasAWholeCareer()
    {
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            // The first tier needs at least 7 career races, the others at least 1; more are fine.
            var story = rows.Story.Count(race => race.Tier == tier);
            // The last question for a rating waits for the seventh race of the first tier.
            faults.Check(story >= (tier == CarTierEnum.TIER_1 ? 7 : 1), Economy, "Story", tier.ToString(), $"only {story} races");
            var series = rows.Series.FindAll(race => race.Tier == tier);
            // Order counts: row one must have an empty lock and row two a truck with upgrades,
            // while row three may be anything. Rows of other tiers in between do no harm, as
            // FindAll has left them out.
            faults.Check(series is [{ StoryLock: "" }, { Truck.Upgrades.Count: > 0 }, _], Economy, "Series", tier.ToString(), "wants 3 races, the first open, the second against a tuned truck");
            if (tier == CarTierEnum.TIER_1)
                continue;
            foreach (var race in rows.Story.Where(race => race.Tier == tier))
                CheckText("BossGreetings/" + race.UID, race.UID!, "UID");
        }
        faults.Check(rows.Ladder.Exists(race => race.Tier == CarTierEnum.TIER_1), Economy, "Ladder", "TIER_1", "has no race");
        faults.AssertNone();
    }

    [Fact]
    public void EveryTalkHasItsSpeakersAndTexts()
    {
        var talks = Shipped.Config.Dialogs;
        faults.CheckUnique("config", "Dialogs/Id", talks.Select(talk => talk.Id));
        string[] ends = ["win", "lose1", "lose2"];
        // The last part grows with the table: seven first-tier career races add 28 ids, four for
        // each.
        string[] wanted =
        [
            "T2_GDPR", "T3_TruckBuy", "T11_TruckBuy", "T17A_SocketFit", "T17B_SocketFit", "T18_DailyReward",
            "Old_RaceNotWinner", "Old_CareerWithNitrousNotWinner", "BossGreeting-Tier1_0-lose", "BossGreeting-Tier1_0-win",
            .. rows.Story.Where(race => race.Tier == CarTierEnum.TIER_1).SelectMany(
                race => ends.Select(end => $"BossEndRace-{race.UID}-{end}").Append("BossGreeting-" + race.UID)),
        ];
        foreach (var id in wanted)
            faults.Check(talks.Exists(talk => talk.Id == id), "config", "Dialogs", "Id", $"\"{id}\" is missing");

        foreach (var talk in talks)
        {
            foreach (var line in talk.Dialogs)
            {
                CheckText(line.TextTerm, talk.Id, "TextTerm");
                CheckText(line.NickTerm, talk.Id, "OpponentName");
            }
            // The whole id must match. "BossGreeting-Tier1_0-win" is not the greeting of Tier1_0,
            // so its speakers are not held against that race.
            var race = rows.Story.Find(race => talk.Id == "BossGreeting-" + race.UID);
            var speakers = talk.Dialogs.Where(line => !line.IsOwner).Select(line => line.OpponentName).Distinct().ToList();
            faults.Check(race is null || speakers.Count == 0 || speakers.Contains(race.Racer), "config", talk.Id, "OpponentName", $"{race?.Racer} drives this race, but {string.Join(", ", speakers)} speaks");
        }
        faults.AssertNone();
    }

    /// <summary>
    /// Row and field name the place that uses the term, so the fault leads to the row that asks for
    /// the text.
    /// </summary>
    void CheckText(string term, string row, string field) =>
        faults.Check(Assets.Texts.ContainsKey(term), "localization", row, field, $"the text \"{term}\" is missing");
}
