/*
 * Plays long stretches of the game through SoftwarePlayer and checks where the player ends up,
 * what he owns and that no faults were gathered. The tests start either from nothing or, through
 * Careers.Begin, from a given point of a career, and keep the backend's data in a folder that
 * lives as long as the test. DriveCareerRace brings a career race to its result, won or lost as
 * asked, and PressOn then takes one step at a time towards the next race. Loops that wait for a
 * screen mostly count their looks, so that a dead end fails with the place where it happened.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Evening;

/// <summary>The first evening of a player, from the first start to the career that has begun, and the next morning.</summary>
public sealed class WholeEveningTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each case, so no two cases share a career.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("evening").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ANewPlayerFindsHisWayIntoTheCareerAndTomorrowEverythingIsThere()
    {
        using var game = new SoftwarePlayer(folder, isTold: true);
        Assert.Equal(["series won", "career lost", "nitrous bought", "career won", "chest opened", "part fitted", "present taken"], new NewPlayer(game).PlayTheFirstEvening());
        game.GoHome();
        game.Wait(5);
        // The evening's account is first compared with the server's and then kept, so that the
        // same value can be compared again after the restart a day later.
        var evening = Account.Shown();
        Assert.Equal(Account.OnTheServer(game), evening);
        Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);

        game.StartAgain(later: TimeSpan.FromDays(1));
        new NewPlayer(game).ComeBack();
        Assert.Equal(evening, Account.Shown());
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void TheKeyboardAloneLeadsThroughTheFirstEveningAndOverTheMap()
    {
        using var game = new SoftwarePlayer(folder) { DrivesWell = true };
        // One key press per round, with a second for the game to answer. The throttle is worked
        // with Space, everything else with Return, which presses whatever has the focus; 300
        // presses without an end of the tutorial count as being stuck.
        for (var presses = 0; !Managers.Tutorial.IsFinished.CurrentValue; presses++)
        {
            Assert.True(presses < 300, game.Place);
            // In the store Return alone would press whatever is focused, so the focus is first led
            // to the purchase for gold.
            if (game.Find("_buttonBuyForGold") is not null && game.State.StartsWith("MainStore", StringComparison.Ordinal))
                TabTo("_buttonBuyForGold");
            game.Key(game.Find("_throttleButton") is null ? "Return" : "Space");
            game.Wait(1);
            // The hole of the spotlight may cover at most half of the screen: on 1920 by 1080 that
            // is 1,036,800 of 2,073,600. A larger one would point at nothing in particular.
            if (Managers.Tutorial.IsTutorialWindowShowing && TutorialManager.TutorialWindow!.Object.GetBelow<Spotlight>() is { Hole: { } light } spotlight)
                Assert.False(Area(light) > Area(spotlight.RectTransform) / 2, $"The hint lights the whole screen in {game.Place}");
        }

        game.GoHome();
        game.Key("Return");
        game.Until(() => Managers.Tutorial.IsTutorialWindowShowing, atMost: 10, "the hint at the ladder");
        game.Wait(1);
        game.Key("Return");
        game.Wait(1);
        TabTo("Start TIER_1 Ladder Race Button");
        game.Key("Return");
        game.Wait(1);
        game.Key("Return");
        game.Until(() => game.State == "MainRace/PreviewRace", atMost: 5, "a race of the ladder");
        Assert.Equal(LevelTypeEnum.Ladder, Managers.Player.SelectedLevelModel.Value!.LevelType);
        Assert.Empty(game.Faults);

        static float Area(RectTransform rect) => rect.Size.X * rect.Size.Y;

        void TabTo(string button)
        {
            // Ends only when something has the focus and it is the wanted button. A button that
            // cannot be found never matches, so this case also runs into the limit of 30 tabs.
            for (var tabs = 0; Platform.Ui.Focus.Current is not { } focused || focused != game.Find(button); tabs++)
            {
                Assert.True(tabs < 30, $"Tab does not lead to {button} in {game.Place}, but to {Platform.Ui.Focus.Current?.Object.Name}");
                game.Key("Tab");
                game.Wait(1);
            }
        }
    }

    /// <param name="mostClicks">The rival's words are among them.</param>
    [Theory]
    [InlineData(CareerPoint.Taught, false, "Tier1_2", 2)]
    [InlineData(CareerPoint.Taught, true, "Tier1_3", 3)]
    [InlineData(CareerPoint.Rich, false, "Tier4_3", 1)]
    [InlineData(CareerPoint.Rich, true, "Tier4_4", 3)]
    public void FewClicksLeadFromTheResultOfACareerRaceStraightIntoTheNextOne(CareerPoint start, bool wins, string next, int mostClicks)
    {
        // A lost race is offered again and a won one leads to the following: from the same start,
        // false expects Tier1_2 and true Tier1_3.
        using var game = Careers.Begin(start, folder);
        DriveCareerRace(game, wins);
        // Fuel is noted after the race, so that the difference checked below is the cost of the
        // next race alone: 10 before and a cost of 2 must leave 8.
        var (fuel, clicks) = (Managers.Player.Fuel.CurrentValue, 0);

        // Set only now, because DriveCareerRace itself goes home on its way to the race.
        game.Watcher = () => Assert.DoesNotContain("MainGarage", game.State);
        for (; game.State != "MainRace/PreviewRace"; game.Wait(1))
            clicks += PressOn(game) ? 1 : 0;

        var race = Managers.Player.SelectedLevelModel.Value!;
        Assert.Equal((next, fuel - race.RaceConfigServerData!.Fuel), (race.LevelName, Managers.Player.Fuel.CurrentValue));
        Assert.InRange(clicks, 1, mostClicks);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void ARivalsGreetingStaysUntilThePlayerGoesOn()
    {
        using var game = Careers.Begin(CareerPoint.Rich, folder);
        game.GoHome();
        Managers.Player.SelectCar(TruckOf(CarTierEnum.TIER_4), true);
        game.GoHome();
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_4, LevelTypeEnum.Career);
        // The greeting is looked for before each press, so that no press of this loop can dismiss
        // it.
        for (var looks = 0; !game.Game.Shows("BossGreetingWindow"); looks++)
        {
            Assert.True(looks < 20, game.Place);
            PressOn(game);
            game.Wait(1);
        }
        // Half a minute without input shows that the greeting does not leave by itself; only the
        // key after it may lead on.
        game.Wait(30);
        Assert.True(game.Game.Shows("BossGreetingWindow"), game.Place);

        game.Key("Escape");
        game.Until(() => game.State == "MainRace/PreviewRace", atMost: 60, "the race");
    }

    [Fact]
    public void WhatHasArrivedMeanwhileIsTakenOnTheWayToTheNextRace()
    {
        using var game = Careers.Begin(CareerPoint.Rich, folder);
        DriveCareerRace(game, wins: true);
        game.HasLongFrames = true;
        game.Until(static () => Services.DeliveriesWatcher.ArrivedTrucks.Count > 0, atMost: 1000, "the truck that was on its way");
        game.HasLongFrames = false;

        // The loop ends as soon as the start button is there, before PressOn could press it, so
        // the race is selected but not yet started when the checks are made.
        for (var looks = 0; game.Find("buttonStartRace") is null; looks++)
        {
            Assert.True(looks < 100, game.Place);
            PressOn(game);
            game.Wait(1);
        }

        Assert.Empty(Services.DeliveriesWatcher.ArrivedTrucks);
        Assert.Equal("Tier4_4", Managers.Player.SelectedLevelModel.Value!.LevelName);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void ATruckThatArrivesDuringATournamentLeavesTheRacedOneInItsPlace()
    {
        using var game = Careers.Begin(CareerPoint.Rich, folder);
        game.GoHome();
        game.OpenTournament();
        game.AnswerAndClick("buttonStartRace");
        game.DriveRace();
        // Remembered before the delivery arrives, and compared by reference at the end: an equal
        // truck in another model would not do.
        var raced = Managers.Player.SelectedCarModel.CurrentValue!;
        game.HasLongFrames = true;
        game.Until(static () => Services.DeliveriesWatcher.ArrivedTrucks.Count > 0, atMost: 1000, "the truck that was on its way");
        game.HasLongFrames = false;

        game.Click("_garageButton");
        game.AnswerUntil(() => game.Find("buttonStartRace") is not null, atMost: 90, "the tournament's next race");

        Assert.Empty(Services.DeliveriesWatcher.ArrivedTrucks);
        Assert.Same(raced, Managers.Player.SelectedCarModel.CurrentValue);
    }

    /// <summary>Comes to the result of the next race of the career, driving well; a truck with upgrades wins it.</summary>
    static void DriveCareerRace(SoftwarePlayer game, bool wins)
    {
        // The admin call and the upgrades are made in a game started as a developer; a second
        // start without that follows before the race.
        if (wins)
            game.StartAgain(asDeveloper: true);
        game.GoHome();
        var tier = Managers.Player.MaxUnlockedTierModel.CurrentValue!.Tier;
        if (wins)
        {
            game.Game.Await(Backend.AdminProfileModifyCurrency(silver: 100_000, gold: 1_000_000));
            var truck = TruckOf(tier);
            // Levels are bought one after the other from 1 to 4 for every component. The keys are
            // copied first, so that the walk does not depend on a collection which an answer may
            // change.
            foreach (var component in truck.Components.Keys.ToArray())
                for (var level = 1; level <= 4; level++)
                    game.Game.Await(Backend.ProfileUpgradeBuy(truck.TruckServerData!, component, level, forGold: true));
            game.StartAgain();
            game.GoHome();
        }
        // Looked up anew, because the game may have been started again since the tier was read.
        Managers.Player.SelectCar(TruckOf(tier), true);
        game.GoHome();
        game.DrivesWell = true;
        MenuEventHelper.GoToSelectionRaceWindow(tier, LevelTypeEnum.Career);
        for (; !game.State.Contains("Aftermath"); game.Wait(1))
            PressOn(game);
        game.Wait(10);
        game.DrivesWell = false;
        // Guards the callers: a race meant to be lost but won, or the other way round, would make
        // their expectations meaningless.
        Assert.Equal(wins, RaceSceneController.Instance!.IsLocalPlayerWinner);
    }

    /// <summary>
    /// Throws if the player owns no truck of this tier.
    /// </summary>
    static CarModel TruckOf(CarTierEnum tier) =>
        Managers.Player.Garages.SelectMany(static garage => garage.Cars).First(truck => truck.CarInfo!.baseCarTier == tier);

    /// <summary>Presses what leads on, if anything does.</summary>
    static bool PressOn(SoftwarePlayer game)
    {
        // The order is the priority: where the result offers both the next race and a repetition,
        // the next race is taken. At most one button is pressed per call.
        string[] waysOn = ["_nextRaceButton", "_restartRaceButton", "_tapToContinue", "_buttonContinue", "buttonStartRace", "_buttonRaceAnyway", "_buttonCollect"];
        if (waysOn.Select(game.Find).FirstOrDefault(static button => button is not null) is not { } button)
            return false;
        game.Press(button);
        return true;
    }

    [Fact]
    public void ClosingTheWindowBeforeAnAnswerHasComeCostsNothingTwiceAndStopsNobody()
    {
        using var game = new SoftwarePlayer(folder, isTold: true);
        var tester = new InterruptingPlayer(game);
        tester.PlayTheFirstEvening(alsoAtEveryScreen: false);

        Assert.Contains(tester.Moments, static moment => moment.StartsWith("UpgradeNitrous", StringComparison.Ordinal) && moment.Contains("upgrade"));
        var truck = Assert.Single(Managers.Profiles.Current!.Trucks);
        // The sums reveal a purchase that was carried out twice after an interruption: a repeated
        // upgrade would give 2 here. The single part must be on the truck and no longer in the
        // inventory.
        Assert.Equal(1, truck.Upgrades.Values.Sum());
        Assert.Equal(1, truck.Items.Sum(static part => part.Count));
        Assert.DoesNotContain(Managers.Profiles.Current.Items, static part => part.Count > 0);
        Assert.Contains(tester.Moments, static moment => moment == "DailyReward: profile_daily_reward");
        Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);
    }
}
