/*
 * Builds a playable race for tests and offers the steps to drive it. The constructor sets up the
 * player, selects a level, loads the track and the race's resources, and only then lets the phases
 * run. A test then calls StartCountDown or Launch, which calls StartCountDown itself, and after
 * that DriveWell or its own loop on Host. Input goes through ControlsEventsHelper, and progress is
 * read from the name of the current phase. Dispose takes the stage down and has to run before
 * another one is built, as the race is reached through static instances.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.States;

namespace Drayline.Game.Tests.Race;

/// <summary>A race with everything that belongs to it but pictures and sound: the player's model, both trucks, all phases.</summary>
sealed class RaceStage : IDisposable
{
    readonly PlayerStage player = new();
    readonly StateMachineOwner phases;
    readonly string track;

    public RaceStage(
        string truck = "T3_Stannard_A_line", string rival = "T3_Grendal_G63", int distance = 201,
        LevelTypeEnum type = LevelTypeEnum.Series, string? opponentId = null, string? trailer = null, string track = "Arizona_Day")
    {
        // Kept because Dispose has to unload the track by its name.
        this.track = track;
        RaceLinks.Screens = Screens;
        // A game that was launched before in this process has left its own.
        RaceLinks.Tutorial = new NoRaceTutorial();
        player.Apply(PlayerStage.Truck(truck, "mine"));
        Level = new LevelModel("Test", type)
        {
            RaceConfigServerData = new RaceConfigServerData
            {
                Distance = distance,
                Truck = PlayerStage.Truck(rival, "rival"),
                Tier = CarTierEnum.TIER_3,
                Trailer = trailer is null ? null : PlayerStage.Truck(trailer, "trailer"),
            },
            TournamentOpponentId = opponentId,
        };
        // The level has to be complete before it is selected and the scene loads.
        Level.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        player.Player.SelectedLevelModel.Value = Level;

        Platform.Scenes.Active = Host.Await(Platform.Scenes.Load(track));
        Race = RaceSceneController.Instance!;
        // Created inactive, so that no phase runs before the machine is set and the resources are
        // loaded.
        phases = new SceneObject("Phases", active: false).Add<StateMachineOwner>();
        phases.Machine = RaceGraph.Create();
        Host.Await(Race.LoadResources(null));
        phases.Object.ActiveSelf = true;
        Race.StartRace();
    }

    public HeadlessHost Host => player.Host;

    public LevelModel Level { get; }

    public RaceSceneController Race { get; }

    public StageScreens Screens { get; } = new();

    /// <summary>
    /// Empty as long as the machine has no current state, which StartCountDown uses to wait for the
    /// first one.
    /// </summary>
    public string Phase => phases.Machine!.Current?.Name ?? "";

    public LocalPlayerCarController Driver => (LocalPlayerCarController)Race.LocalCarController!;

    public CarPhysics Truck => Driver.CarView.CarPhysics;

    public CarPhysics Rival => Race.OtherCarController!.CarView.CarPhysics;

    /// <summary>Goes straight to the line and presses the throttle.</summary>
    public void StartCountDown()
    {
        Host.Until(() => Phase.Length > 0);
        // A race need not begin with the preview, and skipping makes sense only there.
        if (Phase == "PreviewRace")
            ControlsEventsHelper.Skip();
        Host.Until(() => Phase == "PreCountDown");
        // The throttle is what makes the waiting race count down. It stays pressed until something
        // sends ThrottleStop.
        ControlsEventsHelper.Throttle();
        Host.Until(() => Phase == "CountDown");
    }

    /// <summary>Holds the revs where the truck starts best.</summary>
    public void Launch()
    {
        StartCountDown();
        // Each check lifts or presses the throttle around the best revs, so they swing closely
        // about that value until the start.
        Host.Until(() =>
        {
            if (Truck.Engine.CurrentRPM < Truck.OptimalLaunchRPM)
                ControlsEventsHelper.Throttle();
            else
                ControlsEventsHelper.ThrottleStop();
            return Phase == "InRace";
        });
    }

    /// <summary>Shifts as soon as the lights are green, until a test holds.</summary>
    public void DriveWell(Func<bool> until, double atMost = 60)
    {
        Host.Until(
            () =>
            {
                // The shift is asked for before the test is tried, and the truck takes it in a
                // later physics step, so the test still sees the old gear.
                if (Truck.GearChangeLogic.CurrentChangeGearRating() == GearChangeRating.Perfect)
                    ControlsEventsHelper.GearUp();
                return until();
            },
            atMost);
    }

    public void Dispose()
    {
        // The phases go first, so that none of them acts on a race that is being taken apart.
        phases.Object.DestroyNow();
        Race.ExitRace();
        Race.UnloadResources(null);
        Host.Frame();
        Host.Await(Platform.Scenes.Unload(track));
        // Comes last because the host belongs to the player's stage and is still needed to unload
        // the track.
        player.Dispose();
    }
}
