namespace Velmora.Engine.Audio;

/// <summary>All sources, the mixer they play through, and where its sound goes.</summary>
public sealed class AudioWorld : IDisposable
{
    /// <summary>Milliseconds; a sound card closes within a tenth of it.</summary>
    const int LongestClosing = 2000;

    readonly List<AudioSource> sources = [];
    readonly IClock clock;
    SoundCard? card;
    WaveFile? recording;
    Task? opening;
    double owedFrames;

    public AudioWorld(Loop loop)
    {
        clock = loop.Clock;
        loop.Add(Phase.EndOfFrame, Update);
    }

    public Mixer Mixer { get; } = new();

    /// <summary>Opens the sound card beside the loop; until it is there, and where there is none, everything goes on in silence.</summary>
    public void OpenCard() => opening = Task.Run(() => card = SoundCard.Open(Mixer));

    /// <summary>Writes what would be heard into a file until the result is disposed. For machines without a sound card.</summary>
    public IDisposable Record(string file) => recording = new WaveFile(file);

    internal void Add(AudioSource source) => sources.Add(source);
    internal void Remove(AudioSource source) => sources.Remove(source);

    void Update()
    {
        for (var i = 0; i < sources.Count; i++)
            sources[i].Hear();
        Mixer.StartTogether();
        if (card != null)
            return;

        owedFrames += clock.UnscaledDeltaTime * Mixer.SampleRate;
        var frames = (int)owedFrames;
        owedFrames -= frames;
        if (recording is { IsOpen: true })
        {
            Mixer.WaitForClips();
            recording.Write(Mixer, frames);
        }
        else
            Mixer.Skip(frames);
    }

    public void Dispose()
    {
        recording?.Dispose();
        // The library waits for the sound server, also for one that hangs or has gone. The game must end all the same.
        opening?.ContinueWith(_ => card?.Dispose(), TaskScheduler.Default).Wait(LongestClosing);
    }
}
