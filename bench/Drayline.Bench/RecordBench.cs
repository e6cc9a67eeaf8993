/*
 * Records a whole race as a sound file, then the engine alone at steady revs as a second one, and
 * writes notes about both as JSON beside them. Race steps a headless host through the phases and
 * listens on every check, filling the notes as it goes. It returns the tier of the player's truck,
 * which Engine needs to load the same engine sounds, so the race has to come first. The notes are
 * shared by both and written last, when they are complete.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Debugging;
using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Engine.Audio;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Utils;

namespace Drayline.Bench;

/// <summary>Writes down what the player hears, with notes for the program that measures it.</summary>
static class RecordBench
{
    // The engine alone goes from idle to its red line in so many steps, and stands at each for so many seconds.
    const int Steps = 16;
    const float Standing = 3;

    /// <summary>
    /// Serialized as it stands, so the names of the fields are the names in the JSON, and renaming
    /// one changes the format for its reader.
    /// </summary>
    sealed class Notes
    {
        public string Truck = "";

        /// <summary>When all sounds had to step back: seconds, decibels.</summary>
        public List<double[]> Limiter = [];

        /// <summary>Seconds at which the phases of the race begin.</summary>
        public Dictionary<string, double> Phases = [];

        /// <summary>The sounds that a truck begins: seconds, truck, clip.</summary>
        public List<object[]> Sounds = [];
        /// <summary>
        /// Shares of the red line in the order they are played. Together with Standing they tell
        /// where each lies in the second recording: entry 5 begins at 5 * 3 = 15 seconds.
        /// </summary>
        public float[] Revs = [];
        public float Standing;
    }

    /// <summary>A quarter mile against a truck of the same kind.</summary>
    public static void Run(string file, string? truck)
    {
        var options = new RaceRunOptions { Level = 2, DrivesItself = true, Recording = file };
        (options.Truck, options.Against) = (truck ?? options.Truck, truck ?? options.Against);
        var notes = new Notes { Truck = options.Truck };
        // The host of the race is disposed when this returns, before Engine starts its own.
        var tier = Race(options, notes);
        // ChangeExtension swaps only the last ending: race.wav gives race.revs.wav here and
        // race.json below.
        Engine(Path.ChangeExtension(file, ".revs.wav"), tier, notes);
        File.WriteAllText(Path.ChangeExtension(file, ".json"), JsonConvert.SerializeObject(notes));
        Console.WriteLine($"The limiter took away {notes.Limiter.Max(static step => step[1]):0.0} dB at most.");
    }

    static CarTierEnum Race(RaceRunOptions options, Notes notes)
    {
        using var host = HeadlessHost.Start(new HostOptions { Width = 1920, Height = 1080, ContentFolder = ContentFolder.Path });
        RaceRun.Start(options);
        var playing = new Dictionary<AudioSource, float>();
        foreach (var phase in new[] { RaceStatusEnum.CountDown, RaceStatusEnum.InRace, RaceStatusEnum.EndRace })
        {
            // Listen is the condition and takes the notes as well, so sounds and limiter are
            // followed during the wait too.
            host.Until(() => Listen() == phase, atMost: 60);
            notes.Phases[phase.ToString()] = host.Loop.Clock.UnscaledTime;
            Console.WriteLine($"{host.Loop.Clock.UnscaledTime,6:0.00} s {phase}");
            // Attached in one phase only, so that each gear change is printed once. The player's
            // car has to exist by the countdown.
            if (phase == RaceStatusEnum.CountDown)
                RaceSceneController.Instance!.LocalCarController!.CarView.CarPhysics.GearChangeLogic.FireGearChangeUpEvent +=
                    rating => Console.WriteLine($"{host.Loop.Clock.UnscaledTime,6:0.00} s {rating}");
        }
        // Five more seconds after the end of the race, still listening, so that the last sounds
        // are noted too.
        for (var end = host.Loop.Clock.UnscaledTime + 5; host.Loop.Clock.UnscaledTime < end; host.Frame())
            Listen();
        return RaceSceneController.Instance!.LocalCarController!.CarView.CarModel!.CarInfo!.baseCarTier;

        RaceStatusEnum? Listen()
        {
            // Turns a factor into decibels taken away: 1 gives 0, and 0.5 gives about 6.
            notes.Limiter.Add([host.Loop.Clock.UnscaledTime, -20 * MathF.Log10(Platform.Audio.Mixer.TakeDeepestStep())]);
            var race = RaceSceneController.Instance;
            Note("player", race?.LocalCarController?.CarView.Object);
            Note("rival", race?.OtherCarController?.CarView.Object);
            return race?.RaceStatus.Value;
        }

        void Note(string who, SceneObject? truck)
        {
            foreach (var source in truck?.Components.OfType<AudioSource>() ?? [])
            {
                // A source that is new or was silent counts as infinitely far on, so any position
                // it now plays at is earlier and reads as a start. One that went from 0.40 to 0.42
                // s simply plays on; one that fell from 0.40 to 0.02 s was started again.
                var before = playing.GetValueOrDefault(source, float.MaxValue);
                // Has to be stored for loops and silent sources too, or a later start would be
                // compared with an old position.
                playing[source] = source.IsPlaying ? source.Time : float.MaxValue;
                if (source is { IsPlaying: true, Loop: false } && source.Time < before)
                    notes.Sounds.Add([host.Loop.Clock.UnscaledTime, who, source.Clip?.Name ?? ""]);
            }
        }
    }

    /// <summary>The engine alone at steady revs, up and down again, so that each sample begins beside another one.</summary>
    static void Engine(string file, CarTierEnum tier, Notes notes)
    {
        using var host = HeadlessHost.Start(new HostOptions { ContentFolder = ContentFolder.Path });
        var manager = new SceneObject("AudioManager").Add<SimpleAudioManager>();
        var truck = new SceneObject("Truck").Add<CarSounds>();
        truck.Initialise(manager.GetTruckSounds(tier)!, manager.CreateVoice(truck.Object, nearDistance: 10));
        manager.RaceSoundsVolume = 1;
        notes.Standing = Standing;
        // Gives 33 values: 0 at the first, 0.5 at index 8, 1 at index 16 and back to 0 at index
        // 32. At 3 seconds each, the recording lasts about 99 seconds.
        notes.Revs = [.. Enumerable.Range(0, 2 * Steps + 1).Select(static i => 1 - MathF.Abs(i - Steps) / Steps)];
        (truck.RedLineRPM, truck.NormalizedClutch) = (1, 1);
        // Declared after the host, so it is closed before the host is disposed.
        using var recording = Platform.Audio.Record(file);
        foreach (var revs in notes.Revs)
        {
            truck.CurrentRPM = revs;
            // The half rounds to the nearest whole number of steps, since a plain cast would drop
            // one if the division fell just short.
            for (var step = 0; step < (int)(Standing / ProjectConstants.FixedDeltaTime + 0.5f); step++)
            {
                truck.UpdateSounds(ProjectConstants.FixedDeltaTime);
                host.Frame(dt: ProjectConstants.FixedDeltaTime);
            }
        }
    }
}
