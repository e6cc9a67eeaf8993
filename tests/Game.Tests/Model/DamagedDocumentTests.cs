/*
 * Spoils one value at a time in the game database or the economy, loads the result and runs the
 * player's model on it. The constructor cuts both documents down to a small sample, OneOfEachKind
 * picks the places, Spoil damages a fresh copy at each place, and Play checks what must still
 * work. Configuration is held statically, so each test first loads the other document undamaged.
 * Faults are gathered and reported together, so one bad path does not hide the next.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.PerformanceIndex;
using Drayline.Profiles;
using Drayline.Server;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drayline.Game.Tests.Model;

/// <summary>Each kind of value in the documents is spoilt in every way, one at a time, and the player's model must still stand.</summary>
public sealed class DamagedDocumentTests : IDisposable
{
    const string Damaged = "T1_Fairhaul_C12";
    const string Sound = "T1_Grendal_G63";

    /// <summary>
    /// A property's value cannot be removed by itself, so "gone" takes the whole property, but an
    /// array element goes alone. "a new name" does nothing to array elements and "twice" does
    /// nothing outside arrays; Spoil skips a document that came out unchanged.
    /// </summary>
    static readonly Dictionary<string, Action<JToken>> damages = new()
    {
        ["gone"] = static value => (value.Parent is JProperty member ? member : value).Remove(),
        ["null"] = static value => value.Replace(JValue.CreateNull()),
        ["a new word"] = static value => value.Replace("NextYear"),
        ["a new name"] = static value => (value.Parent as JProperty)?.Replace(new JProperty("NextYear", value)),
        ["twice"] = static value => (value.Parent as JArray)?.Add(value.DeepClone()),
    };

    readonly PlayerStage stage = new();
    readonly JObject config = JObject.Parse(LocalDatabase.ConfigJson);
    readonly JObject economy = JObject.Parse(LocalDatabase.EconomyJson);

    /// <summary>Two trucks and the first rows of each list show all that there is.</summary>
    public DamagedDocumentTests()
    {
        var cars = config["Cars"]!["dictionary"]!;
        // Damaged must come first: OneOfEachKind enters only the first entry of a map, so the
        // entry for Sound stays whole and Play can demand that this truck drives.
        config["Cars"]!["dictionary"] = new JObject { [Damaged] = cars[Damaged], [Sound] = cars[Sound] };
        // ToArray ends the search before the lists it walks through are replaced.
        foreach (var levels in config.SelectTokens("Cars.dictionary.*.Components.dictionary.*.List").ToArray())
            levels.Replace(new JArray(levels.First!));
        // Only shop rows for the two remaining trucks are kept, so the economy matches the
        // shortened car map.
        economy["ShopTrucks"] = new JArray(economy["ShopTrucks"]!.Where(static row => (string?)row["ConfigKey"] is Damaged or Sound));
        foreach (var rows in config.Properties().Concat(economy.Properties()).Where(member => member.Value is JArray))
            rows.Value = new JArray(rows.Value.Take(rows.Name == "Slots" ? 1 : 2));
        // The first item is the one that gets spoilt and that Tuned installs, so it is given a
        // brand to lose.
        economy["Items"]![0]!["Brand"] = "Fairhaul";
    }

    public static TheoryData<string> Damages => [.. damages.Keys];

    public void Dispose() => stage.Dispose();

    [Theory]
    [MemberData(nameof(Damages))]
    public void InTheGameDatabase(string damage)
    {
        Assert.True(ConfigManager.SetAdditionalConfigFromJson(economy.ToString(), "{}"));
        // Without any truck there is no game, and the document is refused.
        Spoil(config, damage, ConfigManager.SetServerConfigFromJson, mayBeRefused: ["Cars", "Cars.dictionary"]);
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void InTheEconomy(string damage)
    {
        Assert.True(ConfigManager.SetServerConfigFromJson(config.ToString()));
        Spoil(economy, damage, json => ConfigManager.SetAdditionalConfigFromJson(json, "{}"), mayBeRefused: ["ShopTrucks"]);
    }

    /// <summary>
    /// Entries of a map and elements of an array are taken to be alike, so the first stands for the
    /// rest, while a record yields each of its members. For {"a":[{"b":1},{"b":2}]} the result is
    /// a, a[0] and a[0].b. Plain values have no children and end the recursion.
    /// </summary>
    static IEnumerable<JToken> OneOfEachKind(JToken value) => (value switch
    {
        JObject { Parent: JProperty { Name: "dictionary" } } map => map.PropertyValues().Take(1),
        JObject record => record.PropertyValues(),
        _ => value.Children().Take(1),
    }).SelectMany(inner => OneOfEachKind(inner).Prepend(inner));

    void Spoil(JObject document, string damage, Func<string, bool> read, string[] mayBeRefused)
    {
        var (faults, whole) = (new List<string>(), document.ToString(Formatting.None));
        // Only the exact paths in mayBeRefused are left out; the values below them are still
        // spoilt.
        foreach (var path in OneOfEachKind(document).Select(value => value.Path).Except(mayBeRefused))
        {
            // The path was found in the whole document and is looked up again in a new copy, so
            // damages never add up.
            var spoilt = document.DeepClone();
            damages[damage](spoilt.SelectToken(path)!);
            var text = spoilt.ToString(Formatting.None);
            // Record.Exception also catches the failed asserts inside Play, so a refused document
            // is listed as a fault like any crash.
            if (text != whole && Record.Exception(() => Play(read(text))) is { } fault)
                faults.Add($"{path}: {fault.Message} {fault.StackTrace?.Split('\n')[0]}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    void Play(bool isRead)
    {
        Assert.True(isRead, "The document was refused.");
        stage.Apply(Tuned(Damaged, "a"), Tuned(Sound, "b"));

        Assert.True(stage.Player.GetCarModelByTUID("b")!.CurrentPPIndex.Value > 0, "The sound truck does not drive.");
        // The damaged truck may be missing here or have lost parts; whichever trucks the garage
        // still holds must survive the calculations.
        foreach (var car in stage.Player.Garages[0].Cars)
        {
            CarStatsCalculator.Instance.CalculateStatsForUpgradeScreen(car.GetUpgradeSetup(), CarComponentTypeEnum.ENGINE, 1, 2);
            Assert.NotNull(new TournamentTruckVisuals(car).CarName);
        }
        var tier = stage.Player.Tiers[0];
        foreach (var race in tier.CareerLevels.Concat(tier.LadderLevels).Concat(tier.SeriesLevels))
            race.Competitor.RefreshPerformance();
        // The tutorial element may vanish as a whole, but if it is there both its trucks must be
        // known.
        if (PlayerStage.Economy.TutorialElement is { } first)
            Assert.True(ConfigManager.Config.Cars.ContainsKey(first.PlayerTruck) && ConfigManager.Config.Cars.ContainsKey(first.OpponentTruck));
    }

    /// <summary>
    /// Gives the truck an upgrade, an item and timers, so that the model has to look each of them
    /// up. The item's id comes from the unspoilt economy, so the loaded document may no longer know
    /// it. The stamp 5 lies far behind the stage clock, which starts at 1,000,000.
    /// </summary>
    TruckServerData Tuned(string key, string id)
    {
        var truck = PlayerStage.Truck(key, id);
        truck.Upgrades[CarComponentTypeEnum.ENGINE] = 1;
        truck.Items.Add(new ItemInstalledServerData { ItemId = (string)economy["Items"]![0]!["ItemId"]!, Count = 1 });
        (truck.Timers.TruckDelivery, truck.Timers.TURBO) = (id == "a" ? 5 : 0, 5);
        return truck;
    }
}
