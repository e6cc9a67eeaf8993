using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.States;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Garage;

/// <summary>The whole game with its backend, for a player who owns trucks and has learned everything.</summary>
sealed class GarageStage : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("garage").FullName;
    readonly OwnBackend backend;
    readonly Stage stage;

    public GarageStage(int trucks = 1)
    {
        backend = new OwnBackend(folder, isForDevelopers: true);
        stage = new Stage(backend.Options);
        backend.FollowGameClock();
        stage.Manager.StartGame();
        Game.Until(() => State.StartsWith("MainRace"), atMost: 60);

        Managers.Tutorial.IsTutorialEnabled = false;
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedLadder.Value = true;
        Game.Await(SampleWindows.TakeWhatWaits());
        Game.Await(Backend.AdminProfileModifyCurrency(silver: 5000, gold: 500));
        foreach (var offer in ConfigManager.StoreTrucks.Where(static row => row.Gold > 0).OrderBy(static row => row.Gold).Take(trucks))
            Managers.Player.AddCar(Game.Await(Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        MainEventsHelper.ToMainMenu();
        Game.Until(() => State.StartsWith("MainGarage"), atMost: 60);
    }

    public HeadlessHost Game => stage.Game;
    public StateMachine Machine => stage.Manager.MainStateMachine;
    public string State => Machine.Path;

    /// <summary>They drive in one after the other; a key ends that.</summary>
    public void SkipNewTrucks()
    {
        Game.Until(() => Game.Shows("NewCarPreviewWindow"), atMost: 5);
        Game.Until(() =>
        {
            if (Game.Shows("NewCarPreviewWindow"))
                Game.Key(Key.Escape);
            return Game.Shows("MainWindow/_buttonRace");
        }, atMost: 20);
        Game.Run(1.5);
    }

    /// <summary>On the home screen with the player's trucks, and nothing that would interrupt.</summary>
    public static GarageStage AtHome(int trucks = 1)
    {
        var stage = new GarageStage(trucks);
        var preferences = PlayerPreferencesSingleton.Instance;
        preferences.ShownDeliveryForFreeTutorial.Value = preferences.ShownDeliveryForGoldTutorial.Value = true;
        preferences.NeverShowRateSuggestion.Value = preferences.NotifiedOfSecondGarage.Value = true;
        stage.SkipNewTrucks();
        return stage;
    }

    /// <summary>As a player who waits until the button is there and the screen stands still.</summary>
    public void Click(string path)
    {
        Game.Until(() => Game.Shows(path), atMost: 30);
        Settle();
        Game.Click(path);
    }

    public void Settle()
    {
        // By the game's clock, which stands while a file or an answer is waited for; frames go on meanwhile.
        var end = Game.Loop.Clock.UnscaledTime + 1.17;
        Game.Until(() => Game.Loop.Clock.UnscaledTime > end && !Game.Shows("ServerWaitingWindow") && !Game.Shows("LoadingWindow"), atMost: 30);
    }

    public void OpenStore(StoreTruck truck)
    {
        TrucksStoreWindow.TruckToSelect = truck;
        Click("MainWindow/_buttonTrucksStore");
        Game.Until(() => Game.Shows("TrucksStoreWindow"), atMost: 30);
        Settle();
    }

    /// <summary>The top bar comes to show what the backend has, which is these sums.</summary>
    public void AssertMoney(int cash, int gold)
    {
        var expected = (TextMeshStyles.CashTopPanelStyle(cash), TextMeshStyles.GoldTopPanelStyle(gold));
        var begin = Game.Loop.Clock.UnscaledTime;
        // Four seconds, in which a wrong sum could still come, and as long as a busy computer takes for the right one.
        Game.Until(() => Waited() > 4 && (Shown() == expected || Waited() > 30), atMost: 40);
        Assert.Equal(expected, Shown());
        Game.Await(Backend.Login());
        Assert.Equal((cash, gold), (Managers.Profiles.Current!.Silver, Managers.Profiles.Current.Gold));

        float Waited() => Game.Loop.Clock.UnscaledTime - begin;
        (string, string) Shown() => (Text("TopPanel/_cash"), Text("TopPanel/_gold"));
    }

    public string Text(string path) => Game.Find(path).Get<Text>()!.Text;

    public void Dispose()
    {
        stage.Dispose();
        backend.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
