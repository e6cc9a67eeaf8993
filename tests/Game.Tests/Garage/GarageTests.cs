using Drayline.Core;
using Drayline.Core.Events;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.Garage;

public sealed class GarageTests
{
    [Fact]
    public void ANewTruckDrivesInAndThenTheHomeScreenLeadsEverywhereAndBack()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        game.Until(() => stage.State.StartsWith("MainGarage/New Car Preview State"), atMost: 5);
        game.Run(2);
        game.Key(Key.Escape);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 5);
        game.Run(1);
        Assert.False(Managers.Player.SelectedCarModel.CurrentValue!.IsNew.CurrentValue);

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
