using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Game.Tests.Cloud;
using Drayline.Game.Tests.UI;
using Drayline.Server;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.Garage;

/// <summary>The whole game with its backend, for a player who owns trucks and has learned everything.</summary>
sealed class GarageStage : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("garage").FullName;
    readonly OwnBackend backend;
    readonly Stage stage;

    public GarageStage(int trucks = 1)
    {
        backend = new OwnBackend(folder, believesTimes: true);
        stage = new Stage(backend.Options, DateTimeOffset.UtcNow);
        stage.Manager.StartGame();
        Game.Until(() => State.StartsWith("MainRace"), atMost: 60);

        Managers.Tutorial.IsTutorialEnabled = false;
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedLadder.Value = true;
        Game.Await(Backend.AdminProfileModifyCurrency(silver: 5000, gold: 500));
        foreach (var offer in ConfigManager.StoreTrucks.Where(static row => row.Gold > 0).OrderBy(static row => row.Gold).Take(trucks))
            Managers.Player.AddCar(Game.Await(Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        MainEventsHelper.ToMainMenu();
        Game.Until(() => State.StartsWith("MainGarage"), atMost: 60);
    }

    public HeadlessHost Game => stage.Game;
    public string State => stage.Manager.MainStateMachine.Path;

    /// <summary>They drive in one after the other; a key ends that.</summary>
    public void SkipNewTrucks()
    {
        Game.Until(() => Game.Shows("NewCarPreviewWindow"), atMost: 5);
        Game.Until(() =>
        {
            if (Game.Shows("NewCarPreviewWindow"))
                Game.Key(Key.Escape);
            return Game.Shows("MainWindow/_buttonRace");
        }, atMost: 5);
        Game.Run(1.5);
    }

    public void Dispose()
    {
        stage.Dispose();
        backend.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
