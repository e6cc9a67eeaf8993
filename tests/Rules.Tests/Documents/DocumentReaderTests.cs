/*
 * Feeds DocumentReader with damaged documents and checks both what survives and what it reports.
 * The reader passes its complaints to a callback, which here adds them to told. xUnit creates a
 * new instance for each test, so told starts empty, while readers made within one test share it.
 */
using Drayline.Config;
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Documents;

public class DocumentReaderTests
{
    readonly List<string> told = [];

    DocumentReader Reader => new(told.Add);

    [Fact]
    public void ARowThatCannotBeReadGoesWholeAndTakesNoOtherWithIt()
    {
        var economy = Reader.ReadEconomy("""
            {
              "Weather": {"Rain": true},
              "Fuel": {"FuelMax": "lots", "FuelDelta": 1},
              "TrucksData": [{"PrefabName": "A", "ConfigKey": "A", "Name": "first"}, {"PrefabName": "A", "ConfigKey": "B", "Name": "second"}],
              "TruckUpgrades": [
                {"ComponentType": "EXHAUST", "Tier": "TIER_1", "Silver": [1], "Gold": [1]},
                {"ComponentType": "ENGINE", "Tier": "TIER_1", "Silver": [700], "Gold": [10]},
                {"ComponentType": "TURBO", "Tier": "TIER_1", "Silver": ["dear", 2], "Gold": [1, 2]}],
              "Story": [{"UID": "One", "Tier": "TIER_1", "SceneName": "Farm_Day", "Distance": 402, "Reward": {"Gems": 5, "Silver": 9},
                "Truck": {"ConfigKey": "A", "PaintType": "Chrome", "Upgrades": {"EXHAUST": 1, "BODY": 2}}}]
            }
            """);

        // An unreadable number leaves its field at 0, and its neighbour in the same record is
        // still read.
        Assert.Equal((0, 1), (economy.Fuel.FuelMax, economy.Fuel.FuelDelta));
        Assert.Equal("first", economy.TrucksNameMap["A"]);
        // Only the ENGINE row survives. One unreadable price removes the whole TURBO row, as
        // dropping just that price would move the next one to a lower level.
        Assert.Equal([700], Assert.Single(economy.TruckUpgrades).Silver);
        Assert.Equal((9, 2), (economy.Story[0].Reward.Single().Value, economy.Story[0].Truck!.Upgrades.Single().Value));
        Assert.Contains("Left out of the additional config: TruckUpgrades[0], for its ComponentType is \"EXHAUST\"", told);
        Assert.Contains("In the additional config: a second row \"A\" of TrucksData is left out", told);
        // The exact count also catches surplus messages, so another bad value in the sample may
        // change it.
        Assert.Equal(7, told.Count);
    }

    [Fact]
    public void ATruckKeepsWhatThisVersionKnowsOfIt()
    {
        var document = JObject.Parse(Shipped.Text("config.json"));
        var cars = document["Cars"]!["dictionary"]!;
        cars["T1_Grendal_G63"]!["Components"]!["dictionary"]!["EXHAUST"] = JObject.Parse("""{"List": []}""");
        cars["T1_Fairhaul_C12"]!["baseCarTier"] = "TIER_6";

        var config = Reader.ReadConfig(document.ToString());

        // The order is compared too: leaving one truck out must not shuffle the rest.
        Assert.Equal(Shipped.Config.Cars.Keys.Where(key => key != "T1_Fairhaul_C12"), config.Cars.Keys);
        // The added EXHAUST has no levels, so it would fail here if it had been kept.
        Assert.All(config.Cars["T1_Grendal_G63"].Components.Values, levels => Assert.Equal(5, levels.List.Count));
        Assert.Contains("In the config: the truck T1_Fairhaul_C12 has no tier and is left out", told);
    }
}
