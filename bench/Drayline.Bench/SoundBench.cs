/*
 * Measures how much of one processor core the mixer needs for many looping sounds at once. The
 * sources are started and one block is rendered before the clock runs; then a minute of sound is
 * rendered as fast as possible, and the time taken is set against that minute.
 */
using System.Diagnostics;
using Velmora.Engine;
using Velmora.Engine.Audio;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;

namespace Drayline.Bench;

/// <summary>A loud race: two engines with four loops each, tyres, music and the place.</summary>
static class SoundBench
{
    const int Voices = 20, Seconds = 60;

    public static void Run()
    {
        using var host = HeadlessHost.Start();
        // One quiet tone of three seconds, shared by all sources. Their pitches differ, from 0.7
        // to 1.65.
        var noise = Enumerable.Range(0, Mixer.SampleRate * 3).Select(static i => MathF.Sin(i * 0.03f) * 0.1f).ToArray();
        for (var i = 0; i < Voices; i++)
        {
            var source = new SceneObject("source").Add<AudioSource>();
            (source.Clip, source.Loop, source.Pitch) = (AudioClip.FromSamples("noise", noise, Mixer.SampleRate), true, 0.7f + i * 0.05f);
            source.Play();
        }
        host.Frame();
        var block = new float[1024 * 2];
        Platform.Audio.Mixer.Render(block);

        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        // Counts 1024 moments of sound for each block, which holds two values for each of them.
        for (var done = 0; done < Seconds * Mixer.SampleRate; done += 1024)
            Platform.Audio.Mixer.Render(block);
        // Rendering 60 seconds of sound in 0.6 seconds gives 0.01, printed as 1.0%.
        var part = Stopwatch.GetElapsedTime(start).TotalSeconds / Seconds;
        Console.WriteLine($"{Voices} sounds take {part:0.0%} of one processor core, {GC.GetAllocatedBytesForCurrentThread() - bytes} bytes");
    }
}
