using Drayline.Core;
using Drayline.Game.Tests.Garage;
using Drayline.Server;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy;

public sealed class FuelTests
{
    const string Window = "NotEnoughFuelWindow/", Collect = "CharacterChestCollectWindow/_buttonCollect";

    [Theory]
    [InlineData(0, true, 8, true)]
    [InlineData(0, true, 9, false)]
    [InlineData(1, true, 0, false)]
    [InlineData(0, false, 0, false)]
    public void AVideoIsOfferedWhenOneIsReadyAndDueAndThereIsRoomInTheTank(int secondsLeft, bool isReady, int fuel, bool isOffered) =>
        Assert.Equal(isOffered, NotEnoughFuelWindow.IsAvailable(TimeSpan.FromSeconds(secondsLeft), isReady, fuel));

    [Fact]
    public void AVideoAndThenGoldFillTheTank()
    {
        using var stage = GarageStage.AtHome();
        var (game, rules) = (stage.Game, ConfigManager.FuelConfig);
        var (cash, gold) = (Managers.Player.Silver.Value, Managers.Player.Gold.Value);

        void Watch(string end)
        {
            stage.Click(Window + "_buttonRefuelFromAd");
            game.Run(0.5);
            game.Click("TestVideo/" + end);
        }
        stage.Click("TopPanel/_buttonGetMoreFuel");
        stage.Click(Window + "_buttonRefuelFromAd");
        game.Run(0.5);
        Assert.Contains("below 9 fuel", stage.Text("HintWindow/_message"));
        game.Await(Backend.AdminProfileModifyFuel(1));
        Watch("close");
        stage.Settle();
        Assert.Equal(1, Managers.Player.Fuel.CurrentValue);
        Watch("toTheEnd");
        stage.Click(Collect);
        game.Run(4);
        Assert.StartsWith("MainGarage/Home Menu", stage.State);
        Assert.Equal($"{1 + rules.FuelRefuelAdsCount}/{rules.FuelMax}", stage.Text("TopPanel/_labelFuelAmount"));

        // The next video is an hour away.
        stage.Click("TopPanel/_buttonGetMoreFuel");
        stage.Settle();
        Assert.False(game.Shows(Window + "_buttonRefuelFromAd"));
        Assert.NotEmpty(game.Find(Window + "_timerAdAvailability").Get<Text>()!.Text);
        stage.Click(Window + "_buttonWithTimer");
        game.Run(0.5);
        Assert.True(game.Shows("HintWindow"));

        stage.Click(Window + "_buttonRefuelForGold");
        stage.Click("CharacterQuestionWindow/_buttonConfirm");
        stage.Click(Collect);
        stage.AssertMoney(cash, gold - rules.FuelRefuelGoldCost);
        Assert.Equal($"{1 + rules.FuelRefuelAdsCount + rules.FuelMax}/{rules.FuelMax}", stage.Text("TopPanel/_labelFuelAmount"));
    }
}
