/*
 * Checks the festival event from its saved position to its window, its prizes and its change of
 * rounds. The first test reads position strings alone; the other two play a champion's career from
 * a temporary folder, restarting the game at later times. What the game saved in that folder
 * carries over from one start to the next, so the order of restarts and checks matters. Some
 * values are written straight into the preferences and take effect at the restart that follows.
 */
using Drayline.Core;
using Drayline.MVVM.Models.FestivalEvent;
using Drayline.Rewards;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Career;

public sealed class FestivalTests
{
    /// <summary>
    /// Looked up at each use, so no test holds on to a model from before a restart.
    /// </summary>
    static IZorereRaduModel Festival => Managers.Player.ZorereRadu;

    /// <summary>
    /// The first four digits are single, and the rest is the number of the race, counted from 0.
    /// With 12 races "11" is still kept, while "12" is out of range and only the race falls back to
    /// 0. A string that is too short, has a 7 among the first digits, or has no plain number at its
    /// end is dropped for the start position 11110.
    /// </summary>
    [Theory]
    [InlineData("10013", "10013")]
    [InlineData("100111", "100111")]
    [InlineData("100112", "10010")]
    [InlineData("", "11110")]
    [InlineData("1001", "11110")]
    [InlineData("10713", "11110")]
    [InlineData("1001x", "11110")]
    [InlineData("1001-1", "11110")]
    [InlineData("100199999999999", "11110")]
    public void TheSavedPositionIsReadWholeOrDropped(string saved, string read) => Assert.Equal(read, FestivalPosition.Read(saved, races: 12).ToString());

    [Fact]
    public void TheTruckToWinIsOneThatThePlayerLacksAndStaysOnShowOnceItIsWon()
    {
        var folder = Directory.CreateTempSubdirectory("festival");
        using (var player = Careers.Begin(CareerPoint.Champion, folder.FullName))
        {
            player.StartAgain(asDeveloper: true);
            player.GoHome();
            var shown = Truck();
            var earnings = Enum.GetValues<EarningType>().ToDictionary(static type => type, static _ => 0);
            // Stops one win short of the sum of the goals. With goals of 3 and 4 it would win six
            // times, and the seventh win below brings the truck.
            for (var win = 1; win < Festival.GuaranteedPrizes.Sum(static prize => prize.Goal); win++)
                player.Game.Await(Festival.FinishRace("", win: true, earnings));
            var won = player.Game.Await(Festival.FinishRace("", win: true, earnings)).Response!.Contains!.Trucks.Single();
            Managers.Player.AddCar(won, selectCar: false);
            // The truck now belongs to the player, yet the festival must go on showing it and not
            // pick another that is still lacking.
            Assert.Equal((shown, shown), (won.ConfigKey, Truck()));

            player.StartAgain();
            player.GoHome();
            Assert.Equal(shown, Truck());

            // An earlier version has kept nothing of it.
            PlayerPreferencesSingleton.Instance.ZorereRadu2021Prizes.Clear();
            player.StartAgain();
            player.GoHome();
            Assert.Equal(shown, Truck());

            // Two weeks later another festival runs, and its truck must again be one that no
            // garage holds.
            player.StartAgain(later: TimeSpan.FromDays(14));
            player.GoHome();
            Assert.DoesNotContain(Truck(), Managers.Player.Garages.SelectMany(static garage => garage.Cars).Select(static truck => truck.ConfigKey));
        }
        // Comes after the using block, because the player must be closed before its folder can go.
        folder.Delete(recursive: true);

        static string Truck() => Festival.GuaranteedPrizes[^1].Reward.OfType<CollectibleTruck>().Single().TruckServerData.ConfigKey;
    }

    [Fact]
    public void AWinBringsItsPrizeAndTheOtherTruckAndANewRoundBeginsAnew()
    {
        var folder = Directory.CreateTempSubdirectory("festival");
        using (var player = Careers.Begin(CareerPoint.Champion, folder.FullName))
        {
            var preferences = () => PlayerPreferencesSingleton.Instance;
            player.GoHome();

            // The second race of the chain gives the player the stronger truck.
            preferences().ZorereRadu2021.Value = "11111";
            player.StartAgain();
            player.GoHome();
            // The badge counts 1 until the festival window has been opened once, and a new round
            // brings it back.
            Assert.Equal(1, Badge());
            player.Click("_buttonFest");
            player.Until(() => player.Find("buttonStartRace") is not null, atMost: 5, "the festival");
            player.GoHome();
            Assert.Equal(0, Badge());
            player.Click("_buttonFest");
            player.Click("buttonStartRace");
            player.Wait(1);
            player.Click("Retro Trucks");
            var race = player.DriveRace();
            Assert.True(race.IsLocalPlayerWinner);
            // Also beside a prize the respect counts, and is never told as a zero.
            Assert.Equal("", Respect());
            player.Until(() => Respect().Length > 0, atMost: 5, "the respect");
            Assert.Equal(TextMeshStyles.RespectStyle(250), Respect());
            Assert.Equal("T1_Pellbrook_1949", race.LocalCarController!.CarView.CarModel!.PrefabName);
            // The win moved the position from 11111 to 10112: the last number went on to the next
            // race and the second digit fell to 0.
            Assert.Equal("10112", preferences().ZorereRadu2021.Value);
            Assert.Equal([true, false], Festival.GuaranteedPrizes.Take(2).Select(static prize => prize.Completed));

            // No button promises a race that was won, or the garage.
            Assert.Null(player.Find("_restartRaceButton"));
            Assert.Equal("Festival", ((UIButton)player.Find("_garageButton")!).Text);
            player.Click("_garageButton");
            player.Click("buttonStartRace");
            player.Wait(1);
            // Return is pressed with no truck chosen, to show that the keyboard focus is visible
            // and rests on one of the truck buttons.
            player.Game.Key(Key.Return);
            Assert.True(Platform.Ui.Focus.IsShown);
            Assert.EndsWith(" Trucks", Platform.Ui.Focus.Current!.Object.Name);
            player.Click("Retro Trucks");
            Assert.Equal("T1_Cardale_1948", player.DriveRace().LocalCarController!.CarView.CarModel!.PrefabName);

            // Left open over its end, the window offers no race any more.
            player.StartAgain(later: Festival.FinishAfter.CurrentValue - TimeSpan.FromSeconds(70));
            player.GoHome();
            player.Click("_buttonFest");
            player.Until(() => player.Find("buttonStartRace") is not null, atMost: 5, "the last race");
            player.Until(() => Festival.State.CurrentValue == EventState.Finished, atMost: 70, "the end");
            Assert.Null(player.Find("buttonStartRace"));
            player.GoHome();
            Assert.Null(player.Find("_buttonFest"));

            // The next round arrives while the game runs.
            player.StartAgain(later: TimeSpan.FromDays(7) - TimeSpan.FromSeconds(90));
            player.GoHome();
            player.Until(() => player.Find("_buttonFest") is not null, atMost: 100, "the next festival");
            Assert.Equal("", preferences().ZorereRadu2021.Value);
            Assert.DoesNotContain(Festival.GuaranteedPrizes, static prize => prize.Completed);
            Assert.Equal(1, Badge());
            Assert.Empty(player.Faults);

            string Respect() => player.Game.Find("EndRaceWindow/_earnedRespect").Get<Text>()!.Text;
            int Badge() => player.Game.Find("MainWindow/_buttonFest").Get<UIMainMenuFestivalButton>()!.NotificationCounter.Count;
        }
        folder.Delete(recursive: true);
    }
}
