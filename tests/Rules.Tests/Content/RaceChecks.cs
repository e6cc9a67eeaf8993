/*
 * Checks the race tables and the dialogs against trucks, tracks, texts and portraits, and drives
 * races in simulation to see that they can be both won and lost. Each public method is a check on
 * its own: it reads the content set, writes what it finds through faults and goes on, so one run
 * can list many faults. Career, ladder and series races go through Races; the tutorial and
 * ZorereRadu2021Races rows are of another type and are checked beside them. The player's drives
 * take a fixed random seed, so that chance does not change the verdict between runs.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Rules.Tests.Content;

/// <summary>Races, the people in them and what they say.</summary>
sealed class RaceChecks(ContentSet set) : Checks(set)
{
    static readonly int[] distances = [201, 402, 804, 1609];

    IEnumerable<RaceConfigServerData> Races => rows.Story.Concat(rows.Ladder).Concat(rows.Series);

    public void EveryRaceCanBeDriven()
    {
        faults.CheckUnique(Economy, "UID", Races.Select(race => race.UID));
        foreach (var race in Races)
        {
            // An empty lock leaves the race open; any other must be the UID of a career race, and
            // one of the same tier.
            Check(race.StoryLock == "" || rows.Story.Exists(story => story.UID == race.StoryLock && story.Tier == race.Tier), "StoryLock", $"\"{race.StoryLock}\" is no career race of the tier");
            Check(race.Fuel > 0 && race.Fuel <= rows.Fuel.FuelMax, "Fuel", $"{race.Fuel} is nothing or more than a full tank");
            Check(rows.FindTruck(race.Truck?.ConfigKey)?.Tier == race.Tier, "Truck", "is of another tier");
            Check(race.Reward.GetValueOrDefault(ResourceTypeEnum.Silver) > 0, "Reward", "pays no cash");
            Check(!race.Reward.ContainsKey(ResourceTypeEnum.Fuel), "Reward", "fuel has no line in the result");
            // Ladder drivers listed in "rivals" have their portrait in the Rivals folder; other
            // drivers have it in the folder of the race's tier.
            var isFreeDriver = rows.Ladder.Contains(race) && content["rivals"].Any(rival => (string?)rival["Name"] == race.Racer);
            CheckSprite($"Sprites/TeamCharacters/{(isFreeDriver ? "Rivals" : race.Tier)}/{race.Racer}", Economy, race.UID!, "Racer");
            CheckText("BossNames/" + race.Racer, Economy, race.UID!, "Racer");
            CheckPlace(race.UID!, race.SceneName, race.Distance);

            void Check(bool isRight, string field, string what) => faults.Check(isRight, Economy, race.UID!, field, what);
        }
        faults.Check(rows.Tutorial.Count >= 2, Economy, "Tutorial", "rows", "wants the first and the daily race");
        faults.Check(rows.ZorereRadu2021Races.Count is >= 1 and <= 10, Economy, "ZorereRadu2021Races", "rows", "wants 1 to 10 races");
        foreach (var race in rows.Tutorial.Concat(rows.ZorereRadu2021Races))
        {
            CheckPlace(race.RaceUID, race.SceneName, (int)race.Distance);
            CheckText("BossNames/" + race.OpponentRacer, Economy, race.RaceUID, "OpponentRacer");
        }

        // Takes plain values because both row types use it. A track needs a level in the config
        // and a scene in the content; either one alone is a fault.
        void CheckPlace(string uid, string scene, int distance)
        {
            faults.Check(config.Levels.Exists(level => level.SceneName == scene) && ContentSet.HasScene(scene), Economy, uid, "SceneName", $"there is no track \"{scene}\"");
            faults.Check(distances.Contains(distance), Economy, uid, "Distance", $"{distance} m is none of the four distances");
        }
    }

    /// <summary>Whichever truck the player has chosen, and without parts or gold; and never without trying.</summary>
    public void EveryRaceCanBeWonAndLost()
    {
        // Keeps simulated times, so races over the same distance share their drives. The key
        // leaves the level out, which holds only while each kind of hands goes with one level:
        // Steady with NUM_UPGRADE_LEVELS, Clumsy with 0.
        var times = new Dictionary<(string, int, Hands), float>();
        foreach (var race in Races)
        {
            var rival = new RaceDriving(config.Cars[race.Truck!.ConfigKey], rows.SetupOf(race.Truck), race.Distance).DriveAsRival(isWeak: false);
            // Trucks of the race's tier that can be bought. If there are none, the loop below
            // checks nothing, but the Exists after it is false and reports the race.
            var trucks = rows.ShopTrucks.Where(row => row.CanBuyForCurrency && config.Cars[row.ConfigKey].baseCarTier == race.Tier).Select(row => row.ConfigKey).ToList();
            foreach (var truck in trucks)
            {
                // Each of the trucks must win, not just one: fully upgraded and in steady hands it
                // has to beat the rival's time, and an equal time fails.
                var best = Time(truck, Hands.Steady, UpgradeInfo.NUM_UPGRADE_LEVELS);
                faults.Check(best < rival, Economy, race.UID!, "Truck", $"needs {rival:0.00} s, and {truck} with all levels {best:0.00} s");
            }
            // Here one truck is enough: without upgrades and in clumsy hands it must be slower
            // than the rival, or the race cannot be lost.
            faults.Check(trucks.Exists(truck => Time(truck, Hands.Clumsy, 0) > rival), Economy, race.UID!, "Truck", $"needs {rival:0.00} s and cannot win");

            float Time(string truck, Hands hands, int level) => times.TryGetValue((truck, race.Distance, hands), out var known)
                ? known
                : times[(truck, race.Distance, hands)] = Drive(truck, CarUpgrades.ValidUpgrades.ToDictionary(component => component, _ => level), race.Distance).Drive(hands, new Random(1)).Seconds;
        }
    }

    public void EveryRaceInLentTrucksCanBeWonAndLost()
    {
        var first = rows.TutorialElement!;
        // The first race is only checked for winning: against a weak rival even clumsy hands must
        // come in ahead.
        faults.Check(Lead(first, Hands.Clumsy, first.PlayerTruck, first.OpponentTruck, isWeak: true) > 0, Economy, first.RaceUID, "OpponentTruck", "beats a beginner");
        foreach (var truck in rows.TrucksData.Where(row => row.isHighStakesFree || row.isHighStakesBoss))
            Check(rows.DailyRaceElement!, Hands.Steady, truck.ConfigKey, truck.ConfigKey);
        foreach (var race in rows.ZorereRadu2021Races)
            Check(race, Hands.Perfect, race.PlayerTruck, race.OpponentTruck);

        void Check(TutorialConfigServerData race, Hands winner, string mine, string theirs)
        {
            // Race and trucks are the same in both leads, so the hands alone make the difference.
            // A lead of exactly 0 fails on either side.
            var (good, bad) = (Lead(race, winner, mine, theirs), Lead(race, Hands.Clumsy, mine, theirs));
            faults.Check(good > 0 && bad < 0, Economy, race.RaceUID, "levels", $"in {mine} a {winner.Name} driver leads by {good:0.00} s, a clumsy one by {bad:0.00} s");
        }

        // The rival's seconds minus the player's, so above 0 the player wins: 14.2 against 13.9 is
        // a lead of 0.3.
        float Lead(TutorialConfigServerData race, Hands hands, string mine, string theirs, bool isWeak = false) =>
            Drive(theirs, race.OpponentUpgradesData, (int)race.Distance).DriveAsRival(isWeak)
            - Drive(mine, race.PlayerUpgradesData, (int)race.Distance).Drive(hands, new Random(1)).Seconds;
    }

    public void EveryTierHasAWholeCareer()
    {
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            var story = rows.Story.Count(race => race.Tier == tier);
            // The last question for a rating waits for the seventh race of the first tier.
            faults.Check(story >= (tier == CarTierEnum.TIER_1 ? 7 : 1), Economy, "Story", tier.ToString(), $"only {story} races");
            var series = rows.Series.FindAll(race => race.Tier == tier);
            // The pattern fits exactly three rows, in the order of the table: the first with an
            // empty lock, the second with a truck that has upgrades, the third with anything.
            faults.Check(series is [{ StoryLock: "" }, { Truck.Upgrades.Count: > 0 }, _], Economy, "Series", tier.ToString(), "wants 3 races, the first open, the second against a tuned truck");
            foreach (var race in rows.Story.Where(race => race.Tier == tier))
                CheckText("BossDefeated/" + race.Racer, Economy, race.UID!, "Racer");
            // First-tier races need no greeting text here, as EveryTalkHasItsSpeakersAndTexts
            // wants a BossGreeting talk for each of them.
            if (tier == CarTierEnum.TIER_1)
                continue;
            foreach (var race in rows.Story.Where(race => race.Tier == tier))
                CheckText("BossGreetings/" + race.UID, Economy, race.UID!, "UID");
        }
        faults.Check(rows.Story.Exists(race => race.UID == "Tier1_2"), Economy, "Story", "UID", "Tier1_2, which the game names, is missing");
        faults.Check(rows.Ladder.Exists(race => race.Tier == CarTierEnum.TIER_1), Economy, "Ladder", "TIER_1", "has no race");
    }

    public void RivalsHaveFacesTrucksAndLooksOfTheirOwn()
    {
        foreach (var race in Races)
        {
            // Paint, customizations and decals are needed together; a missing truck fails the
            // pattern too.
            faults.Check(race.Truck is { PaintType: not CarPaintTypeEnum.Default, Customizations.Count: > 0, Decals.Length: > 0 },
                Economy, race.UID!, "Truck", "looks as it left the factory");
        }
        // Counted tier by tier: a driver met in two tiers counts in both, and a tier without
        // ladder races forms no group, so nothing is asked of it here.
        foreach (var ladder in rows.Ladder.GroupBy(race => race.Tier))
        {
            CheckVariety("Racer", 12, race => race.Racer);
            CheckVariety("SceneName", 8, race => race.SceneName);
            CheckVariety("Truck", 5, race => race.Truck!.ConfigKey);

            void CheckVariety(string field, int least, Func<RaceConfigServerData, string?> value) =>
                faults.Check(ladder.DistinctBy(value).Count() >= least, Economy, $"Ladder/{ladder.Key}", field, $"wants {least} different ones");
        }
    }

    /// <summary>The player is lent the look of the first truck on sale of the boss's brand.</summary>
    public void BossDaysLendATruckOfTheBossesTier()
    {
        // Keeps the shop's order, which matters: Find below takes the first truck of the brand, so
        // moving a shop row can change the truck that is lent.
        var onSale = rows.ShopTrucks.Where(row => row.CanBuyForCurrency).Select(row => rows.FindTruck(row.ConfigKey)!).ToList();
        foreach (var boss in rows.TrucksData.Where(row => row.isHighStakesBoss).Select(row => rows.FindTruck(row.ConfigKey)!))
        {
            var lent = onSale.Find(row => row.Brand == boss.Brand);
            faults.Check(lent?.Tier == boss.Tier, Economy, boss.ConfigKey, "Brand", $"lends {lent?.ConfigKey}");
        }
    }

    public void EveryTalkHasItsSpeakersAndTexts()
    {
        var talks = config.Dialogs;
        faults.CheckUnique("config", "Dialogs/Id", talks.Select(talk => talk.Id));
        string[] ends = ["win", "lose1", "lose2"];
        // A fixed list of ids, then four for each first-tier career race: Tier1_2 adds
        // BossEndRace-Tier1_2-win, -lose1 and -lose2, and BossGreeting-Tier1_2.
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
                CheckText(line.TextTerm, Database, talk.Id, "TextTerm");
                CheckText(line.NickTerm, Database, talk.Id, "OpponentName");
                // No portrait is asked for when the owner speaks or the tier is UNKNOWN; the tier
                // names the folder to look in.
                if (!line.IsOwner && line.OpponentTier != CarTierEnum.UNKNOWN)
                    CheckSprite($"Sprites/TeamCharacters/{line.OpponentTier}/{line.OpponentName}", Database, talk.Id, "OpponentName");
            }
            var race = rows.Story.Find(race => talk.Id == "BossGreeting-" + race.UID);
            var speakers = talk.Dialogs.Where(line => !line.IsOwner).Select(line => line.OpponentName).Distinct().ToList();
            // Passes for talks that greet no career race and for those where only the owner
            // speaks; otherwise the race's driver must be among the speakers, though others may
            // speak too.
            faults.Check(race is null || speakers.Count == 0 || speakers.Contains(race.Racer), "config", talk.Id, "OpponentName", $"{race?.Racer} drives this race, but {string.Join(", ", speakers)} speaks");
        }
    }

    RaceDriving Drive(string truck, Dictionary<CarComponentTypeEnum, int> levels, int distance) =>
        new(config.Cars[truck], new CarUpgradeSetup { UpgradeStatus = levels }, distance);
}
