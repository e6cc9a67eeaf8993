/*
 * Checks how the start windows treat trucks that may or may not enter a race, and what the cards
 * of suitable trucks do when pressed. Each test begins a career at a chosen point, jumps to a race
 * through MenuEventHelper and then compares the selected truck with what the window shows.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class SuitableTrucksTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has its own folder. The game is disposed
    /// at the end of the test method, before Dispose deletes the folder under it.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("suitable").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void SeriesCardsRateOnlyATruckThatMayEnter()
    {
        using var game = Careers.Begin(CareerPoint.Champion, folder);
        game.GoHome();
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_5, LevelTypeEnum.Series);
        game.Until(() => game.Game.Shows("StartSeriesRaceWindow"), atMost: 20, "the series");
        var trucks = Managers.Player.Garages.SelectMany(static garage => garage.Cars).ToList();

        // Returns to tier 5 after tier 1, so the rating has to come back and not just vanish.
        foreach (var tier in new[] { CarTierEnum.TIER_5, CarTierEnum.TIER_1, CarTierEnum.TIER_5 })
        {
            Managers.Player.SelectCar(trucks.Find(truck => truck.CarInfo!.baseCarTier == tier), applyToProfile: false);
            game.Wait(0.2);
            Assert.Equal(tier == CarTierEnum.TIER_5, game.Game.Shows("_viewRookie/_difficultyLabel"));
        }

        // Every tier below the last one may enter the series of the others, so their trucks are offered.
        game.GoHome();
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_2, LevelTypeEnum.Series);
        game.Until(() => game.Game.Shows("StartSeriesRaceWindow"), atMost: 20, "the other series");
        Assert.Equal("Tier 1–4 only", game.Game.Find("StartSeriesRaceWindow/localizedRequiredTier").Get<Text>()!.Text);
        game.Click("buttonSelectTruck");
        game.Wait(0.5);
        var offered = Managers.Windows.GetWindow<StartSeriesRaceWindow>().Object.GetAllBelow<UISuitableTrucksClickableScrollViewCell>()
            .Select(static cell => cell.Data!.CarModel).Where(static truck => truck.TruckServerData is not null).ToList();
        // Trucks of other tiers are offered, yet none of tier 5, which agrees with the label for
        // tiers 1 to 4.
        Assert.Contains(offered, static truck => truck.Tier != CarTierEnum.TIER_2);
        Assert.DoesNotContain(offered, static truck => truck.Tier == CarTierEnum.TIER_5);
    }

    [Fact]
    public void WhoHasTheWrongTruckGoesOnToTheRaceWithReturnAlone()
    {
        using var game = Careers.Begin(CareerPoint.Rich, folder);
        game.GoHome();
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_3, LevelTypeEnum.Ladder);
        game.Until(() => game.Find("buttonSelectTruck") is not null, atMost: 20, "the way to the trucks");
        game.Wait(1);
        // The first Return takes a suitable truck, as the tier checked next shows; the second
        // starts the race.
        game.Key("Return");
        game.Wait(0.5);
        Assert.Equal(CarTierEnum.TIER_3, Managers.Player.SelectedCarModel.CurrentValue!.CarInfo!.baseCarTier);

        game.Wait(1);
        game.Key("Return");
        // A warning of extreme difficulty counts as well, since it comes on the way to the race.
        game.Until(() => game.State.StartsWith("MainRace", StringComparison.Ordinal) || game.Game.Shows("ExtremeDifficultyWindow"), atMost: 60, "the race");
    }

    [Fact]
    public void AnOwnTruckIsTakenAndGivenBackOneOnItsWayIsHurriedAndAnotherIsLookedAtInTheStore()
    {
        using var game = Careers.Begin(CareerPoint.Rich, folder);
        game.GoHome();
        PlayerPreferencesSingleton.Instance.ShownDeliveryForGoldTutorial.Value = true;
        var player = Managers.Player;
        var before = player.SelectedCarModel.CurrentValue!;
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_3, LevelTypeEnum.Ladder);
        game.Click("buttonSelectTruck");
        game.Wait(0.5);
        var cells = Managers.Windows.GetWindow<StartLadderRaceWindow>().Object.GetAllBelow<UISuitableTrucksClickableScrollViewCell>();
        // Two trucks the player has or awaits come first, then two from the store, so cells[2] is
        // the first store card.
        Assert.Equal([false, false, true, true], cells.Select(static cell => cell.Data!.OnlyShop));
        // Presses the first card that fits, from the list fetched once above, and gives the window
        // a second to follow.
        void Press(Predicate<SuitableTruckPresentation> which)
        {
            game.Press(cells.Find(cell => which(cell.Data!))!.Get<Control>()!);
            game.Wait(1);
        }

        // The strongest is taken by itself.
        Assert.Equal(CarTierEnum.TIER_3, player.SelectedCarModel.CurrentValue!.CarInfo!.baseCarTier);
        Assert.All(["buttonStartRace", "localizedTrackLength", "panelReward", "panelDifficulty"], name => Assert.True(game.Game.Shows(name), name));
        // Pressing the truck already taken gives it back: the earlier one is selected again and
        // the start button goes. The same press once more takes it anew.
        Press(static truck => truck is { OnlyShop: false, ActiveDelivery: false });
        Assert.Same(before, player.SelectedCarModel.CurrentValue);
        Assert.Null(game.Find("buttonStartRace"));
        Press(static truck => truck is { OnlyShop: false, ActiveDelivery: false });
        Assert.Equal(CarTierEnum.TIER_3, player.SelectedCarModel.CurrentValue!.CarInfo!.baseCarTier);

        Press(static truck => truck.ActiveDelivery);
        // Leaves the question about the delivery, so that the store card can be pressed next.
        game.Click("_cancel");
        game.Wait(1);

        // Read before the press, which leaves this window for the store.
        var wanted = cells[2].Data!.CarModel.CarName;
        Press(static truck => truck.OnlyShop);
        game.Until(() => game.State.StartsWith("MainStore", StringComparison.Ordinal), atMost: 10, "the store");
        Assert.Equal(wanted, TrucksStoreWindow.TruckToSelect?.Name);
        Assert.Empty(game.Faults);
    }
}
