/*
 * Tests the sound by listening to it: Hear records what is played while some steps run and returns
 * the left side as numbers from -1 to 1. Most clips are computed waves or constant values, so the
 * level, frequency or silence to expect can be worked out. Source puts a clip on a new scene
 * object, and host.Frame and host.Run let time pass. Each test has its own host and its own
 * recording file.
 */
using Velmora.Engine;
using Velmora.Engine.Audio;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Audio;

public sealed class MixerTests : IDisposable
{
    const int Rate = Mixer.SampleRate;

    readonly HeadlessHost host = HeadlessHost.Start();
    readonly string file = Path.GetTempFileName();

    public void Dispose()
    {
        host.Dispose();
        File.Delete(file);
    }

    /// <summary>
    /// The phase is i * hertz / Rate turns. With a whole number of waves in the clip its end meets
    /// its beginning, so a loop has no jump.
    /// </summary>
    static AudioClip Tone(float hertz, float seconds = 1, float volume = 0.5f) => AudioClip.FromSamples("tone",
        Enumerable.Range(0, (int)(Rate * seconds)).Select(i => volume * MathF.Sin(i * hertz * MathF.Tau / Rate)).ToArray(), Rate);

    /// <summary>
    /// With a constant clip each recorded sample shows the gain directly: 0.5 heard as 0.25 means a
    /// gain of one half.
    /// </summary>
    static AudioClip Steady(float value, float seconds = 1) =>
        AudioClip.FromSamples("steady", Enumerable.Repeat(value, (int)(Rate * seconds)).ToArray(), Rate);

