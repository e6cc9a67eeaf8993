/*
 * Starts the game against a backend whose answers are altered before the game reads them. The
 * constructor builds the backend first, makes the stage from its options and then collects log
 * lines in a list. A test wraps Platform.Http in Rewriting before StartGame, so the start already
 * meets the changed data. It then runs the game until a window or a state path appears, and judges
 * by the player's models and the collected log. Dispose undoes this in reverse order: listener,
 * stage, backend.
 */
using System.Text;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Game.Tests.Cloud;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.Reactive;
using Velmora.Utils;

namespace Drayline.Game.Tests.Model;

/// <summary>The whole game against a backend that is newer than it, or broken for good.</summary>
public sealed class StrangeBackendTests : IDisposable
{
    readonly OwnBackend backend = new();
    readonly Stage stage;
    readonly List<string> log = [];

    public StrangeBackendTests()
    {
        stage = new Stage(backend.Options);
        Log.Written += Listen;
    }

    string State => stage.Manager.MainStateMachine.Path;

    public void Dispose()
    {
        Log.Written -= Listen;
        stage.Dispose();
        backend.Dispose();
    }

    void Listen(LogLevel level, string text) => log.Add(text);

    [Fact]
    public void AProfileFullOfUnknownThingsLeadsIntoTheGarage()
    {
        // The wrapper keeps the present Platform.Http as its inner backend, so it goes in after
        // the stage is built and before StartGame asks for the profile.
        Platform.Http = new Rewriting(Platform.Http, "profile_login", login =>
        {
            var profile = (JObject)login["profile_login"]!;
            profile["TutorialStep"] = (int)TutorialGlobalStepsEnum.TutorialFinished;
            profile["SelectedTruckId"] = "b";
            // Truck "a" has a key the game does not know and must vanish. Truck "b" is known but
            // carries an unknown paint, upgrade level 9 and a decal matrix of one number instead
            // of sixteen. Truck "c" has a known paint type with index 99.
            profile["Trucks"] = JArray.Parse("""
                [{"TUID": "a", "ConfigKey": "T9_Hover", "PrefabName": "T9_Hover", "Stars": 1, "Timers": {"TruckDelivery": 5}},
                 {"TUID": "b", "ConfigKey": "T1_Grendal_G63", "PrefabName": "T1_Grendal_G63", "Stars": 1, "PaintType": "Chrome",
                  "Upgrades": {"EXHAUST": 2, "ENGINE": 9}, "Items": [{"ItemId": "Wing", "Count": 1}], "Customizations": {"Horn": 1, "Tubes": 99},
                  "Decals": [{"DecalTextureId": "../new", "Matrix4x4": [1]}]},
                 {"TUID": "c", "ConfigKey": "T1_Fairhaul_C12", "PrefabName": "T1_Fairhaul_C12", "Stars": 1, "PaintType": "Metallic", "PaintIndex": 99}]
                """);
            profile["Items"] = JArray.Parse("""[{"ItemId": "Wing", "Count": 3}]""");
            profile["Progress"] = JArray.Parse("""[{"Tier": 1, "StoryUID": "Tier1_99", "LadderUID": "Ladder1_0"}, {"Tier": "TIER_9"}]""");
            profile["DailyQuests"] = JArray.Parse("""[{"Type": "HonkCount", "Goal": 3, "Reward": {"Items": ["Wing"]}}]""");
        });
        PlayerPreferencesSingleton.Instance.NeverLoggedIn.Value = false;

        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Game.Shows("MainWindow/_buttonRace"), atMost: 60);

        var trucks = Managers.Player.Garages.Single().Cars;
        // The order of the profile survives the loss of "a", and the selected "b" is still there.
        Assert.Equal(["b", "c"], trucks.Select(truck => truck.TruckServerData!.TUID));
        Assert.All(trucks, truck => Assert.Equal(CarPaintTypeEnum.Default, truck.CustomizationModel.PaintModel.RealPaint.Value.PaintType));
        // Each oddity must be named in a log line of its own; a line with a brace does not count,
        // as that could be the raw JSON being echoed.
        Assert.All((string[])["T9_Hover", "Wing", "Tier1_99", "Metallic 99"], name => Assert.Contains(log, line => line.Contains(name) && !line.Contains('{')));

        // Engine level 9 came from the profile, so this window is where a level out of range would
        // do harm.
        MenuEventHelper.ShowUpgrades(CarComponentTypeEnum.ENGINE);
        stage.Game.Until(() => stage.Game.Shows("UpgradesWindow"));
        stage.Game.Run(1);
        Assert.All(log, line => Assert.False(line.Contains("Exception"), line));
    }

    [Theory]
    [InlineData("{\"Fuel\":")]
    [InlineData("{}")]
    public void AfterTheSecondUselessEconomyTheGameGoesOnWithItsOwn(string document)
    {
        // Both documents are useless in different ways: the first breaks off and does not parse,
        // the second parses but holds nothing.
        ErrorLog.Expect("Can not read additional config");
        Platform.Http = new Rewriting(Platform.Http, "Static",
            answer => answer["Static"] = Compression.CompressBase64(document, Encoding.UTF8));

        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Windows.FindWindow<MessageBoxWindow>() is { IsShowing: true }, atMost: 30);
        // One message is dismissed here. The rewriting stays in place, so asking again brings the
        // same document, and the race must be reached without a further key press.
        stage.Windows.FindWindow<MessageBoxWindow>()!.OnBackKey();

        stage.Game.Until(() => State.StartsWith("MainRace"), atMost: 60);
    }

    /// <summary>Changes the data of the answers that hold an operation.</summary>
    sealed class Rewriting(IHttp backend, string operation, Action<JToken> change) : IHttp
    {
        public int UnderWay => backend.UnderWay;

        public async Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress, CancellationToken cancellationToken)
        {
            var answer = await backend.Send(call, progress, cancellationToken);
            // The operation is looked for as a quoted name in the raw text, so other answers pass
            // through untouched and unparsed.
            if (!answer.Text.Contains($"\"{operation}\""))
                return answer;
            var whole = JObject.Parse(answer.Text);
            // The change edits the parsed tree in place, which is why the whole document is
            // written out again afterwards, with status 200.
            change(whole["data"]!);
            return ScriptedCloud.Answer(whole.ToString(), 200);
        }

        public IWebSocket CreateWebSocket(string url, string subProtocol) => backend.CreateWebSocket(url, subProtocol);
    }
}
