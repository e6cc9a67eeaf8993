using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Evening;

/// <summary>The first evening of a player, from the first start to the career that has begun, and the next morning.</summary>
public sealed class WholeEveningTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("evening").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ANewPlayerFindsHisWayIntoTheCareerAndTomorrowEverythingIsThere()
    {
        using var game = new SoftwarePlayer(folder, isTold: true);
        Assert.Equal(["series won", "career lost", "nitrous bought", "career won", "chest opened", "part fitted", "present taken"], new NewPlayer(game).PlayTheFirstEvening());
        game.GoHome();
        game.Wait(5);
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
        for (var presses = 0; !Managers.Tutorial.IsFinished.CurrentValue; presses++)
        {
            Assert.True(presses < 300, game.Place);
            if (game.Find("_buttonBuyForGold") is not null && game.State.StartsWith("MainStore", StringComparison.Ordinal))
                TabTo("_buttonBuyForGold");
            game.Key(game.Find("_throttleButton") is null ? "Return" : "Space");
            game.Wait(1);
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
            for (var tabs = 0; Platform.Ui.Focus.Current is not { } focused || focused != game.Find(button); tabs++)
            {
                Assert.True(tabs < 30, $"Tab does not lead to {button} in {game.Place}, but to {Platform.Ui.Focus.Current?.Object.Name}");
                game.Key("Tab");
                game.Wait(1);
            }
        }
    }

    [Theory]
    [InlineData(CareerPoint.Taught, "Tier1_2")]
    [InlineData(CareerPoint.Rich, "Tier4_3")]
    public void FourClicksLeadFromTheResultOfACareerRaceIntoTheNextOne(CareerPoint start, string race)
    {
        using var game = Careers.Begin(start, folder);
        game.GoHome();
        var tier = Managers.Player.MaxUnlockedTierModel.CurrentValue!;
        Managers.Player.SelectCar(Managers.Player.Garages.SelectMany(static garage => garage.Cars).First(truck => truck.CarInfo!.baseCarTier == tier.Tier), true);
        game.GoHome();
        game.DrivesWell = true;
        MenuEventHelper.GoToSelectionRaceWindow(tier.Tier, LevelTypeEnum.Career);
        ClickUntil(() => game.State.Contains("Aftermath"));
        Assert.Equal(race, Managers.Player.SelectedLevelModel.Value!.LevelName);
        game.Wait(10);

        Assert.InRange(ClickUntil(() => game.State == "MainRace/PreviewRace"), 1, 4);
        Assert.Same(tier.CareerLevels.First(static level => !level.IsCompleted.Value), Managers.Player.SelectedLevelModel.Value);
        Assert.Empty(game.Faults);

        int ClickUntil(Func<bool> isThere)
        {
            string[] waysOn = ["_nextRaceButton", "_restartRaceButton", "_tapToContinue", "_buttonContinue", "buttonStartRace", "_buttonRaceAnyway"];
            var clicks = 0;
            for (var looks = 0; !isThere(); looks++)
            {
                Assert.True(looks < 200, game.Place);
                if (waysOn.Select(game.Find).FirstOrDefault(static button => button is not null) is { } button)
                {
                    // The player may or may not heed the warning before a race that is too hard.
                    clicks += button.Object.Id == "_buttonRaceAnyway" ? 0 : 1;
                    game.Press(button);
                }
                game.Wait(1);
            }
            return clicks;
        }
    }

    [Fact]
    public void ClosingTheWindowBeforeAnAnswerHasComeCostsNothingTwiceAndStopsNobody()
    {
        using var game = new SoftwarePlayer(folder, isTold: true);
        var tester = new InterruptingPlayer(game);
        tester.PlayTheFirstEvening(alsoAtEveryScreen: false);

        Assert.Contains(tester.Moments, static moment => moment.StartsWith("UpgradeNitrous", StringComparison.Ordinal) && moment.Contains("upgrade"));
        var truck = Assert.Single(Managers.Profiles.Current!.Trucks);
        Assert.Equal(1, truck.Upgrades.Values.Sum());
        Assert.Equal(1, truck.Items.Sum(static part => part.Count));
        Assert.DoesNotContain(Managers.Profiles.Current.Items, static part => part.Count > 0);
        Assert.Contains(tester.Moments, static moment => moment == "DailyReward: profile_daily_reward");
        Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);
    }
}