    static AudioSource Source(AudioClip clip, bool loop = false, AudioBus bus = AudioBus.Sounds)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        (source.Clip, source.Loop, source.Bus) = (clip, loop, bus);
        return source;
    }

    /// <summary>The left side of what is heard while the steps run.</summary>
    float[] Hear(Action steps)
    {
        // The recording is closed before the file is read, so that it is complete.
        using (Platform.Audio.Record(file))
            steps();
        // Skips the 44 bytes of the WAV header. After it each moment takes four bytes, two 16-bit
        // samples with the left one first, hence the steps of 4.
        var bytes = File.ReadAllBytes(file).AsSpan(44);
        var heard = new float[bytes.Length / 4];
        for (var i = 0; i < heard.Length; i++)
            heard[i] = BitConverter.ToInt16(bytes[(i * 4)..]) / (float)short.MaxValue;
        return heard;
    }

    /// <summary>
    /// Counts the steps from zero or below to above zero. There is one in each wave, so over one
    /// second the count is the frequency.
    /// </summary>
    static int Rises(float[] heard) => heard.Zip(heard.Skip(1)).Count(pair => pair.First <= 0 && pair.Second > 0);

    [Theory]
    [InlineData(1, 440)]
    [InlineData(2, 880)]
    [InlineData(0.75f, 330)]
    public void PitchChangesTheFrequency(float pitch, int expected)
    {
        var source = Source(Tone(440), loop: true);
        source.Pitch = pitch;
        var heard = Hear(() =>
        {
            source.Play();
            host.Run(1);
        });
        // The margin of 3 allows for waves cut off at the edges of the recording. The peak must
        // stay at the tone's own 0.5, whatever the pitch.
        Assert.InRange(Rises(heard), expected - 3, expected + 3);
        Assert.InRange(heard.Max(), 0.49f, 0.51f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void ALongSoundIsStreamedSampleForSampleAndLoopsWithoutAGap(float start)
    {
        var ogg = Platform.Content.Find("sounds/clips/AmbientLoop_1", ".ogg")!;
        var streamed = AudioClip.FromFile(ogg);
        using var reader = new NVorbis.VorbisReader(ogg);
        // The whole file is decoded here by the library itself, as the measure for the streamed
        // clip.
        var whole = new float[reader.TotalSamples * reader.Channels];
        reader.ReadSamples(whole, 0, whole.Length);
        Assert.True(streamed.Length > 15);

        var expected = Loop(AudioClip.FromSamples("whole", whole, reader.SampleRate, reader.Channels));
        var heard = Loop(streamed);

        // The first moment fades in, in pieces that depend on the frame.
        Assert.Equal(0, expected.Zip(heard).Skip(Rate).Count(static pair => pair.First != pair.Second));
        // Two silent recordings would be equal as well, so this makes sure that something is heard
        // at the end.
        Assert.True(heard.TakeLast(Rate).Max() > 0);

        float[] Loop(AudioClip clip)
        {
            var source = Source(clip, loop: true);
            source.Time = start;
            var all = Hear(() =>
            {
                source.Play();
                // At least nine seconds more than the clip's length, so the loop point is crossed
                // from either start.
                host.Run((int)clip.Length + 10);
            });
            // Destroyed and run on outside the recording, so that nothing of this source gets into
            // the next one.
            source.Object.DestroyNow();
            host.Run(1);
            return all;
        }
    }

    [Fact]
    public void NothingClicksAtStartPauseVolumeAndStop()
    {
        // On a constant level any sudden change stands out as a difference between neighbouring
        // samples: an abrupt stop would be a step of 0.6, and the limit below is 0.02.
        var source = Source(Steady(0.6f), loop: true);
        var heard = Hear(() =>
        {
            source.Play();
            host.Frame(3);
            source.Volume = 0.2f;
            host.Frame(3);
            source.Pause();
            host.Frame(3);
            source.Play();
            host.Frame(3);
            // Plays a source that is already playing, so a restart must be smooth too.
            source.Play();
            host.Frame(3);
            source.Stop();
            host.Frame(3);
        });
        Assert.True(heard.Max() > 0.55f);
        // The fade after Stop must be over within the three frames, down to exact silence.
        Assert.Equal(0, heard[^1]);
        Assert.True(heard.Zip(heard.Skip(1)).Max(pair => Math.Abs(pair.First - pair.Second)) < 0.02f);
    }

    [Fact]
    public void LoopsThatStartInOneFrameStayTogetherWhateverTheirVolume()
    {
        // Each is the other's mirror image, so together they are silent for as long as they keep step.
        var (one, other) = (Source(Tone(100), loop: true), Source(Tone(100, volume: -0.5f), loop: true));
        one.Play();
        other.Play();
        host.Frame(5);
        // From here one source is silent while both change pitch in 60 steps, from 1 to 2.18. A
        // silent source must keep moving through its clip; if it stood still or rounded
        // differently, the two would no longer cancel out.
        other.Volume = 0;
        for (var i = 0; i < 60; i++)
        {
            one.Pitch = other.Pitch = 1 + i * 0.02f;
            Hear(() => host.Frame());
        }
        other.Volume = 1;
        var heard = Hear(() => host.Frame(20));
        // The first half is left out because the volume is still rising back to 1 there.
        Assert.True(heard.Skip(heard.Length / 2).Max(Math.Abs) < 0.002f);
    }

    [Fact]
    public void SamplesOfOneEngineStayInStepWhateverTheirSpeedAndThroughAPause()
    {
        // The same wave upside down, recorded at two speeds.
        var slow = Turning(100, 0.5f);
        var fast = Turning(150, -0.5f);
        // 150 turns in a second at two thirds of the speed are 100, the same as the slow one.
        fast.Pitch = 2 / 3f;
        slow.Play();
        host.Frame(7);
        // The slow one is already seven frames ahead, so starting at the clip's beginning would
        // miss its phase.
        fast.PlayInStep(slow);
        Hear(() => host.Frame(5));

        // Nothing is heard of one when the pause begins.
        slow.Volume = 0;
        Hear(() => host.Frame(5));
        slow.Pause();
        fast.Pause();
        Hear(() => host.Frame(5));
        slow.UnPause();
        fast.UnPause();
        slow.Volume = 1;
        // The first tenth of a second is left out, while the volume comes back. After that the
        // mirrored waves must still cancel out.
        Assert.True(Hear(() => host.Frame(20)).Skip(Rate / 10).Max(Math.Abs) < 0.002f);

        static AudioSource Turning(int turns, float volume)
        {
            var wave = Enumerable.Range(0, Rate).Select(i => volume * MathF.Sin(i * turns * MathF.Tau / Rate)).ToArray();
            return Source(AudioClip.FromSamples("engine", wave, Rate, turns: turns), loop: true);
        }
    }

    [Fact]
    public void WhatLiesALittleBesideTheMiddleIsHeardOnItsSide()
    {
        new SceneObject("Ears").Add<AudioListenerController>();
        var (right, left) = (Heard(2), Heard(-2));
        // Hear returns the left side, so a source at -2 must be two to three times as loud there
        // as one at 2.
        Assert.InRange(left / right, 2, 3);

        float Heard(float side)
        {
            var source = Source(Steady(0.5f), loop: true);
            (source.Spatial, source.NearDistance) = (0.8f, 3.5f);
            source.Transform.Position = new(side, 0, -13);
            var heard = Hear(() =>
            {
                source.Play();
                host.Frame(6);
            });
            source.Object.DestroyNow();
            Hear(() => host.Frame(6));
            return heard[^1];
        }
    }

    [Fact]
    public void WithoutASoundCardClipsMoveOnAndEnd()
    {
        var source = Source(Tone(440, seconds: 0.5f));
        source.Play();
        host.Run(0.25);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.25f, source.Time, 0.02f);
        source.Pause();
        // A whole second passes during the pause, and the time must still be 0.25. Another 0.3
        // then goes past the clip's 0.5, which stops it and sets the time back to 0.
        host.Run(1);
        Assert.False(source.IsPlaying);
        Assert.Equal(0.25f, source.Time, 0.02f);
        source.Play();
        host.Run(0.3);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, source.Time);

        // A time set before Play is where it starts: 0.4 and 0.05 more make about 0.45.
        source.Time = 0.4f;
        source.Play();
        host.Run(0.05);
        Assert.InRange(source.Time, 0.43f, 0.47f);
    }

    /// <summary>
    /// -6.0206 decibels is a factor of one half, so 0.25 means that the level acts on the bus and
    /// 0.5 that it does not. Race sounds follow both RaceVolume and SoundsVolume, but RaceVolume
    /// leaves the Sounds bus alone.
    /// </summary>
    [Theory]
    [InlineData("MusicVolume", AudioBus.Race, 0.5f)]
    [InlineData("RaceVolume", AudioBus.Race, 0.25f)]
    [InlineData("SoundsVolume", AudioBus.Race, 0.25f)]
    [InlineData("RaceVolume", AudioBus.Sounds, 0.5f)]
    [InlineData("MusicVolume", AudioBus.Music, 0.25f)]
    [InlineData("MasterVolume", AudioBus.Music, 0.25f)]
    public void LevelsActOnTheirOwnSounds(string parameter, AudioBus bus, float expected)
    {
        Assert.True(Platform.Audio.Mixer.Set(parameter, -6.0206f));
        // An unknown name is answered with false and does not throw.
        Assert.False(Platform.Audio.Mixer.Set("CarpetVolume", 0));
        var source = Source(Steady(0.5f), bus: bus);
        var heard = Hear(() =>
        {
            source.Play();
            host.Run(0.2);
        });
        // Taken from the middle, where the fade at the start is over.
        Assert.Equal(expected, heard[heard.Length / 2], 0.002f);
    }

    [Fact]
    public void VolumeIsClampedAndManySoundsDoNotOverflow()
    {
        var heard = Hear(() =>
        {
            for (var i = 0; i < 10; i++)
            {
                var source = Source(Steady(0.6f));
                // Far above the range, so it must be read back as 1; otherwise the sum below would
                // not be 6.
                source.Volume = 180;
                Assert.Equal(1, source.Volume);
                source.Play();
            }
            host.Run(0.2);
        });
        // Ten sources of 0.6 add up to 6, which must be pressed down to about 0.78 and not cut off
        // at 1.
        Assert.Equal(0.78f, heard[heard.Length / 2], 0.03f);
        // Not even the first peak is cut off.
        Assert.True(heard.Max() < 0.83f);
        // The deepest step is the gain that was needed: 0.78 / 6 is 0.13.
        Assert.Equal(0.78f / 6, Platform.Audio.Mixer.TakeDeepestStep(), 0.01f);
    }

    [Fact]
    public void ShippedClipsAreDecoded()
    {
        var clip = host.Await(Platform.Resources.LoadAsync<AudioClip>("sounds/clips/GearUp_1"))!;
        var source = Source(clip);
        var heard = Hear(() =>
        {
            source.Play();
            // Runs a little longer than the clip, so a source that does not loop must have stopped
            // by itself.
            host.Run(clip.Length + 0.1);
        });
        Assert.True(heard.Max(Math.Abs) > 0.05f);
        Assert.False(source.IsPlaying);
    }
}
