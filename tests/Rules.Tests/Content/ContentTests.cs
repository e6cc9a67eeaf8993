/*
 * Runs the content checks from two sides. TheShippedContentPasses takes each check name and
 * expects no faults from the shipped documents; AMistakeIsFoundAndNamed changes one place in one
 * document and expects the named check to report it. Both go through Checks.Run, and the changed
 * sets come from ContentSet.With, which works on a copy, so a mistake does not reach the shared
 * trees. A check that never noted anything would pass the first test, and only the second would
 * show it.
 */
namespace Drayline.Rules.Tests.Content;

/// <summary>
/// A mistake needs a shipped document that is right at that place: a fault already there could
/// satisfy the case without the change. One matching line is enough, and further faults from the
/// same change are allowed. When rows are inserted or moved, paths with an index such as Story[3]
/// may point at another row, and the cases have to follow.
/// </summary>
public class ContentTests
{
    /// <summary>
    /// Constants, since attribute arguments must be constant expressions.
    /// </summary>
    const string Database = Checks.Database;
    const string Economy = Checks.Economy;
    /// <summary>
    /// Ends with a dot because the cases append the rest of the path, such as BaseChassisInfo.Mass.
    /// </summary>
    const string Truck = "Cars.dictionary.T1_Grendal_G63.";

    /// <summary>
    /// Comes from reflection, so a new public method in a subclass of Checks becomes a case here
    /// without being listed.
    /// </summary>
    public static TheoryData<string> AllChecks => [.. Checks.Names];

    [Theory]
    [MemberData(nameof(AllChecks))]
    public void TheShippedContentPasses(string check)
    {
        // Reads the shared set; checks must therefore leave its trees unchanged, or later cases
        // would see the difference.
        var faults = Checks.Run(check, ContentSet.AsShipped);
        // The message gives the full count but lists at most 60 lines.
        Assert.True(faults.Count == 0, $"{faults.Count} faults in the content\n{string.Join('\n', faults.Take(60))}");
    }

