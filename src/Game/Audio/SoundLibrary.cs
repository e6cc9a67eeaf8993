using Drayline.Config;
using Newtonsoft.Json;
using Velmora.Engine.Audio;
using Velmora.Maths;

namespace Drayline.Core;

/// <param name="Start">Seconds at which it begins. It loops as a whole.</param>
public sealed record MusicTake(AudioClip Clip, float Start);

/// <summary>Which clips belong to which sound, and how truck engines are made of them.</summary>
public sealed class SoundLibrary
{
    const string Folder = "sounds/";

    // Seconds.
    const float LongestShort = 10;

    // Opened when they are needed, as there are hundreds.
    readonly Dictionary<SoundsEnum, Lazy<AudioClip?>[]> _sounds = [];
    readonly Dictionary<MusicsEnum, (Lazy<AudioClip?> Clip, float Start)[]> _music = [];
    readonly Dictionary<TruckSoundSet, TruckEngineSound> _trucks = [];
    readonly ILogger _logger = LoggingService.GetLogger<SoundLibrary>();

    static Task<SoundLibrary>? _ahead;

    SoundLibrary() { }

    /// <summary>Begins to read on another thread.</summary>
    public static void ReadAhead() => _ahead = Task.Run(ReadNow);

    /// <summary>Reads the list of the content folder. What is missing or damaged there is logged and stays silent.</summary>
    public static SoundLibrary Read() => Interlocked.Exchange(ref _ahead, null)?.GetAwaiter().GetResult() ?? ReadNow();

    static SoundLibrary ReadNow()
    {
        var library = new SoundLibrary();
        try
        {
            var file = Platform.Content.Find(Folder + "clips", ".json") ?? throw new FileNotFoundException("There is no list of sounds.");
            library.Add(JsonConvert.DeserializeObject<Document>(File.ReadAllText(file)) ?? new Document());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or ArgumentException)
        {
            library._logger.LogError($"The game stays silent: {e.Message}");
        }
        return library;
    }

    /// <summary>One of the takes of the sound, each as likely as the others.</summary>
    public AudioClip? Draw(SoundsEnum sound) => _sounds.TryGetValue(sound, out var takes) ? takes[Rand.Next(takes.Length)].Value : null;

    public IReadOnlyList<MusicTake> Takes(MusicsEnum music) =>
        [.. _music.GetValueOrDefault(music, []).Where(static take => take.Clip.Value is not null)
            .Select(static take => new MusicTake(take.Clip.Value!, take.Start))];

    public TruckEngineSound? GetTruck(TruckSoundSet set) => _trucks.GetValueOrDefault(set);

    /// <summary>
    /// Opens all music and decodes all short sounds beside the loop, so that none comes late; one by one, so that the start keeps its cores.
    /// </summary>
    public void Prepare() => Task.Run(() =>
    {
        foreach (var music in _music.Keys)
            Takes(music);
        foreach (var take in _sounds.Values.SelectMany(static takes => takes))
            if (take.Value is { Length: < LongestShort } clip)
                clip.Prepare().Wait();
    }).RunLogged();

    void Add(Document document)
    {
        foreach (var takes in document.Clips.GroupBy(static clip => (clip.Kind, clip.Id)))
        {
            var clips = takes.Select(clip => new Lazy<AudioClip?>(() => Open(clip))).ToArray();
            if (takes.Key.Kind == "music")
                _music[Enum.Parse<MusicsEnum>(takes.Key.Id)] = [.. clips.Zip(takes.Select(static clip => clip.Start))];
            else
                _sounds[Enum.Parse<SoundsEnum>(takes.Key.Id)] = clips;
        }
        foreach (var (set, truck) in document.TruckSoundSets)
            _trucks[set] = truck.ToSound();
    }

    AudioClip? Open(Clip clip)
    {
        var file = Path.Combine(Platform.Content.Folder, Folder, clip.File);
        try
        {
            return AudioClip.FromFile(file, clip.Turns);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            _logger.LogError($"{file} stays silent: {e.Message}");
            return null;
        }
    }

    sealed class Document
    {
        public List<Clip> Clips = [];
        public Dictionary<TruckSoundSet, TruckSounds> TruckSoundSets = [];
    }

    sealed class Clip
    {
        public string Id = "";
        public string Kind = "";
        public string File = "";

        // Seconds: takes of a piece of music may share a file, and begin at different places.
        public float Start = 0;

        // Whole cycles of the engine in its loop.
        public int Turns = 0;
    }

    sealed class TruckSounds
    {
        public SoundsEnum MovingLoop = SoundsEnum.NoSound;
        public SoundsEnum TireSpin = SoundsEnum.NoSound;
        public SoundsEnum TireHandbrake = SoundsEnum.NoSound;
        public SoundsEnum[] LoadSounds = [];
        public SoundsEnum[] UnloadSounds = [];

        // Points of x and value, joined by straight lines.
        public float[][] EngineLowVolume = [];
        public float[][] EngineHighVolume = [];
        public float[][] EngineLowPitch = [];
        public float[][] EngineHighPitch = [];

        public TruckEngineSound ToSound() => new()
        {
            MovingLoop = MovingLoop,
            TireSpin = TireSpin,
            TireHandbrake = TireHandbrake,
            LoadSounds = LoadSounds,
            UnloadSounds = UnloadSounds,
            EngineLowVolume = Lines(EngineLowVolume),
            EngineHighVolume = Lines(EngineHighVolume),
            EngineLowPitch = Lines(EngineLowPitch),
            EngineHighPitch = Lines(EngineHighPitch),
        };

        static Curve Lines(float[][] points)
        {
            var keys = new Keyframe[points.Length];
            for (var i = 0; i < keys.Length; i++)
                keys[i] = new Keyframe(points[i][0], points[i][1], Slope(points, i - 1), Slope(points, i));
            return new Curve(keys);
        }

        static float Slope(float[][] points, int from) => from < 0 || from + 1 >= points.Length
            ? 0
            : (points[from + 1][1] - points[from][1]) / (points[from + 1][0] - points[from][0]);
    }
}
