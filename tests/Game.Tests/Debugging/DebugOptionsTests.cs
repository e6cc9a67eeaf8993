/*
 * Runs the options of the debug console against a backend of its own and checks that game,
 * profile, screen and log agree afterwards. ConsoleStage starts a new player in the first race, or
 * at home with two trucks through AtHome; Enter sets a value, and Run starts an action, closes
 * messages on the way and waits until the game has arrived. Values must therefore be entered
 * before the action that reads them. Where an error is part of the case, ErrorLog.Expect comes
 * before the stage is made.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Input;
using Velmora.Engine.UI;
using static Drayline.Game.Tests.Debugging.ConsoleStage;

namespace Drayline.Game.Tests.Debugging;

public sealed class DebugOptionsTests
{
    [Fact]
    public void TheConsoleAloneLeadsFromANewProfileToTheFourthTierWithAllTrucks()
    {
        using var stage = new ConsoleStage();
        var game = stage.Game;

        // Goes through the console on the screen, by key and click, where other tests call the
        // options directly.
        Press("Admin Currency", "Max");
        Assert.Equal("Max: Increased", game.Find("DebugConsole/answer").Get<Text>()!.Text);
        Press("Admin Trucks", "Get All Trucks");
        Enter("Story UID", "Tier3_8");
        Press("Admin Progress", "Set Finished Story UID");

        Assert.StartsWith("MainGarage", stage.State);
        // The whole way, with its restarts and loading, has to fit into a minute of game time.
        Assert.InRange(Platform.Clock.UnscaledTime, 0, 60);
        var player = Managers.Player;
        // Finishing Tier3_8 opens the fourth tier.
        Assert.Equal((1_000_000, 1_000_000, CarTierEnum.TIER_4), (player.Silver.Value, player.Gold.Value, player.MaxUnlockedTierModel.CurrentValue!.Tier));
        // Takes the owned trucks away from those in the store; anything left over was not handed
        // out.
        Assert.Empty(ConfigManager.StoreTrucks.Select(static offer => offer.ConfigKey)
            .Except(player.Garages.SelectMany(static garage => garage.Cars).Select(static truck => truck.ConfigKey)));

        // After Tier3_8 the current mission is Tier4_0. Finishing the tier then goes on to
        // Tier4_8, which opens the fifth.
        Assert.Equal("set progress to finished Tier4_0", stage.Run("Finish Current Mission").Text);
        Assert.Equal("set progress to finished Tier4_8", stage.Run("Finish Current Tier").Text);
        Assert.Equal(CarTierEnum.TIER_5, Managers.Player.MaxUnlockedTierModel.CurrentValue!.Tier);

        void Press(string category, string option)
        {
            // The console may still be open from the last press, so the key is sent only when it
            // is hidden.
            if (!Platform.Console!.IsShown)
                game.Key(Key.F1);
            game.Click($"DebugConsole/{category}");
            // The options of the category need a frame to appear before one can be clicked.
            game.Frame();
            game.Click($"DebugConsole/{option}");
            // Waits for the backend's answer first, as the game may look settled while a call is
            // still under way.
            game.Until(() => Platform.Http.UnderWay == 0);
            stage.Arrive();
        }
    }

    [Fact]
    public void APretendedPhoneGetsItsSettingsFromTheBackendAndTheGameGoesOn()
    {
        using var stage = AtHome();
        // The value alone does nothing yet; the settings are fetched during the restart.
        Enter("Pretended Platform", "Android");
        stage.Run("Restart Game");
        Assert.StartsWith("MainGarage", stage.State);
        Assert.Contains(stage.Log, static line => line.Contains("Getting Android hardware config from server"));
    }

    /// <summary>
    /// Adding the largest int to an amount above zero would wrap round to a negative number. The
    /// sum has to stop at int.MaxValue, and at 0 in the other direction.
    /// </summary>
    [Theory]
    [InlineData("-2147483648", 0)]
    [InlineData("2147483647", int.MaxValue)]
    public void AmountsStopAtTheirLimitsOnScreenAndServer(string delta, int limit)
    {
        using var stage = AtHome();
        // Gold is not part of the change, so it serves as proof that only silver and fuel move.
        var gold = Managers.Player.Gold.Value;
        Enter("Delta", delta);
        Enter("Delta Fuel", delta);
        stage.Run("Change Currency");
        stage.Run("Change Fuel");
        // Gives the top panel time to arrive at the new amount before its text is read.
        stage.Game.Run(4);

        Assert.Equal((limit, gold, limit), (Managers.Player.Silver.Value, Managers.Player.Gold.Value, Managers.Player.Fuel.CurrentValue));
        Assert.Equal(Drayline.UI.TextMeshStyles.CashTopPanelStyle(limit), stage.Game.Find("TopPanel/_cash").Get<Text>()!.Text);
        // Logging in again fetches the profile, so the amounts below are the server's and not only
        // the local ones.
        stage.Game.Await(Backend.Login());
        var profile = Managers.Profiles.Current!;
        Assert.Equal((limit, gold, limit), (profile.Silver, profile.Gold, profile.Fuel.Count));
    }

    [Fact]
    public void ThePlayersBackendRefusesEveryChangeAndNothingClaimsSuccess()
    {
        using var stage = new ConsoleStage(isDeveloper: false);
        (string Option, string Success)[] changes =
        [
            ("Max", "Increased"), ("Zero", "Bankrupt"), ("Change Currency", "added silver"), ("Clear Offers", "offers cleared"),
            ("Finish Current Mission", "set progress"), ("Finish Current Tier", "set progress"), ("Set Finished Story UID", "set progress"),
            ("Zero Fuel", "Zero fuel set"), ("Change Fuel", "added 1 fuel"), ("Get All Trucks", "Got all"), ("Set Items", "]</color></b>set 100"),
            ("Change Daily Reward Day", "set daily"), ("Change High Stakes Day", "Set high"),
        ];
        var profile = Managers.Profiles.Current;
        foreach (var (option, success) in changes)
        {
            Assert.True(stage.Run(option).IsFailure, option);
            Assert.DoesNotContain(stage.Log, line => line.Contains(success));
        }
        // One refusal for each option and no other message in between.
        Assert.Equal(Enumerable.Repeat("Please login with admin access", changes.Length), stage.Messages);
        // The same object as before: no change has put another profile in its place.
        Assert.Same(profile, Managers.Profiles.Current);
    }

    [Theory]
    [InlineData("Delete profile", "Profile deleted")]
    [InlineData("Set Tutorial Step", "set tutorial progress")]
    public void WhatTheBackendHasNotDoneChangesNothingHere(string option, string success)
    {
        ErrorLog.Expect("The backend gave no answer");
        using var stage = AtHome();
        // A mark to watch: a real deletion sets this count back to 0, so 7 shows that nothing was
        // cleared here.
        PlayerPreferencesSingleton.Instance.RacesWon.Value = 7;
        var profile = Managers.Profiles.Current;
        // Swapped only after the game has arrived, since getting home needs a backend that works.
        Platform.Http = new Refusing();

        Assert.True(stage.Run(option).IsFailure);
        Assert.Equal(7, PlayerPreferencesSingleton.Instance.RacesWon.Value);
        Assert.Same(profile, Managers.Profiles.Current);
        Assert.DoesNotContain(stage.Log, line => line.Contains(success));
    }

    /// <summary>
    /// Answers a call at once with status 200 and an error in the body, so a caller that looks only
    /// at the status would take it for success.
    /// </summary>
    sealed class Refusing : Velmora.Engine.Data.IHttp
    {
        /// <summary>
        /// The answers are complete when they are returned, so nothing is ever waiting.
        /// </summary>
        public int UnderWay => 0;

        public Task<Velmora.Engine.Data.HttpAnswer> Send(Velmora.Engine.Data.HttpCall call, IProgress<float>? progress, CancellationToken token) =>
            Task.FromResult(Cloud.ScriptedCloud.Answer("""{"errors": [{"errorType": "Unauthorized"}]}""", 200));

        public Velmora.Engine.Data.IWebSocket CreateWebSocket(string url, string subProtocol) => throw new NotSupportedException();
    }

    [Fact]
    public void ADeletedProfileLeavesANewPlayer()
    {
        // The deletion is reported as an error in the log, which would otherwise count against the
        // test.
        ErrorLog.Expect("Your profile was deleted");
        using var stage = AtHome();
        PlayerPreferencesSingleton.Instance.RacesWon.Value = 7;

        Assert.Equal("Profile deleted", stage.Run("Delete profile").Text);
        // A new player begins in the first race, not in the garage, and owns no truck there.
        stage.Game.Until(() => stage.State.StartsWith("MainRace"), atMost: 60);
        Assert.Empty(Managers.Profiles.Current!.Trucks);
        Assert.Equal(0, PlayerPreferencesSingleton.Instance.RacesWon.Value);
    }

    [Fact]
    public void ThePasswordIsInNoFileNoLogAndOnNoScreen()
    {
        const string secret = "open-sesame";
        using var stage = AtHome();
        var game = stage.Game;
        game.Key(Key.F1);
        game.Click("DebugConsole/Admin Login");
        game.Frame();
        // Looks through the console's texts after typing into each field, before Return takes the
        // text over.
        foreach (var (field, text) in new[] { ("Enter login", "moderator"), ("Enter password", secret) })
        {
            game.Click($"DebugConsole/{field}");
            game.Input.Type(text);
            game.Frame();
            Assert.DoesNotContain(game.Find("DebugConsole").GetAllBelow<Text>(), shown => shown.Text.Contains(secret));
            game.Key(Key.Return);
        }

        // Five stars stand for eleven characters, so not even the length is given away.
        Assert.Equal("Logging in with Login: 'moderator' Password: '*****'", stage.Run("Login").Text);
        // A new object still knows the login, so the name is kept outside the object; the password
        // must not be, as the search through the preferences shows.
        Assert.Equal("moderator", new DebugOptions().LoginValue);
        Assert.DoesNotContain(stage.Log, line => line.Contains(secret));
        Assert.DoesNotContain(Directory.GetFiles(Path.Combine(stage.Backend.Options.DataFolder, "preferences")), file => File.ReadAllText(file).Contains(secret));
    }

    [Fact]
    public void ATeamThatIsFoundedIsHeardThroughTheWebsocket()
    {
        ErrorLog.Expect("Message received with team id");
        using var stage = AtHome();
        // Subscribing needs an open connection, so it fails until the next line has made one.
        Assert.True(stage.Run("Subscribe").IsFailure);
        Assert.Equal("open", stage.Run("WebSocket Connection").Text);
        Assert.False(stage.Run("Subscribe").IsFailure);

        // Until the subscription has arrived, nobody is told.
        for (var tries = 0; !stage.Log.Exists(static line => line.Contains("Message received with team id: ")); tries++)
        {
            // Ends the loop after 200 teams instead of waiting for ever.
            Assert.True(tries < 200, "No message came");
            Assert.False(stage.Run("ProfileTeamCreate").IsFailure);
        }
    }

    [Fact]
    public void AnotherLookIsLoadedInPlaceOfTheSelectedTrucks()
    {
        using var stage = AtHome();
        var own = Managers.Player.SelectedCarModel.CurrentValue!.PrefabName;
        // A name that no look has is refused on entry, before anything is loaded.
        Assert.True(Option("New Car Prefab Name").Enter("T1_West_Horn_W48_Flame").IsFailure);
        Enter("New Car Prefab Name", "T5_Hotrod_Red");
        stage.Run("Apply");

        // Asks for the truck's own name and gets the other look, so the exchange happens where
        // trucks are created.
        Assert.Equal("T5_Hotrod_Red", TruckTemplates.Create(own, null, isNear: true)!.Object.Name);
        Assert.True(stage.Game.Shows("T5_Hotrod_Red"));
    }

    [Fact]
    public void TheSaleTakesAnyPeriodThatTheCalendarHas()
    {
        using var stage = AtHome();
        (string Option, string Value, bool IsPossible, EventState State)[] changes =
        [
            ("Start Month", "13", false, EventState.Completed),
            ("Start Month", "3", true, EventState.Active),
            ("Start Hour (UTC)", "24", false, EventState.Active),
            ("Start Hour (UTC)", "23", true, EventState.Coming),
            ("Start Year", "9999", true, EventState.Coming),
            ("Start Year", "1", true, EventState.Completed),
            ("Days Duration", "2147483647", false, EventState.Completed),
        ];
        // The rows build on each other: a refused change must leave the dates, and so the state,
        // as the row before left them. Month 13 keeps the sale completed, and hour 24 keeps it
        // active.
        foreach (var (option, value, isPossible, state) in changes)
        {
            // Entering works even for impossible values; it is Change Dates that refuses them.
            Enter(option, value);
            Assert.Equal((isPossible, state), (!stage.Run("Change Dates").IsFailure, Managers.Player.SaleModel.State.CurrentValue));
            stage.Game.Run(2);
        }
    }

    [Fact]
    public void TheCertificateTestSendsNothingWithoutAnAddress()
    {
        using var stage = new Stage();
        var test = DebugOptions.Current.TestTLS();
        // Checked before the task is awaited, while a request that had been sent would still be
        // counted.
        Assert.Equal(0, Platform.Http.UnderWay);
        Assert.StartsWith("nothing was sent", stage.Game.Await(test).Text);
    }

    [Fact]
    public void AReportKeepsTheSentenceAndTheLog()
    {
        using var stage = AtHome();
        var game = stage.Game;
        // Written before the report is made, to be found again in its log.
        Log.Warn("The door squeaks");
        // Started without the stage's Run, which would close the form with the back key. The task
        // ends only when the form has been answered.
        var report = Option("Create Report").Run();
        game.Until(() => game.Shows("UserReportWindow"));
        game.Input.Type("A wheel is square");
        game.Key(Key.Return);

        // The answer names the folder relative to the data folder, after the words that are cut
        // off here.
        var folder = Path.Combine(stage.Backend.Options.DataFolder, game.Await(report).Text["kept in ".Length..]);
        var text = File.ReadAllText(Path.Combine(folder, "report.txt"));
        Assert.StartsWith("A wheel is square", text);
        Assert.Contains("State: MainGarage/Home Menu", text);
        Assert.Contains("Warning: The door squeaks", File.ReadAllText(Path.Combine(folder, "log.txt")));
        Assert.StartsWith("MainGarage/Home Menu", stage.State);
    }

    /// <summary>
    /// The first row opens the console. The others each change one thing: a click too few, 15
    /// frames between clicks, a place too low, and a place too far to the left.
    /// </summary>
    [Theory]
    [InlineData(3, 0.5f, 0.99f, 3, true)]
    [InlineData(2, 0.5f, 0.99f, 3, false)]
    [InlineData(3, 0.5f, 0.99f, 15, false)]
    [InlineData(3, 0.5f, 0.79f, 3, false)]
    [InlineData(3, 0.39f, 0.99f, 3, false)]
    public void ThreeQuickClicksAtTheTopOpenTheConsole(int clicks, float x, float y, int framesBetween, bool opens)
    {
        using var stage = new ConsoleStage();
        Assert.Contains(stage.Log, static line => line.StartsWith("RemoteTest: disabled, DeviceModel: "));
        for (var i = 0; i < clicks; i++)
        {
            // The height counts from the bottom, so 0.99 is close to the top edge.
            stage.Game.PressAt(Platform.Device.ScreenSize * new Vector2(x, y));
            stage.Game.Release();
            stage.Game.Frame(framesBetween);
        }
        stage.Game.Run(0.3);
        Assert.Equal(opens, Platform.Console!.IsShown);
    }

    [Fact]
    public void KeysTypedIntoTheConsoleDoNotDriveTheTruck()
    {
        using var stage = AtHome();
        var game = stage.Game;
        stage.Run("Farm_Day");
        // Skips the explanation of the controls, so that the race gets as far as waiting for the
        // driver.
        ControlsEventsHelper.Skip();
        game.Until(() => stage.State.StartsWith("MainRace/PreCountDown/"));

        game.Key(Key.F1);
        // Puts the cursor into the field, so the first Space is typed there. The second Space
        // comes when only the console is open, and must not reach the truck either.
        game.Click("DebugConsole/Delta");
        // The first Escape leaves the field, the second the console.
        foreach (var key in new[] { Key.Space, Key.Escape, Key.Space })
            game.Key(key);
        Assert.True(Platform.Console!.IsShown);
        game.Key(Key.Escape);
        Assert.False(Platform.Console.IsShown);
        Assert.StartsWith("MainRace/PreCountDown/", stage.State);

        // The same key now starts the countdown, which shows that the console was what held it
        // back.
        game.Key(Key.Space);
        Assert.Equal("MainRace/CountDown", stage.State);
    }

    [Fact]
    public void ALayerOrAnEffectIsGoneInTheNextFrameAndComesBack()
    {
        using var stage = AtHome();
        stage.Run("Port_Night");
        Enter("Quality Settings Group Info Bias", "-10");
        stage.Game.Run(3);
        // With time standing still, two frames can differ only through the switch and not through
        // movement.
        Platform.Clock.TimeScale = 0;
        stage.Game.Frame(5);
        var whole = Platform.Graphics.LastFrame;

        // Without a window a track has no scenery and a truck no shadow.
        string[] switches = ["Vehicle Layer Layer", "Transparent Fx Layer", "Fake Reflections Layer", "Post Process Layer"];
        foreach (var name in switches)
        {
            Enter(name + " Enabled", "False");
            stage.Game.Frame();
            // Switching off must change the picture, or the option does nothing. Switching on
            // again must bring back exactly the first one.
            Assert.True(whole != Platform.Graphics.LastFrame, name);
            Enter(name + " Enabled", "True");
            stage.Game.Frame();
            Assert.Equal(whole, Platform.Graphics.LastFrame);
        }
    }

    [Fact]
    public void AQualityGroupThatWasChosenHoldsAtTheNextStart()
    {
        // Lives longer than both stages, so the second start finds what the first one stored.
        using var backend = new OwnBackend();
        string? chosen;
        using (var stage = new Stage(backend.Options))
        {
            stage.Manager.StartGame();
            var usual = DebugOptions.Current.QualityManagerGroupInfoName;
            DebugOptions.Current.QualitySettingsGroupInfoBias = -1;
            chosen = DebugOptions.Current.QualityManagerGroupInfoName;
            // If the bias had no effect, the comparison after the second start would pass without
            // proving anything.
            Assert.NotEqual(usual, chosen);
        }
        using var next = new Stage(backend.Options);
        next.Manager.StartGame();
        Assert.Equal(chosen, DebugOptions.Current.QualityManagerGroupInfoName);
    }

    [Fact]
    public void OptionsReadAsZeroBeforeTheirServicesExist()
    {
        using var stage = new Stage().WithWindows();
        // Only the windows exist here, as the game was not started. Setting the options must not
        // throw, and they must read as off.
        var options = new DebugOptions { FogEnabled = true, GroundLayerEnabled = true };
        Assert.Equal((false, false, (MsaaQualityEnum)0), (options.FogEnabled, options.GroundLayerEnabled, options.MsaaQuality));
    }

    [Fact]
    public void TheTestRaceHasTheChosenLooksAndSettlesNothing()
    {
        using var stage = AtHome();
        var game = stage.Game;
        var cash = Managers.Player.Silver.Value;
        stage.Run("Show Test Race Window");
        // Entry 1 of the second list is the police truck that is looked for on the track below.
        game.Find("_truck2").Get<DropDown>()!.Value = 1;
        game.Run(1);
        game.Click("_buttonGo");
        stage.Arrive();
        Assert.True(game.Shows("LocalPlayerRaceCarView/T1_Bulwark") && game.Shows("OtherCarRaceCarView/T1_Marshal_Police"));

        // Drives on every pass until the race is over, with 120 seconds as the limit.
        game.Until(() =>
        {
            GoodDriver.Drive();
            return stage.State.Contains("Aftermath");
        }, atMost: 120);
        // Leaves time for a reward to be paid before the cash is compared.
        game.Run(5);
        Assert.Equal(cash, Managers.Player.Silver.Value);
    }

    [Fact]
    public void EveryWayToMeasureATruckAgreesWithTheGarage()
    {
        using var stage = AtHome();
        var truck = Managers.Player.SelectedCarModel.CurrentValue!;
        // Written with two decimals and a point whatever the computer's language, as the answers
        // are compared as text.
        var time = FormattableString.Invariant($"{truck.TightLoopQuarterMileTime.Value:0.00}");
        // Selects the race and keeps it, because its competitor is worked out again below.
        var race = Managers.Player.SelectedLevelModel.Value = Managers.Player.Tiers[1].CareerLevels[3];

        Assert.StartsWith($"{time} s a quarter", stage.Run("Stock Run").Text);
        Assert.StartsWith($"{time}, ", stage.Run("Quarter Mile By Stage").Text);
        Drayline.Core.States.DraylineBlackboard.SelectedCarComponent = CarComponentTypeEnum.BODY;
        Assert.Matches(@"^\d+ hp, \d+ lb, grip \d+, \d+ ms; BODY adds 0 hp, -\d+ lb, 0, 0 ms$", stage.Run("Truck Figures").Text);
        // The tuple is evaluated from left to right: the first run is started and not awaited,
        // then the second starts and finishes. The first must end as a failure instead of giving a
        // second answer.
        var (stopped, index) = (Option("Performance Index").Run(), stage.Run("Performance Index").Text);
        Assert.True(stage.Game.Await(stopped).IsFailure);
        // Works out the rival's index directly, as a check that does not pass through the option.
        var rival = Drayline.Core.PerformanceIndex.TruckPerformance.Of(race.Competitor.CarInfo!, race.Competitor.GetUpgradeSetup());
        Assert.StartsWith($"{truck.CurrentPPIndex.Value} ({time} s) against {rival.Index} ", index);
    }

    [Fact]
    public void TheBackendsSmokeTestSellsTheTruckThatItBought()
    {
        using var stage = AtHome();
        // ConvertAll makes a new list, so the ids stay as they were before the purchase.
        var own = Managers.Profiles.Current!.Trucks.ConvertAll(static truck => truck.TUID);
        stage.Game.Await(BackendTests.ProofOfConcept());

        // Fetches the profile again, because the smoke test deals with the backend and not with
        // the loaded profile.
        stage.Game.Await(Backend.Login());
        var trucks = Managers.Profiles.Current!.Trucks;
        // The same ids in the same order: the bought truck is gone and the player's own were not
        // sold instead.
        Assert.Equal(own, trucks.Select(static truck => truck.TUID));
        Assert.Equal(2, trucks[0].Upgrades[CarComponentTypeEnum.ENGINE]);
    }

    [Fact]
    public void TrackButtonsThatCannotBeMadeDoNotEndTheLogin()
    {
        ErrorLog.Expect(nameof(NullReferenceException));
        using var stage = AtHome();
        var buttons = Platform.Console!.Options.Count;
        // The null level makes the creation of the buttons fail; the error is expected in the log
        // and must not come out of this call.
        Velmora.Debugging.Debug.CreateButtonToLaunchLevels(new Config.Config { Levels = [null!] });

        stage.Run("Restart Game");
        // The restart has to get through the login and leave as many options as before, neither
        // lost nor doubled.
        Assert.Equal(buttons, Platform.Console.Options.Count);
    }
}
