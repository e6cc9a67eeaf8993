/*
 * Plays the garage and its screens as a user would, with clicks, keys, drags and the wheel, and
 * checks the state path, the windows shown and the player's models. Each test starts its own
 * GarageStage: AtHome begins on a quiet home screen, while the constructor alone leaves the
 * drive-in of the new trucks still to come. Clicks through the stage wait for the button and for
 * the screen to settle; clicks through the host do not wait, so tests that use them have to leave
 * time themselves.
 */
using System.Numerics;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;
using Velmora.Engine.States;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Game.Tests.Garage;

public sealed class GarageTests
{
    [Fact]
    public void AClickOnAnotherTruckSelectsItAndTheWheelLeadsCloseToIt()
    {
        using var stage = new GarageStage(trucks: 3);
        var game = stage.Game;
        stage.SkipNewTrucks();

        var player = Managers.Player;
        var eye = GarageCameraManager.Instance!.Get<Camera>()!;
        var window = Platform.Device.ScreenSize;
        Vector2 place = default;
        CarModel? other = null;
        // Takes a place in shares of the screen and sends a ray through it from the garage camera.
        // The object that is hit carries the truck's TUID as its name; a miss asks for "?", which
        // is meant to match no truck.
        CarModel? At(Vector2 spot)
        {
            var (origin, direction) = eye.Ray(spot, window.X / window.Y);
            return player.GetCarModelByTUID(Rays.Cast(new(origin, direction))?.Collider.Object.Name ?? "?");
        }
        game.Until(() =>
        {
            // Look around until another truck stands beside the selected one.
            game.Drag(window / 2, window / 2 + new Vector2(60, 0), frames: 4);
            // Tries 19 places along the middle row, from 0.05 to 0.95 of the width. If none shows
            // an unselected truck, place stays (0, 0), which cannot be a candidate because their y
            // is 0.5, and the camera is dragged on.
            place = Enumerable.Range(1, 19).Select(static i => new Vector2(i / 20f, 0.5f))
                .FirstOrDefault(spot => At(spot) is { IsSelected.CurrentValue: false });
            other = At(place);
            return place != default;
        }, atMost: 30);
        game.Frame(3);
        // The place is a share of the screen and has to be turned into pixels for the press.
        game.PressAt(place * window);
        game.Frame();
        game.Release();
        game.Run(0.1);
        Assert.True(other!.IsSelected.CurrentValue);

        game.Scroll(window / 2, 3);
        // The state changes first and the camera follows, so its focus is waited for separately
        // before the buttons are expected to be gone.
        game.Until(() => stage.State == "MainGarage/Truck Inspection", atMost: 2);
        game.Until(() => Velmora.Engine.Platform.Graphics.MainCamera!.FocusWeight == 1, atMost: 1);
        game.Run(1);
        Assert.False(game.Shows("MainWindow/_buttonRace"));
        game.Scroll(window / 2, -3);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 2);

