/*
 * Plays longer paths through store, garage and inventory, and checks that money, trucks and parts
 * agree between the windows, the models and the backend's profile. Most tests start at home in the
 * garage, while the first builds its own backend and stage to follow a new player from the first
 * race. Changes made straight at the backend to inventory or progress are followed by LogInAgain,
 * which restarts the game and waits for the home menu. The small helpers at the end read the
 * selected truck anew on each call, so they also hold after such a restart.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI.Windows;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Garage;

/// <summary>Spends money as a player does, with the pointer, at a backend that counts along.</summary>
public sealed class StoreTests
{
    [Fact]
    public void ANewPlayerLeavesTheStoreWithHisFirstTruckAndNotBefore()
    {
        // Declared before the stage because using disposes in reverse order: the stage closes
        // while its backend still exists.
        using var backend = new OwnBackend();
        using var stage = new Stage(backend.Options);
        var game = stage.Game;
        string State() => stage.Manager.MainStateMachine.Path;
        stage.Manager.StartGame();
        game.Until(() => State().StartsWith("MainRace"), atMost: 60);
        // Stands in for winning the race, so that the main menu can be asked for without driving.
        Managers.Tutorial.InitialRace.IsCompleted.Value = true;
        MainEventsHelper.ToMainMenu();
        game.Until(() => game.Shows("MainWindow"), atMost: 60);
        MainEventsHelper.ToStore();
        game.Until(() => Managers.Windows.FindWindow<TrucksStoreWindow>() is { IsShowing: true }, atMost: 60);
        // The window counts as showing before its purchase buttons accept input, so a click any
        // earlier could be lost.
        game.Until(() => game.Find("TrucksStoreWindow/_purchaseBlockCanvasGroup").Get<CanvasGroup>()!.Interactable);
        game.Run(1);
        Assert.False(game.Shows("TrucksStoreWindow/_tiersToggleGroup"));

        game.Key(Key.Escape);
        game.Until(() => game.Shows("DialogWindow"), atMost: 2);
        // Escape may open the dialog again as well as close it, so this goes on until it is gone.
        // The state must then still be the store.
        while (game.Shows("DialogWindow"))
        {
            game.Key(Key.Escape);
            game.Run(0.5);
        }
        Assert.StartsWith("MainStore", State());

        var gold = Managers.Profiles.Current!.Gold;
        game.Click("TrucksStoreWindow/_buttonBuyForGold");
        Answer(game, "_buttonConfirm");
        game.Until(() => State().StartsWith("MainGarage"), atMost: 60);

        // Counts over all garages, so a truck delivered twice or put into a second garage would
        // fail here.
        var truck = Assert.Single(Managers.Player.Garages.SelectMany(static garage => garage.Cars));
        Assert.Same(truck, Managers.Player.SelectedCarModel.CurrentValue);
        var price = ConfigManager.StoreTrucks.First(row => row.PrefabName == truck.PrefabName).Gold;
        Assert.Equal(gold - price, Managers.Profiles.Current!.Gold);
    }

    [Fact]
    public void TheFuelBarCountsDownOnlyToFuelThatComes()
    {
        using var stage = GarageStage.AtHome();
        var tank = Managers.Profiles.Current!.Fuel;
        // Stays a minute ahead in all three rounds, so only the fuel count decides whether the
        // timer has text.
        tank.Next = (int)Services.ClientServerTimer.CalculateAdd(60);
        // With a maximum of 10 the tank holds 9, 10 and 30. Only at 9 is fuel still to come, and
        // an overfull tank must show no time either.
        foreach (var missing in new[] { 1, 0, -20 })
        {
            tank.Count = ConfigManager.FuelConfig.FuelMax - missing;
            stage.Settle();
            Assert.Equal(missing > 0, stage.Game.Find("TopPanel/_timerValue").Get<Text>()!.Text.Length > 0);
        }
    }

    [Fact]
    public void TheFuelBarOverTheStoreLeadsToFuelAndBack()
    {
        using var stage = GarageStage.AtHome();
        stage.Click("MainWindow/_buttonTrucksStore");
        stage.Game.Until(() => stage.Game.Shows("TrucksStoreWindow"), atMost: 30);
        stage.Settle();
        // Puts a window on top of the store, so that Back has something more exact to return to
        // than the store itself.
        MenuEventHelper.ShowLoyaltyRewardDetailsWindow(isGoldChest: false);

        stage.Click("TopPanel/_buttonGetMoreFuel");
        stage.Game.Until(() => stage.Game.Shows("NotEnoughFuelWindow"), atMost: 2);
        stage.Click("TopPanel/_buttonBack");
        // The first Back must restore the reward window, and only the second one leads to the
        // plain store.
        stage.Game.Until(() => stage.State == "MainStore/LoyaltyRewardDetailsWindow", atMost: 2);
        stage.Click("TopPanel/_buttonBack");

        stage.Game.Until(() => stage.State.StartsWith("MainStore/StoreState"), atMost: 2);
    }

    /// <summary>A boss's truck is won in the daily race, which has not opened yet.</summary>
    [Fact]
    public void ATruckThatIsNotForSaleLeadsToWhoeverStandsBeforeIt()
    {
        using var stage = GarageStage.AtHome();
        var catalogue = Managers.Player.TrucksStoreModel.Trucks.Values.SelectMany(static trucks => trucks);
        // Takes a truck that no currency can buy, so the store has to name the racer and offer a
        // hint in place of a price.
        stage.OpenStore(catalogue.First(static truck => truck.Config is { IsHighStakesTruck: true, CanBuyForCurrency: false }));
        Assert.Contains(Translation.Text(Managers.Player.DailyRaceModel.UnlockRacerNameTerm), stage.Text("TrucksStoreWindow/_paramHighStakesUnlock"));
        Assert.False(stage.Game.Shows("TrucksStoreWindow/_buttonHighStakesRace"));

        stage.Click("TrucksStoreWindow/_buttonHighStakesHint");

        // The hint leaves the store altogether and ends at the choice of races in the garage.
        stage.Game.Until(() => stage.State == "MainGarage/RaceSelectionState/Idle", atMost: 60);
    }

    [Fact]
    public void APartOnTheShelfLeadsToItsPlaceInATruckOfItsMaker()
    {
        using var stage = GarageStage.AtHome();
        var own = Truck.Brand!;
        // Any part of a foreign maker will do, but one must exist: First throws if every part has
        // the truck's own brand.
        var other = ConfigManager.AdditionalConfig.Items.First(part => part.Brand != own).Brand;
        stage.Game.Await(Backend.AdminProfileModifyInventory(ConfigManager.AdditionalConfig.Items, countPerSlotCategory: 1));
        // The inventory was changed at the backend, and the new login brings it into the game's
        // models.
        LogInAgain(stage);

        stage.Click("MainWindow/_buttonInventory");
        // The toggles are named after the brand in lower case, whereas the hint below spells it as
        // in the configuration.
        stage.Click($"InventoryWindow/{other.ToLowerInvariant()}/_toggle");
        stage.Click("InventoryWindow/Rare TYRES/_button");
        // A foreign part stays in the inventory window with a hint. The same click on a part of
        // the own maker goes on to the upgrades.
        Assert.Equal($"Fits {other} trucks only.", stage.Text("HintWindow/_message"));

        stage.Click($"InventoryWindow/{own.ToLowerInvariant()}/_toggle");
        stage.Click("InventoryWindow/Rare TYRES/_button");
        stage.Game.Until(() => stage.State.StartsWith("MainGarage/Upgrades Menu"), atMost: 5);
        stage.Settle();
        Assert.Equal("TYRES", Managers.Windows.GetWindow<UpgradesWindow>().StagesOfSelectedUpgradeType!.Object.Name);
    }

    [Fact]
    public void WhatWasBoughtOrderedAndFittedIsThereAfterANewLogin()
    {
        using var stage = GarageStage.AtHome();
        var game = stage.Game;
        // The query runs only when it is spread into the call below, and Truck is read at that
        // point, still before the new login.
        var parts = ConfigManager.AdditionalConfig.Items
            .Where(part => part.Brand == Truck.Brand && part is { Component: CarComponentTypeEnum.ENGINE, Rarity: CarItemRarityEnum.Uncommon });
        game.Await(Backend.AdminProfileModifyCurrency(silver: 10_000, gold: 500));
        game.Await(Backend.AdminProfileModifyInventory([.. parts], countPerSlotCategory: 1));
        // Only who has opened the second tier may take parts out again.
        game.Await(Backend.AdminProfileModifyProgress(ConfigManager.AdditionalConfig.Story.Last(static race => race.Tier == CarTierEnum.TIER_1).UID!));
        LogInAgain(stage);

        stage.Click("MainWindow/_buttonUpgrades");
        game.Until(() => game.Shows("UpgradesWindow"), atMost: 2);
        stage.Click("UpgradesWindow/_types/ENGINE");
        // The first time the player hears that a truck of that tier is the better choice.
        stage.Click("UpgradesWindow/_stages/ENGINE/_buttonBuyForGold");
        game.Until(() => game.Shows("CharacterMessageWindow"));
        stage.Click("CharacterMessageWindow/_buttonConfirm");
        // Confirming the advice must not buy the stage, so the same button is clicked once more.
        Assert.Equal(0, Level(CarComponentTypeEnum.ENGINE));
        stage.Click("UpgradesWindow/_stages/ENGINE/_buttonBuyForGold");
        game.Until(() => Level(CarComponentTypeEnum.ENGINE) == 1);

        // The first stages come at once.
        stage.Click("UpgradesWindow/_types/TURBO");
        stage.Click("UpgradesWindow/_stages/TURBO/_buttonBuyForCash");
        game.Until(() => IsThereWithoutAWindow(CarComponentTypeEnum.TURBO, 1));

        stage.Click("UpgradesWindow/_types/ENGINE");
        stage.Click("UpgradesWindow/_stages/ENGINE/_uncommon/_button");
        game.Until(() => game.Shows("PartSetupWindow/_doImport"));
        // Kept from before the part is fitted, so that the wait further down can tell when the
        // displayed power has changed.
        var power = stage.Text("UpgradesWindow/_power/_value");
        stage.Settle();
        game.Key(Key.Return);
        game.Until(() => Fitted == 1);
        // The bonus on screen is compared with the model after fitting, as the part may change
        // what the next level brings.
        Assert.Equal($"+{Truck.CountPointsOfNextLevel(CarComponentTypeEnum.ENGINE)}", stage.Text("UpgradesWindow/_performanceBonus"));
        game.Until(() => stage.Text("UpgradesWindow/_power/_value") != power, atMost: 3);
        stage.Click("UpgradesWindow/_stages/ENGINE/_uncommon/_button");
        game.Until(() => game.Shows("PartSetupWindow/_doRemove"));
        stage.Click("PartSetupWindow/_doRemove");
        // Removing returns the part to the inventory, which is why the final comparison expects 0
        // fitted and 1 in stock.
        game.Until(() => Fitted == 0);

        // Who does not hurry is told at home.
        stage.Click("UpgradesWindow/_types/BODY");
        for (var level = 1; level <= 2; level++)
        {
            stage.Click("UpgradesWindow/_stages/BODY/_buttonBuyForCash");
            game.Until(() => IsThereWithoutAWindow(CarComponentTypeEnum.BODY, level));
        }
        // The third stage is no longer immediate. Cancelling its window keeps the order, and going
        // home lets the arrival be announced there.
        stage.Click("UpgradesWindow/_stages/BODY/_buttonBuyForCash");
        game.Until(() => game.Shows("SpecialDeliveryWindow"));
        stage.Click("SpecialDeliveryWindow/_cancel");
        stage.Click("TopPanel/_buttonBack");
        game.Until(() => game.Shows("UpgradesArrivedWindow"), atMost: 200);
        Assert.Contains(Translation.Text(CarComponentTypeEnum.BODY.ToTranslationTerm()), stage.Text("UpgradesArrivedWindow/_message"));
        stage.Click("UpgradesArrivedWindow/_cancel");

        game.Run(1);
        // Taken before the restart as plain values, so they cannot follow the models that the new
        // login fills.
        var shown = (Managers.Player.Gold.Value, Managers.Player.Silver.Value, Truck.CurrentPPIndex.Value);
        LogInAgain(stage);
        // In order: ENGINE 1, TURBO 1, BODY 3, none fitted, one part in stock, then gold, silver
        // and performance index as before.
        Assert.Equal(
            (1, 1, 3, 0, 1, shown),
            (Level(CarComponentTypeEnum.ENGINE), Level(CarComponentTypeEnum.TURBO), Level(CarComponentTypeEnum.BODY), Fitted,
                Managers.Player.InventoryItemModels.Sum(static part => part.Count), (Managers.Player.Gold.Value, Managers.Player.Silver.Value, Truck.CurrentPPIndex.Value)));
    }

    static CarModel Truck => Managers.Player.SelectedCarModel.CurrentValue!;

    static int Fitted => Truck.Components[CarComponentTypeEnum.ENGINE].SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon].FittedCount.CurrentValue;

    static int Level(CarComponentTypeEnum component) => Truck.Components[component].BoughtLevel.Value;

    /// <summary>
    /// Used as a condition for Until, so the assertion runs at each poll: a delivery window seen
    /// while waiting fails the test at once instead of at the time limit.
    /// </summary>
    static bool IsThereWithoutAWindow(CarComponentTypeEnum component, int level)
    {
        Assert.False(Managers.Windows.FindWindow<SpecialDeliveryWindow>() is { IsShowing: true });
        return Level(component) == level;
    }

    static void Answer(HeadlessHost game, string button)
    {
        game.Until(() => game.Shows("CharacterQuestionWindow/" + button), atMost: 2);
        // Gives the question a second after it appears before the button is pressed.
        game.Run(1);
        game.Click("CharacterQuestionWindow/" + button);
    }

    static void LogInAgain(GarageStage stage)
    {
        MainEventsHelper.RestartGame();
        // Waiting to leave the garage comes first. Right after the restart the old state may still
        // read as the home menu, and the second wait would then end before the new login had
        // begun.
        stage.Game.Until(() => !stage.State.StartsWith("MainGarage"));
        stage.Game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 60);
    }
}
