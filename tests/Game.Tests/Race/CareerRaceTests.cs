using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Debugging;
using Drayline.Game.Tests.Cloud;
using Drayline.Game.Tests.UI;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI.Windows;
using Velmora.Engine;

namespace Drayline.Game.Tests.Race;

/// <summary>Races as the whole game starts them: paid at the backend, behind the loading screen.</summary>
public sealed class CareerRaceTests : IDisposable
{
    readonly OwnBackend backend = new();
    readonly Stage stage;
    readonly string[] scenes;

    public CareerRaceTests()
    {
        stage = new Stage(backend.Options, DateTimeOffset.UtcNow);
        // Or the game would begin its own first race.
        PlayerPreferencesSingleton.Instance.TutorialEnabled.Value = false;
        stage.Manager.StartGame();
        scenes = Scenes;
        stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 60);
        var offer = ConfigManager.StoreTrucks.First(row => row.Gold > 0 && row.Gold <= Managers.Profiles.Current!.Gold);
        var bought = stage.Game.Await(Backend.ProfileTruckBuy(offer.ShopId, forGold: true));
        Managers.Player.AddCar(bought.Contains!.Trucks[0], selectCar: true);
        // What is asked for behind the loading screen is not heard.
        stage.Game.Until(() => Path.StartsWith("MainStore/") || Path.StartsWith("MainGarage/"), atMost: 60);
    }

    public void Dispose()
    {
        stage.Dispose();
        backend.Dispose();
    }

    string Path => stage.Manager.MainStateMachine.Path;

    static string[] Scenes => [.. Platform.Scenes.Loaded.Select(static scene => scene.Name)];

    [Fact]
    public void ARaceIsPaidOnceDrivenAgainAndLeftWithoutATrace()
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        var fuel = Managers.Player.Fuel.CurrentValue;

        MainEventsHelper.ToGame(level);
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        Assert.True(Managers.Player.Fuel.CurrentValue < fuel);

        for (var i = 0; i < 3; i++)
        {
            MainEventsHelper.RestartRace(level);
            stage.Game.Until(() => Path != "MainRace/PreviewRace");
            stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        }

        MainEventsHelper.RestartGame();
        stage.Game.Until(() => RaceSceneController.Instance is null && stage.Manager.MainStateMachine.Current is not LoadingState, atMost: 60);
        Assert.Equal(scenes, Scenes);
    }

    [Fact]
    public void TheBackendBelievesAndPaysAnHonestRace()
    {
        var level = Managers.Player.Tiers[0].CareerLevels[0];
        var silver = Managers.Player.Silver.CurrentValue;

        MainEventsHelper.ToGame(level);
        stage.Game.Until(() => Path == "MainRace/PreviewRace", atMost: 60);
        backend.Ahead = TimeSpan.FromMinutes(1);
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

        RaceEventsHelper.Exit();
        stage.Game.Until(() => Path.StartsWith("MainGarage/"), atMost: 60);
        Assert.Null(RaceSceneController.Instance);
    }
}