    [Theory]
    [InlineData(nameof(EconomyChecks.TheGameLeavesNothingOut), Economy, "Story[3].Tier", "'TIER_9'", "Story[3], for its Tier")]
    [InlineData(nameof(EconomyChecks.TheGameLeavesNothingOut), Database, "Items.dictionary.BODY.dictionary.Rare", null, "Items lacks BODY Rare")]
    [InlineData(nameof(EconomyChecks.NumbersAreInTheirRanges), Economy, "Fuel.FuelDelta", "2", "Fuel  FuelDelta")]
    [InlineData(nameof(EconomyChecks.NumbersAreInTheirRanges), Database, "DifficultyRanges.DifferenceForEasy", "-1", "DifficultyRanges  all")]
    [InlineData(nameof(EconomyChecks.EverySoundHasAClip), "sounds", "[?(@.id == 'Nitro')]", null, "Nitro  id")]
    [InlineData(nameof(EconomyChecks.EveryLookHasOnePrice), Economy, "PaintCost[2]", null, "odd ones: (Atlas, 2)")]
    [InlineData(nameof(EconomyChecks.EveryProductIsComplete), Economy, "IAP[1].Silver", "1", "IAP  cash")]
    [InlineData(nameof(EconomyChecks.EveryProductIsComplete), Economy, "IAP[12].PrefabName", "'T1_Bulwark'", "nothing sells the daily boss")]
    [InlineData(nameof(EconomyChecks.EveryPrizeHoldsSomethingToShow), Economy, "DailyTournamentsRewards[4].Position", "11", "the last place wins nothing")]
    [InlineData(nameof(EconomyChecks.EveryPrizeHoldsSomethingToShow), Economy, "ZorereRadu2021Rewards[0].Reward", "{Gold: 0, Exp: 5, Trucks: []}", "only experience")]
    [InlineData(nameof(EconomyChecks.EveryPrizeHoldsSomethingToShow), Economy, "Halloween2021RollPrices[0].Amount", "2", "no single spin")]
    [InlineData(nameof(EconomyChecks.EveryPersonTierLetterAndCodeIsComplete), Economy, "Avatars[1].ItemName", "'hat_1'", "Avatars  ItemName")]
    [InlineData(nameof(EconomyChecks.EveryPersonTierLetterAndCodeIsComplete), "rivals", "[9].Avatar.Face", "'rival_nobody'", "rival_torque_tina  Avatar")]
    [InlineData(nameof(EconomyChecks.EveryPersonTierLetterAndCodeIsComplete), "tiers", "$..TIER_1.Marks[1].LevelType", "'DailyBattle'", "no such kind of mark")]
    [InlineData(nameof(EconomyChecks.EveryPersonTierLetterAndCodeIsComplete), "codes", "[0].Code", "'short'", "short  Code")]
    [InlineData(nameof(EconomyChecks.EveryPersonTierLetterAndCodeIsComplete), "badwords", "[4]", "'Loud'", "line 5")]
    [InlineData(nameof(EconomyChecks.DecalsAreFoundByTheirNamesAlone), "sprites", "['Textures/Decals/Animals/bat'].rect[2]", "600", "bat  rect")]
    [InlineData(nameof(TruckChecks.EveryNamedTruckAndPartExists), Economy, "Ladder[5].Truck.ConfigKey", "'t1_grendal_g63'", "Ladder[5].Truck.ConfigKey")]
    [InlineData(nameof(TruckChecks.EveryNamedTruckAndPartExists), "letters", "Gift.Contains.Items[0]", "'Wing'", "there is no part")]
    [InlineData(nameof(TruckChecks.EveryTruckHasItsRowsPicturesAndNames), Economy, "Trucks[1].Brand", "'Macklin'", "T1_Grendal_G63  Trucks/Brand")]
    [InlineData(nameof(TruckChecks.EveryTruckHasItsRowsPicturesAndNames), Economy, "TrucksData[1]", null, "T1_Grendal_G63  TrucksData")]
    [InlineData(nameof(TruckChecks.TheShopCanBeBoughtFrom), Economy, "ShopTrucks[2].PrefabName", "'T1_Bulwark'", "must equal ConfigKey")]
    [InlineData(nameof(TruckChecks.TheShopCanBeBoughtFrom), "new-player", "Gold", "49", "the first nitrous")]
    [InlineData(nameof(TruckChecks.EveryTruckCanBeTunedToTheEnd), Database, Truck + "Components.dictionary.BODY.List[2]", null, "Components/BODY")]
    [InlineData(nameof(TruckChecks.EveryTruckCanBeTunedToTheEnd), Economy, "Slots[0].SlotsByLevels[4][0]", "0", "never lose a slot")]
    [InlineData(nameof(TruckChecks.EveryTruckCanBeTunedToTheEnd), Economy, "Items[0]", null, "Items/Grendal  ENGINE")]
    [InlineData(nameof(TruckChecks.EveryEngineAndGearboxWorks), Database, Truck + "BaseGearBoxInfo.ClutchDelay", "300", "T1_Grendal_G63  ClutchDelay")]
    [InlineData(nameof(TruckChecks.EveryEngineAndGearboxWorks), Database, Truck + "OptimalLaunchRPM", "2200", "must be 0 up to")]
    [InlineData(nameof(TruckChecks.EveryTruckIsAsFastAsItsIndexSaysAndGainsByEachFirstLevel), Database, Truck + "BaseChassisInfo.Mass", "7000", "BasePerformanceIndex")]
    [InlineData(nameof(TruckChecks.EveryTruckKeepsWhatTheShopPromises), Database, Truck + "FlyWheelPower", "2000", "FlyWheelPower")]
    [InlineData(nameof(RaceChecks.EveryRaceCanBeDriven), Economy, "Story[2].Distance", "805", "Tier1_2  Distance")]
    [InlineData(nameof(RaceChecks.EveryRaceCanBeDriven), Economy, "Series[1].StoryLock", "'Tier2_2'", "Series1_1  StoryLock")]
    [InlineData(nameof(RaceChecks.EveryRaceCanBeDriven), Economy, "Story[2].Racer", "'Regina'", "Tier1_2  Racer")]
    [InlineData(nameof(RaceChecks.EveryRaceCanBeWonAndLost), Economy, "Story[8].Truck.ConfigKey", "'T3_Grendal_G63'", "with all levels")]
    [InlineData(nameof(RaceChecks.EveryRaceCanBeWonAndLost), Economy, "Series[12].Truck.ConfigKey", "'T1_Bulwark'", "cannot win")]
    [InlineData(nameof(RaceChecks.EveryRaceInLentTrucksCanBeWonAndLost), Economy, "Tutorial[1].OpponentNITROUS", "5", "DailyRace  levels")]
    [InlineData(nameof(RaceChecks.RivalsHaveFacesTrucksAndLooksOfTheirOwn), Economy, "Story[4].Truck.PaintType", "'Default'", "Tier1_4  Truck")]
    [InlineData(nameof(RaceChecks.BossDaysLendATruckOfTheBossesTier), Economy, "ShopTrucks[0]", null, "lends T3_Fairhaul")]
    [InlineData(nameof(RaceChecks.EveryTierHasAWholeCareer), Economy, "Series[4]", null, "Series  TIER_2")]
    [InlineData(nameof(RaceChecks.EveryTalkHasItsSpeakersAndTexts), Database, "Dialogs[0].Id", "'Hello'", "is missing")]
    [InlineData(nameof(RaceChecks.EveryTalkHasItsSpeakersAndTexts), "localization", "['Talk/Gdpr']", null, "T2_GDPR  TextTerm")]
    [InlineData(nameof(TextChecks.TextsAreTheSameInAllLanguages), "localization", "['Labels/Rank'][1]", "'Rang {1}'", "Labels/Rank  German")]
    [InlineData(nameof(TextChecks.TextsFitTheirPlaces), "localization", "['Labels/Collect'][2]", "'Tout prendre tout de suite'", "Labels/Collect  French")]
    public void AMistakeIsFoundAndNamed(string check, string document, string path, string? json, string message) =>
        Assert.Contains(Checks.Run(check, ContentSet.With(document, path, json)), fault => fault.Contains(message));
}