        // Back before the buttons have slid away.
        game.Run(1);
        // Three frames are too short for the way in to finish, so the wheel turns it round
        // halfway. The click at the end shows that the buttons came back and can be used.
        game.Scroll(window / 2, 3);
        game.Frame(3);
        game.Scroll(window / 2, -3);
        game.Run(1);
        game.Click("MainWindow/_buttonUpgrades");
    }

    /// <summary>
    /// Enters the rewards directly in the state machine inside MainGarage, without a button leading
    /// there, and expects the top bar to change with the state and to change back on the way home.
    /// </summary>
    [Fact]
    public void RewardsAreHandedOutBelowNothingButTheMoneyAndTheWayBack()
    {
        using var stage = GarageStage.AtHome();
        var bar = Managers.Windows.GetWindow<TopPanel>();

        ((NestedState)stage.Machine.Current!).Inner!.Enter(new RewardsState());
        stage.Game.Run(1);
        Assert.Equal("MainGarage/Rewards", stage.State);
        Assert.Equal(TopPanelState.BackButtonFinanceBar, bar.State.Value);
        Assert.False(stage.Game.Shows("TopPanel/_buttonShop"));

        stage.Click("TopPanel/_buttonBack");
        stage.Game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 2);
        Assert.Equal(TopPanelState.HomeMenu, bar.State.Value);
        Assert.True(stage.Game.Shows("TopPanel/_buttonShop"));
    }

    [Fact]
    public void WhoStaysInTheGameFindsTheKeysWhereTheyWere()
    {
        using var stage = GarageStage.AtHome();
        var game = stage.Game;
        game.Key(Key.Tab);
        game.Key(Key.Tab);
        // Kept as an object, so that the end of the test can tell the very same control from
        // another that looks alike.
        var chosen = Platform.Ui.Focus.Current;
        game.Key(Key.Escape);
        game.Until(() => game.Shows("CharacterQuestionWindow"), atMost: 2);
        stage.Settle();
        game.Key(Key.Tab);
        // The first Tab in the question lands on "No", so that the Return below declines and the
        // player stays in the game.
        Assert.Equal("No", (Platform.Ui.Focus.Current as Button)?.Text);

        game.Key(Key.Return);
        stage.Settle();

        Assert.False(game.Shows("CharacterQuestionWindow"));
        Assert.Same(chosen, Platform.Ui.Focus.Current);
    }

    [Fact]
    public void EveryButtonOfTheHomeScreenLeadsSomewhere()
    {
        using var stage = GarageStage.AtHome();
        var game = stage.Game;

        // Buttons without an id are left out, as a click has to name its target, and so is the one
        // for the truck store.
        var doors = Managers.Windows.MenuCanvas.Object.GetAllBelow<UIButton>().Select(static button => button.Object.Id)
            .Where(static id => id is not (null or "_buttonTrucksStore")).ToArray();
        // Without this an empty list would pass the loop below unnoticed.
        Assert.Contains("_buttonRace", doors);
        foreach (var door in doors)
        {
            // Waits until the button is showing again, which also covers the way back from the
            // screen opened before.
            stage.Click(door!);
            game.Run(1);
            Assert.False(stage.State.StartsWith("MainGarage/Home Menu"), $"{door} leads nowhere");
            game.Key(Key.Escape);
        }
    }

    [Fact]
    public void TheHomeScreenKeepsTheButtonThatTheKeysHadChosen()
    {
        using var stage = GarageStage.AtHome();
        var (game, focus) = (stage.Game, Platform.Ui.Focus);
        game.Key(Key.Tab);
        foreach (var button in new[] { "MainWindow/_buttonChallenge", "TopPanel/_buttonProfile", "TopPanel/_buttonSettings", "MainWindow/_buttonPaints" })
        {
            var chosen = game.Find(button).Get<Control>();
            // Sets the focus directly instead of tabbing there, then gives it two frames before
            // the key arrives.
            focus.Current = chosen;
            game.Frame(2);
            game.Key(Key.Return);
            game.Until(() => !stage.State.StartsWith("MainGarage/Home Menu"), atMost: 2);
            game.Run(1);
            // Moves the focus within the opened screen, so that the home screen has to restore its
            // own choice and cannot merely find it untouched.
            game.Key(Key.Down);
            game.Run(0.5);
            game.Key(Key.Escape);
            game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 5);
            game.Run(1);
            Assert.Same(chosen, focus.Current);
        }
    }

    [Fact]
    public void TheFourthTruckDrivesIntoASecondGarageAndASoldOneIsPaidOnce()
    {
        using var stage = GarageStage.AtHome(trucks: 4);
        var (game, player) = (stage.Game, Managers.Player);
        // Three trucks fill a garage, so the fourth one opens another. It was bought last and
        // selected on purchase, which is why index 1, the second garage, is the current one.
        Assert.Equal([3, 1], player.Garages.Select(static garage => garage.Cars.Count));
        Assert.Equal(1, GarageSceneController.Instance!.CurrentGarageInstanceIndex);
        Assert.NotNull(GarageSceneController.Instance.GetCurrentCarView);

        // Noted before the sale, since the selected truck is another one afterwards. The price is
        // the base times the stars: a base of 1000 and 3 stars would give 3000.
        var (cash, gold) = (player.Silver.Value, player.Gold.Value);
        var price = ConfigManager.AdditionalConfig.Globals.TruckSellSilverBase * player.SelectedCarModel.CurrentValue!.Stars;
        stage.Click("MainWindow/_buttonGarageCollection");
        stage.Settle();
        Assert.False(game.Shows("GarageCollectionWindow/_greenSocketImage"), "there is no part that would fit");

        // To the other garage and back by keyboard, each time on to a truck and not to the way back.
        Key[][] ways = [[Key.Left, Key.Return], [Key.Right, Key.Right, Key.Right, Key.Return]];
        foreach (var way in ways)
        {
            foreach (var key in way)
                game.Key(key);
            stage.Settle();
            // After both ways the focus must lie on something within a truck card; null, or the
            // button that leads back, fails.
            Assert.NotNull(Platform.Ui.Focus.Current?.Object.GetAbove<UIGarageTruckCard>());
        }
        stage.Click("GarageCollectionWindow/_buttonSellTruck");
        stage.Click("CharacterQuestionWindow/_buttonConfirm");
        stage.Click("CharacterChestCollectWindow/_buttonCollect");
        // Shortly after collecting, the bar still shows the old sum. AssertMoney then waits for
        // the new one and compares it with the backend, where a sale paid twice would show up as
        // cash + 2 * price.
        game.Run(0.4);
        Assert.Equal(TextMeshStyles.CashTopPanelStyle(cash), stage.Text("TopPanel/_cash"));
        stage.AssertMoney(cash + price, gold);
    }

    [Fact]
    public void ASaleSaysThatFittedPartsGoWithTheTruck()
    {
        using var stage = GarageStage.AtHome(trucks: 2);
        var place = Managers.Player.SelectedCarModel.CurrentValue!.Components.Values.First().CarItemSlotModelList[0];
        stage.Click("MainWindow/_buttonGarageCollection");
        // The fitting is set in the model alone. Cancelling keeps the truck, so the second round
        // asks about the same one and must get the question without the added sentence.
        foreach (var isFitted in new[] { true, false })
        {
            place.SetIsFitted(isFitted);
            stage.Click("GarageCollectionWindow/_buttonSellTruck");
            stage.Settle();
            Assert.Equal(isFitted, stage.Text("CharacterQuestionWindow/_localizedMessage").EndsWith(" The fitted parts go with it."));
            stage.Click("CharacterQuestionWindow/_buttonCancel");
        }
    }

    [Fact]
    public void EscapeClosesAMessageAndNotTheScreenBelowIt()
    {
        using var stage = GarageStage.AtHome();
        stage.Click("MainWindow/_buttonGarageCollection");
        // With a single truck the sale is answered by a message instead of the question that
        // appears when there are more.
        stage.Click("GarageCollectionWindow/_buttonSellTruck");
        CloseMessageOver("MainGarage/Truck Selection");

        // Leaves the truck selection, because the button for the paints is on the home screen.
        stage.Game.Key(Key.Escape);
        // As a boss's truck is.
        var (truck, rules) = (Managers.Player.SelectedCarModel.CurrentValue!, ConfigManager.AdditionalConfig);
        rules.TrucksDataMap[truck.PrefabName + truck.ConfigKey].isPaintable = false;
        // The model took its rules over earlier, so the changed one has to be applied to it again.
        truck.CustomizationModel.ApplyConfig(ConfigManager.Config, rules);
        stage.Click("MainWindow/_buttonPaints");
        stage.Settle();
        stage.Game.PressAt(ScreenReader.PlaceOf(stage.Game.Find("_uiMainSelection").GetAllBelow<CellButton>()[1].Object));
        stage.Game.Release();
        CloseMessageOver("MainGarage/Paints Menu");

        // Escape must be used up by the message: afterwards the message is gone and the state
        // still begins with the screen that was open below it.
        void CloseMessageOver(string screen)
        {
            stage.Game.Until(() => stage.Game.Shows("CharacterMessageWindow/_buttonConfirm"), atMost: 5);
            stage.Settle();
            stage.Game.Key(Key.Escape);
            stage.Settle();
            Assert.False(stage.Game.Shows("CharacterMessageWindow"));
            Assert.StartsWith(screen, stage.State);
        }
    }

    [Fact]
    public void FromMarkedTrucksTheMoneyLeadsToTheShopAndFromThereEveryWayBackLeadsHome()
    {
        using var stage = GarageStage.AtHome(trucks: 4);
        var game = stage.Game;
        // First one of the other garage, and then one of the same.
        foreach (var way in new[] { "GarageCollectionWindow/_buttonPrevGarage", null })
        {
            stage.Click("MainWindow/_buttonGarageCollection");
            stage.Settle();
            if (way != null)
                stage.Click(way);
            stage.Settle();
            var page = game.Find("GarageCollectionWindow").GetBelow<UIGarageScrollView>()!.GetSelectedCell()!;
            // Marked but not taken yet: one press only chooses the card, and leaving for the shop
            // is what makes it the selected truck.
            var marked = page.Object.GetAllBelow<UIGarageTruckCard>().Last(static card => !card.IsSelected);
            game.PressAt(ScreenReader.PlaceOf(marked.Object.GetBelow<UIButton>()!.Object));
            game.Release();
            stage.Click("TopPanel/_buttonShop");
            // Both conditions have to hold together, since the state may change before the
            // selection has followed.
            game.Until(() => stage.State.StartsWith("MainGarage/Shop")
                && Managers.Player.SelectedCarModel.CurrentValue!.TruckServerData!.TUID == marked.TUID, atMost: 20);
            GoBack();
        }

        // Builds a longer chain, from fuel to shop, chest details and fuel again, to show that the
        // way back does not go round in circles.
        stage.Click("TopPanel/_buttonGetMoreFuel");
        stage.Click("TopPanel/_buttonShop");
        stage.Click("ShopWindow/tabChest");
        stage.Click("ShopWindow/_chestSilver/_loyaltyDetailsButton");
        stage.Click("TopPanel/_buttonGetMoreFuel");
        GoBack();

        void GoBack()
        {
            for (var presses = 0; !stage.State.StartsWith("MainGarage/Home Menu"); presses++)
            {
                // Rounds 0 to 4 pass, so five presses of Escape may be needed at most; a sixth
                // round fails.
                Assert.InRange(presses, 0, 4);
                stage.Settle();
                game.Key(Key.Escape);
                game.Run(0.5);
            }
        }
    }

    [Fact]
    public void TheMusicComesBackAlsoWhenTheGarageIsLeftDuringADriveIn()
    {
        // Not AtHome, which would skip the drive-in that this test needs.
        using var stage = new GarageStage();
        var game = stage.Game;
        game.Until(() => game.Shows("NewCarPreviewWindow"), atMost: 5);
        // The restart must come while the music is silenced, or the return of the volume would
        // prove nothing.
        game.Until(static () => SimpleAudioManager.Instance!.MusicVolume == 0, atMost: 10);
        MainEventsHelper.RestartGame();
        // Waits for the garage to be left first, so that the next wait can only be met by the
        // garage entered after the restart.
        game.Until(() => !stage.State.StartsWith("MainGarage"), atMost: 10);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 60);
        game.Until(static () => SimpleAudioManager.Instance!.MusicVolume == 1, atMost: 10);
    }

    [Fact]
    public void TheFirstClickOnACardMarksATruckAndTheSecondOneTakesIt()
    {
        using var stage = new GarageStage(trucks: 2);
        var game = stage.Game;
        stage.SkipNewTrucks();
        game.Click("MainWindow/_buttonGarageCollection");
        game.Run(1);
        var window = Managers.Windows.FindWindow<GarageCollectionWindow>()!;
        // Of two trucks exactly one is not selected; Single would throw if there were more or
        // none.
        var card = window.Object.GetAllBelow<UIGarageTruckCard>().Single(card => !card.IsSelected);
        var button = card.Object.GetBelow<UIButton>()!;

        for (var click = 1; click <= 2; click++)
        {
            var before = Managers.Player.SelectedCarModel.CurrentValue!.TruckServerData!.TUID;
            // Holds before both clicks: after the first one the card is marked, but the player's
            // truck is still the old one.
            Assert.NotEqual(card.TUID, before);
            var centre = button.RectTransform.ToWorld(new(button.RectTransform.Rect.Centre, 0));
            game.PressAt(new(centre.X, centre.Y));
            // The button is held for three frames, so that press and release do not fall into the
            // same one.
            game.Frame(3);
            game.Release();
            game.Run(0.5);
            Assert.True(card.IsSelected);
        }
        Assert.Equal(card.TUID, Managers.Player.SelectedCarModel.CurrentValue!.TruckServerData!.TUID);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 2);
    }

    [Fact]
    public void ANewTruckDrivesInAndThenTheHomeScreenLeadsEverywhereAndBack()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        stage.SkipNewTrucks();
        // The drive-in has to take the mark of a new truck away, or it would be shown as new
        // again.
        Assert.False(Managers.Player.SelectedCarModel.CurrentValue!.IsNew.CurrentValue);

        // Pairs each button with the beginning of the state it must open; the shop and the chests
        // share one. Every round starts and ends on the home screen, and the second of waiting
        // lets the movements end before the next click, which does not wait by itself.
        foreach (var (button, state) in new[]
        {
            ("TopPanel/_buttonSettings", "Settings Window"), ("TopPanel/_buttonProfile", "Profile Local Window"),
            ("TopPanel/_buttonGetMoreFuel", "Get More Fuel"), ("TopPanel/_buttonShop", "Shop"),
            ("MainWindow/_buttonGarageCollection", "Truck Selection"), ("MainWindow/_buttonUpgrades", "Upgrades Menu"),
            ("MainWindow/_buttonPaints", "Paints Menu"), ("MainWindow/_buttonInventory", "Inventory Menu"),
            ("MainWindow/_buttonChallenge", "Challenge Menu"), ("MainWindow/_buttonDailyReward", "DailyRewardState"),
            ("MainWindow/_buttonChests", "Shop"), ("MainWindow/_buttonRace", "RaceSelectionState"),
        })
        {
            game.Click(button);
            game.Until(() => stage.State.StartsWith("MainGarage/" + state), atMost: 2);
            game.Run(1);
            game.Key(Key.Escape);
            game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 5);
            game.Run(1);
        }
    }
}
