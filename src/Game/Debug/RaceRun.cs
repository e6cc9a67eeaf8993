/*
 * Runs a race on its own, with an offline player and a level built from the given options. Start
 * checks the options and wakes the component; OnWake then prepares sound, player, level and
 * windows, and OnStart begins Load, which brings in the track and starts the phases. OnUpdate
 * watches the loading task and, if asked to, drives the truck. A RestartRaceGameEvent takes the
 * old race down and goes through Load again. Fields such as _phases and _resultTime belong to the
 * current race, while the player and windows outlast it.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Velmora.Engine.States;
using Velmora.Services;

namespace Drayline.Debugging;

/// <summary>
/// Drives races without account, garage or menus, one after the other, and writes launch, shifts and times into the log.
/// Space is the throttle, up and down change gears, N fires nitrous, Escape pauses.
/// </summary>
public sealed class RaceRun : Component
{
    // Seconds for which a race that drives itself shows its result.
    const float ResultTime = 4;

    readonly ILogger _logger = LoggingService.GetLogger<RaceRun>();
    StateMachineOwner? _phases;
    float _resultTime;
    /// <summary>
    /// The load or restart under way. Nobody awaits it, so OnUpdate has to look for its failure.
    /// </summary>
    Task _loading = Task.CompletedTask;

    public RaceRunOptions Options { get; set; } = new();

    /// <summary>Opens the first race.</summary>
    public static RaceRun Start(RaceRunOptions options)
    {
        foreach (var truck in new[] { options.Truck, options.Against, options.Trailer })
            if (truck is not null && !HasModel(truck))
                throw new ArgumentException($"There is no truck {truck}. Its name is that of a file in content/trucks/models.");
        if (!SceneNames.Tracks.Contains(options.Track))
            throw new ArgumentException($"There is no track {options.Track}. There are: {string.Join(", ", SceneNames.Tracks)}.");
        // Both ends are allowed: 201 and 1609 pass, 200 and 1610 are refused.
        if (options.Distance is < 201 or > 1609)
            throw new ArgumentException($"Tracks are 201 to 1609 m long, not {options.Distance}.");

        // Made inactive so that the options are in place before OnWake reads them; an active
        // object would wake with the default ones.
        var run = new SceneObject("RaceRun", active: false) { IsKept = true }.Add<RaceRun>();
        run.Options = options;
        run.Object.ActiveSelf = true;
        return run;
    }

    protected override void OnWake()
    {
        new SceneObject("AudioManager", Transform).Add<SimpleAudioManager>();
        if (Options.Recording is { } recording)
            Platform.Audio.Record(recording);
        var player = OfflinePlayer.SignIn(Truck(Options.Truck, "player"));
        // A track that no configured level uses gets an empty LevelInfo instead of null. The
        // trailer is optional and stays null when none was named.
        var level = new LevelModel(Options.Track, LevelTypeEnum.NotSet)
        {
            RaceConfigServerData = new RaceConfigServerData
            {
                SceneName = Options.Track,
                Distance = Options.Distance,
                Truck = Truck(Options.Against, "opponent"),
                Trailer = Options.Trailer is { } trailer ? Truck(trailer, "trailer") : null,
            },
            LevelInfo = ConfigManager.Config.Levels.Find(info => info.SceneName == Options.Track) ?? new LevelInfo(),
            IsTruckNightLightsOn = ConfigManager.Config.IsTruckNightLightsOnLevel(Options.Track),
        };
        level.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        level.Competitor.RefreshPerformance();
        // Set last, so that whoever reads the selected level finds it with its config applied and
        // the opponent's performance refreshed.
        player.SelectedLevelModel.Value = level;
        OpenWindows();
    }

    void OpenWindows()
    {
        Languages.LoadShipped();
        var windows = Launcher.AddWindows(Transform);
        windows.Object.ActiveSelf = true;
        ServiceContainer.Default!.Register<IWindowManager>(windows);
        InputManager.SetListener(windows);
        // Load calls OpenRace on this, so the windows have to be set up before OnStart begins
        // loading.
        RaceLinks.Screens = new RaceScreenWindows(windows);
    }

    protected override void OnEnable() => EventSystem<RestartRaceGameEvent>.Subscribe(OnRestart);

    protected override void OnStart() => _loading = Load();

    protected override void OnUpdate()
    {
        if (_loading.IsFaulted)
        {
            // The task wraps its error in an AggregateException; the inner one is what was thrown.
            _logger.LogException(_loading.Exception!.InnerException!);
            Platform.Application.Quit(1);
            // Replaced by a finished task, or the same error would be logged again at each update
            // until the program has quit.
            _loading = Task.CompletedTask;
        }
        if (!Options.DrivesItself)
            return;
        GoodDriver.Drive();
        // The time is only added up while the aftermath is the current state, because && stops
        // before it otherwise. At 0.5 s per update the sum is 4.0 after eight, which is not yet
        // more than ResultTime, so the ninth triggers the event. Unscaled time keeps the wait
        // independent of the game's time scale.
        if (_phases?.Machine?.Current is AftermathRaceState && (_resultTime += Platform.Clock.UnscaledDeltaTime) > ResultTime)
            EventSystem<RaceRestartGameEvent>.TriggerEvent();
    }

    /// <summary>
    /// The counterpart of OnEnable; without it a disabled run would still answer the restart event.
    /// </summary>
    protected override void OnDisable() => EventSystem<RestartRaceGameEvent>.Unsubscribe(OnRestart);

    static bool HasModel(string truck) => Platform.Content.Find($"trucks/models/{truck}", ".glb") is not null;

    TruckServerData Truck(string key, string id)
    {
        var truck = new TruckServerData { ConfigKey = key, PrefabName = key, TUID = id, Stars = 1 };
        // Each valid upgrade gets the same level, and the dictionary is created at the first one
        // if the truck has none.
        foreach (var component in Core.PerformanceIndex.CarUpgrades.ValidUpgrades)
            (truck.Upgrades ??= [])[component] = Options.Level;
        return truck;
    }

    async Task Load()
    {
        // Restarts come through here too, so the waiting time begins at zero for each race.
        _resultTime = 0;
        Platform.Scenes.Active = await Platform.Scenes.Load(Options.Track);
        var race = RaceSceneController.Instance!;
        await race.LoadResources(null);
        // Taken after LoadResources, and anew for each race. The gear handler below hangs on this
        // truck, so the next load has to attach its own.
        var truck = race.LocalCarController!.CarView.CarPhysics;
        truck.GearChangeLogic.FireGearChangeUpEvent += rating => _logger.LogForced(FormattableString.Invariant(
            $"Gear {truck.GearBox.CurrentGear}: {rating} at {truck.Engine.CurrentRPM:0} RPM, {truck.SpeedMPH:0} mph, {race.Timer.TimeMs:0.00} s"));

        RaceLinks.Screens.OpenRace();
        // Kept inactive until the graph is set and OnPhase is listening, so that the first phases
        // are not missed in the log.
        _phases = new SceneObject("Phases", active: false).Add<StateMachineOwner>();
        _phases.Machine = RaceGraph.Create();
        _phases.Machine.Changing += (_, next) => OnPhase(race, next);
        _phases.Object.ActiveSelf = true;
        RaceLinks.Audio.PlayMusic(MusicsEnum.Race, fadeInDuration: 2, fadeOutDuration: 2);
        race.StartRace();
    }

    void OnPhase(RaceSceneController race, State next)
    {
        _logger.LogForced($"Race: {next.Name}");
        // Leaving the race ends the program here, since there is no garage to go back to.
        if (next is ExitRaceState)
            Platform.Application.Quit();
        if (next is not AftermathRaceState)
            return;
        _logger.LogForced(FormattableString.Invariant(
            $"You {race.LocalCarController!.FinishTime:0.000} s, opponent {race.OtherCarController!.FinishTime:0.000} s."));
    }

    /// <summary>
    /// Stored in _loading so that a failed restart is logged and ends the program just like a
    /// failed first load.
    /// </summary>
    void OnRestart(RestartRaceGameEvent gameEvent) => _loading = Restart();

    async Task Restart()
    {
        // Not while a state of the old race is still at work.
        await Platform.Loop.NextFrame();
        // The phases go first, before the race they work on is left and its resources and scene
        // are unloaded. Load comes last, because it brings the same track in again.
        _phases?.Object.DestroyNow();
        if (RaceSceneController.Instance is { } race)
        {
            race.ExitRace();
            await race.UnloadResources(null);
        }
        await Platform.Scenes.Unload(Options.Track);
        await Load();
    }
}
