/*
 * LoadResources brings in the scene, takes the race controller from it, loads the race, picks the
 * graph of phases and announces the start at the very end. Entry opens the screens, changes the
 * music and starts the race; exit closes them, brings back the menu music and leaves the race.
 * UnloadResources then clears the scene by the name stored at loading. With HasFailed set, entry
 * and exit do the base's work only.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>Loads a track with its race, lets the phases run and clears everything away again.</summary>
public sealed class MainRaceState() : MainNestedState("MainRace")
{
    string _sceneName = "";
    StateMachine? _usualPhases, _testPhases;

    static LevelModel Level =>
        Managers.Player.SelectedLevelModel.Value ?? throw new InvalidOperationException("A race needs a selected level.");

    public override async Task LoadResources(IProgress<float>? progress)
    {
        new ProgressCalculator(progress)
            .AddProgressStep(1, out var baseStep)
            .AddProgressStep(5, out var trackStep)
            .AddProgressStep(5, out var raceStep)
            .AddProgressStep(1, out var windowStep)
            .ReportProgress();

        RaceLinks.Audio.FadeRaceSounds(0, 0);
        await base.LoadResources(baseStep);
        // Kept for unloading, when another level may be selected.
        _sceneName = Level.SceneName;
        await LoadPlace(_sceneName, trackStep);

        var race = RaceSceneController.Instance ?? throw new InvalidDataException($"The scene {_sceneName} has no race.");
        await race.LoadResources(raceStep);
        // Inner is overwritten below, so the graph found at the first load is kept. Without it a
        // usual race after a performance test would run on the test's phases.
        _usualPhases ??= Inner;
        Inner = race.LocalCarController is AbstractPerformanceTestAiCarController ? _testPhases ??= PerformanceTestGraph.Create() : _usualPhases;
        using (ProgressStepHelper.BeginEnd(windowStep))
            RaceLinks.Screens.PrepareCountDown();

        // Asked last, so that nobody pays for a race that could not be loaded.
        if (Level.RaceConfigServerData is not null)
            TakeReplay(race, await RaceLinks.Referee.StartRace(Level));
        MainEventsHelper.StartRace();
    }

    /// <summary>
    /// Without a race controller there is no unloading step of its own to pass on, and null goes in
    /// its place.
    /// </summary>
    public override Task UnloadResources(IProgress<float>? progress) =>
        UnloadPlace(_sceneName, progress, RaceSceneController.Instance is { } race ? race.UnloadResources : null, contentWeight: 2);

    protected override void _OnEnterInternal()
    {
        if (HasFailed)
        {
            base._OnEnterInternal();
            return;
        }
        Managers.Player?.SafeModel.MarkPointsSeen();
        RaceLinks.Screens.OpenRace();
        base._OnEnterInternal();
        RaceLinks.Audio.PlayMusic(MusicsEnum.Race, fadeInDuration: 2, fadeOutDuration: 2);
        RaceSceneController.Instance?.StartRace();
    }

    protected override void _OnExitInternal()
    {
        // Read before the base's exit, so that nothing done there can change the answer.
        var hasFailed = HasFailed;
        base._OnExitInternal();
        if (hasFailed)
            return;
        RaceLinks.Screens.CloseRace();
        RaceLinks.Audio.PlayMusic(MusicsEnum.Menu, fadeInDuration: 5, fadeOutDuration: 1);
        RaceSceneController.Instance?.ExitRace();
    }

    static void TakeReplay(RaceSceneController race, string? replay)
    {
        // Any other opponent drives without a recording, so the string is dropped.
        if (race.OtherCarController is not ReplayCarController opponent)
            return;
        try
        {
            // Only an InvalidDataException leads to the computer driver; other errors leave
            // through LoadResources.
            opponent.SetReplay(Replay.CreateFromCompessedBase64(replay ?? ""));
        }
        catch (InvalidDataException error)
        {
            // The fuel is paid: the computer drives the opponent's truck.
            LoggingService.GetLogger<MainRaceState>().LogWarning("The opponent's recorded race is left out: {0}", error.Message);
            // The new driver takes over the same truck and the same start delay.
            race.OtherCarController = new AICarController(opponent.CarView, race) { StartTimeDelay = opponent.StartTimeDelay };
        }
    }
}
