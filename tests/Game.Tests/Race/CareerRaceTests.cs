/*
 * Drives career races through the whole game, from buying a truck to leaving the track. The
 * constructor starts the game, waits for the profile, buys a truck at the backend and adds it to
 * the player, then waits for the store or the garage. From there a test asks for a race with
 * MainEventsHelper.ToGame and follows the state path, which says where the game is. PauseAfter
 * brings a race to a chosen moment and stops it there. Time passes while stage.Game runs, so
 * waiting and driving both happen inside Until or Run.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Debugging;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Audio;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.Race;

/// <summary>Races as the whole game starts them: paid at the backend, behind the loading screen.</summary>
public sealed class CareerRaceTests : IDisposable
{
    readonly OwnBackend backend = new(isForDevelopers: true);
    readonly Stage stage;
    readonly string[] scenes;

    public CareerRaceTests()
    {
        stage = new Stage(backend.Options);
        // Or the game would begin its own first race.
        PlayerPreferencesSingleton.Instance.TutorialEnabled.Value = false;
        stage.Manager.StartGame();
        // Taken before a race has loaded anything, to be compared once the game has come back from
        // one.
        scenes = Scenes;
        stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 60);
        // The offer must cost gold and be affordable with the profile as it is; First fails loudly
        // if there is none.
        var offer = ConfigManager.StoreTrucks.First(row => row.Gold > 0 && row.Gold <= Managers.Profiles.Current!.Gold);
        var bought = stage.Game.Await(Backend.ProfileTruckBuy(offer.ShopId, forGold: true));
        // The backend has taken the gold and returned the truck; the running game learns of it
        // through this call, which also selects it for the race.
        Managers.Player.AddCar(bought.Contains!.Trucks[0], selectCar: true);
        // What is asked for behind the loading screen is not heard.
        stage.Game.Until(() => Path.StartsWith("MainStore/") || Path.StartsWith("MainGarage/"), atMost: 60);
    }

    public void Dispose()
    {
        stage.Dispose();
        backend.Dispose();
    }

    /// <summary>
    /// Read afresh at each use, so the waiting conditions see the present state and not the one at
    /// the start.
    /// </summary>
    string Path => stage.Manager.MainStateMachine.Path;

    static string[] Scenes => [.. Platform.Scenes.Loaded.Select(static scene => scene.Name)];

    [Fact]
    public void ARaceIsPaidOnceDrivenAgainAndLeftWithoutATrace()
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        var fuel = Managers.Player.Fuel.CurrentValue;

        MainEventsHelper.ToGame(level);
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        // The fuel is already paid when the preview shows, before the player has driven.
        Assert.True(Managers.Player.Fuel.CurrentValue < fuel);

        for (var i = 0; i < 3; i++)
        {
            MainEventsHelper.RestartRace(level);
            // Right after the request the path still names the old preview. Without waiting for it
            // to go, the next line would be satisfied by the race that is about to end.
            stage.Game.Until(() => Path != "MainRace/PreviewRace");
            stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        }

        MainEventsHelper.RestartGame();
        stage.Game.Until(() => RaceSceneController.Instance is null && stage.Manager.MainStateMachine.Current is not LoadingState, atMost: 60);
        // Names, number and order must match, so a scene left over or loaded twice is noticed.
        Assert.Equal(scenes, Scenes);
    }

    [Fact]
    public void ARaceSoundsLikeItsPlace()
    {
        MainEventsHelper.ToGame(Managers.Player.Tiers[0].SeriesLevels[0]);
        stage.Game.Until(static () => RaceSceneController.Instance is { RaceStarted: true }, atMost: 60);

        // Sources that are silent are left out, so the clip must really be playing and not just be
        // there.
        var sounds = stage.Game.Find("Surroundings").GetAllBelow<AudioSource>().Where(static source => source.IsPlaying).Select(static source => source.Clip!.Name);
        Assert.Contains(sounds, static sound => sound.Contains("AmbientFarmLoop"));
    }

    [Fact]
    public void TwentyRestartsAtAnyMomentPayTheirFuelAndOfferMoreWhenItIsGone()
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        level.IsDialogGreetingShowed = true;
        MainEventsHelper.ToGame(level);
        var offers = 0;

        for (var restart = 0; restart < 20; restart++)
        {
            // The moments run from 0 to 8.55 seconds in steps of 0.45, which covers the time
            // before the throttle, the countdown and the drive.
            PauseAfter(seconds: restart * 0.45);
            // Both are noted before the click: the fuel to check the price, the controller to
            // recognise the new race by its being another object.
            var (fuel, race) = (Managers.Player.Fuel.CurrentValue, RaceSceneController.Instance);
            stage.Game.Click("PauseWindow/_restartButton");
            if (!level.IsEnoughFuel.CurrentValue)
            {
                offers++;
                stage.Game.Until(() => stage.Game.Shows("NotEnoughFuelWindow"));
                stage.Game.Run(0.5);
                stage.Game.Key(Key.Escape);
                // The top panel has to go along with the window. The race must still be paused
                // underneath.
                stage.Game.Until(() => !stage.Game.Shows("NotEnoughFuelWindow") && !stage.Game.Shows("TopPanel"));
                Assert.StartsWith("MainRace/PauseRace", Path);

                stage.Game.Await(Backend.AdminProfileModifyFuel(10));
                // Read again after the gift, or the sum at the end would start from the old
                // amount.
                fuel = Managers.Player.Fuel.CurrentValue;
                stage.Game.Run(0.5);
                stage.Game.Click("PauseWindow/_restartButton");
            }
            stage.Game.Until(() => Path == "MainRace/PreviewRace" && RaceSceneController.Instance != race, atMost: 60);
            // One restart costs one fare, also after the detour through the offer.
            Assert.Equal(fuel - level.RaceConfigServerData!.Fuel, Managers.Player.Fuel.CurrentValue);
            // Restarting out of a pause must not leave the new race with the clock stopped.
            Assert.Equal(1, Platform.Clock.TimeScale);
        }
        // Makes sure that the fuel ran out at least once, as the branch above would otherwise go
        // untested.
        Assert.True(offers > 0);
    }

    [Fact]
    public void TheCountdownStaysAboveTheStartLineWhenAnotherWindowOpensAndCloses()
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        level.IsDialogGreetingShowed = true;
        MainEventsHelper.ToGame(level);
        PauseAfter(1);
        var numbers = Managers.Windows.GetWindow<RaceMessageCountdownWindow>();
        AssertAboveLine();
        // Escape closes the pause window, so the numbers are measured once below it and once after
        // it has gone.
        stage.Game.Key(Key.Escape);
        stage.Game.Until(() => !stage.Game.Shows("PauseWindow"));
        AssertAboveLine();

        // The numbers hang in the world and not on the screen, hence a distance: between 1 and 6
        // units from the start line of the running race.
        void AssertAboveLine() => Assert.InRange(
            System.Numerics.Vector3.Distance(numbers.Transform.Position, RaceSceneController.Instance!.GetStartLineWorldPosition()), 1, 6);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1.5)]
    [InlineData(3.2)]
    [InlineData(9)]
    public void ARaceCanBeLeftAtAnyMomentAndTheNextOneRuns(double seconds)
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        level.IsDialogGreetingShowed = true;
        MainEventsHelper.ToGame(level);
        PauseAfter(seconds);
        stage.Game.Click("PauseWindow/_quitButton");
        stage.Game.Until(() => Path.StartsWith("MainGarage/"), atMost: 60);
        // Neither the controller nor the countdown may outlive the race, or the next one would
        // meet them.
        Assert.Null(RaceSceneController.Instance);
        Assert.False(stage.Game.Shows("RaceMessageCountdownWindow"));

        MainEventsHelper.ToGame(level);
        PauseAfter(seconds: 5);
        // Five seconds from the throttle less about three of countdown leave two on the timer,
        // which counts in seconds despite its name. The second that PauseAfter runs while paused
        // must not be counted.
        Assert.Equal(2, RaceSceneController.Instance!.Timer.TimeMs, 0.2f);
    }

    [Fact]
    public void TheComputerDrivesInPlaceOfADamagedReplay()
    {
        // Put in place before the race is asked for, since the opponent is chosen while it loads.
        RaceLinks.Referee = new DamagedReferee();
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        level.TournamentOpponentId = "somebody";

        MainEventsHelper.ToGame(level);
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);

        // The race is ready in spite of the bad replay, and the other truck has the computer's
        // controller.
        Assert.IsType<AICarController>(RaceSceneController.Instance!.OtherCarController);
    }

    [Fact]
    public void TheBackendPaysAnHonestRaceAndWithoutFuelForTheNextOneItsResultStays()
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        var silver = Managers.Player.Silver.CurrentValue;

        MainEventsHelper.ToGame(level);
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        backend.Ahead = TimeSpan.FromMinutes(1);
        // The condition does the work as well: at each look it closes the greeting if that is open
        // and lets the driver act, until the silver has grown.
        stage.Game.Until(
            () =>
            {
                // What the boss has to say.
                if (stage.Windows.FindWindow<BossGreetingDialogWindow>() is { IsShowing: true } greeting)
                    greeting.OnBackKey();
                GoodDriver.Drive();
                return Managers.Player.Silver.CurrentValue > silver;
            },
            atMost: 120);
        Assert.True(stage.Game.Shows("TopPanel"));

        stage.Game.Await(Backend.AdminProfileModifyFuel(1));
        stage.Game.Run(10);
        // Twice, because closing the offer must leave the result window usable: its button has to
        // answer again with the same offer.
        for (var press = 0; press < 2; press++)
        {
            stage.Game.Click("EndRaceWindow/_nextRaceButton");
            stage.Game.Until(() => stage.Game.Shows("NotEnoughFuelWindow"));
            stage.Game.Run(0.5);
            stage.Game.Key(Key.Escape);
            stage.Game.Until(() => !stage.Game.Shows("NotEnoughFuelWindow"));
            stage.Game.Run(0.5);
        }

        RaceEventsHelper.Exit();
        stage.Game.Until(() => Path.StartsWith("MainGarage/"), atMost: 60);
        // Leaving by the regular way must still work after the refused attempts.
        Assert.Null(RaceSceneController.Instance);
    }

    [Fact]
    public void WhoeverLosesWithMoneyInThePocketIsToldOfTheWorkshop()
    {
        stage.Game.Await(Backend.AdminProfileModifyCurrency(silver: 5000, gold: 0));
        // Puts the count at its threshold, so that this one lost race is enough for the advice.
        // The silver above makes an upgrade affordable.
        Managers.Player.AvailableUpgradesModel.CompletedRacesWithoutUpgrades.Value = AvailableUpgradesModel.RequiredRacesWithoutUpgrades;
        MainEventsHelper.ToGame(Managers.Player.Tiers[0].CareerLevels[0]);
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        backend.Ahead = TimeSpan.FromMinutes(1);
        stage.Game.Until(() =>
        {
            if (stage.Windows.FindWindow<BossGreetingDialogWindow>() is { IsShowing: true } greeting)
                greeting.OnBackKey();
            // Who stays in the first gear for so long has lost.
            if (!Path.StartsWith("MainRace/InRace") || RaceSceneController.Instance!.Timer.TimeMs > 8)
                GoodDriver.Drive();
            // The hint ends the waiting, so the driver goes on through the finish until it
            // appears.
            return stage.Game.Shows("HintWindow");
        }, atMost: 150);
        Assert.Equal("You have the money for an upgrade.", stage.Game.Find("HintWindow/_message").Get<Velmora.Engine.UI.Text>()!.Text);

        // It keeps nobody from trying again, and nothing from being read.
        stage.Game.Key(Key.Return);
        // The return key has put the hint away, and what the boss says after the race still gets
        // its turn.
        stage.Game.Until(() => stage.Game.Shows("BossEndRaceDialogWindow"));
        Assert.False(stage.Game.Shows("HintWindow"));
    }

    /// <param name="seconds">From the first press on the throttle; 0 is before it.</param>
    void PauseAfter(double seconds)
    {
        // Works for a race just asked for as well as for a restarted one; the preview has to be up
        // before it can be skipped.
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        ControlsEventsHelper.Skip();
        // The throttle and the pause are meant for the countdown state, so it must be reached
        // first.
        stage.Game.Until(() => Path.StartsWith("MainRace/PreCountDown/"));
        if (seconds > 0)
            ControlsEventsHelper.Throttle();
        // With 0 no throttle has been pressed and no time is run, so the pause comes before the
        // countdown is set going.
        stage.Game.Run(seconds);
        RaceEventsHelper.Pause();
        stage.Game.Until(() => Path.StartsWith("MainRace/PauseRace"));
        // Gives the pause window a second to settle before a caller clicks in it.
        stage.Game.Run(1);
    }

    /// <summary>
    /// Answers at once with a text instead of null, so the game has a replay to try and must find
    /// out for itself that it is no good.
    /// </summary>
    sealed class DamagedReferee : IRaceReferee
    {
        public Task<string?> StartRace(LevelModel level) => Task.FromResult<string?>("H4sIAAAAAAAA");
    }
}
