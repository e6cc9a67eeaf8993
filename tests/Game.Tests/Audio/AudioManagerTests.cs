/*
 * Runs the audio manager in a headless engine and judges it by which audio sources play, at what
 * volume, and by the mixer's music level. The test framework builds a new instance for each test,
 * so each one begins with its own host and manager and ends with the host disposed. The host field
 * stands before the manager because field initialisers run in order and the manager needs a
 * running engine. Time moves only when a test runs the host, so the waits are simulated seconds.
 */
using Drayline.Config;
using Drayline.Core;
using Velmora.Engine;
using Velmora.Engine.Audio;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Utils;

namespace Drayline.Game.Tests.Audio;

public sealed class AudioManagerTests : IDisposable
{
    readonly HeadlessHost host = HeadlessHost.Start(new HostOptions { ContentFolder = ContentFolder.Path });
    readonly SimpleAudioManager manager = new SceneObject("AudioManager").Add<SimpleAudioManager>();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Null both when the source stands still and when it has no clip, so a null after a fade means
    /// that the music has really stopped.
    /// </summary>
    string? Music => manager.Object.Get<AudioSource>() is { IsPlaying: true, Clip: { } clip } ? clip.Name : null;

    [Fact]
    public void EverySoundOfTheGameHasItsClips()
    {
        var library = SoundLibrary.Read();
        Assert.DoesNotContain(Enum.GetValues<SoundsEnum>(), sound => sound != SoundsEnum.NoSound && library.Draw(sound) is null);
        Assert.All(Enum.GetValues<MusicsEnum>(), music => Assert.NotEmpty(library.Takes(music)));
        Assert.All(Enum.GetValues<TruckSoundSet>(), set => Assert.NotNull(library.GetTruck(set)));
    }

    [Fact]
    public void AnEndedSoundNoLongerReachesTheOneThatFollowsIt()
    {
        var first = manager.PlayUiSound(SoundsEnum.Click, 1)!;
        // While the first click still sounds, asking again returns the same handle and only sets
        // its volume, here from 1 to 0.5.
        Assert.Same(first, manager.PlayUiSound(SoundsEnum.Click, 0.5f));
        Assert.Equal(0.5f, first.Volume);
        host.Until(() => first.IsPlayed);

        var second = manager.PlayUiSound(SoundsEnum.Click, 1)!;
        // The old handle has ended, so writing 0 to it must leave the new click at 1 even if both
        // used the same source.
        first.Volume = 0;
        Assert.Equal(1, second.Volume);
    }

    [Fact]
    public void APauseOfTheRaceKeepsItsSoundsAndLeavesTheWindowsAudible()
    {
        var horn = manager.PlayEnvironmentSound(SoundsEnum.RaceCountDownGo, 1, loop: false, restart: true)!;
        host.Run(0.1);
        manager.PauseRaceSounds();
        var click = manager.PlayUiSound(SoundsEnum.Click, 1)!;
        // Runs a second longer than the whole horn, which would have ended by now had the pause
        // not held it.
        host.Run(horn.ClipLength + 1);
        Assert.True(click.IsPlayed);
        Assert.False(horn.IsPlayed);

        manager.UnPauseRaceSounds();
        host.Until(() => horn.IsPlayed, atMost: horn.ClipLength + 1);
    }

    [Fact]
    public void KeysClickUntilTheTypingEndsAndAlsoWhileTheGameStands()
    {
        Platform.Clock.TimeScale = 0;
        using var typing = new CancellationTokenSource();
        manager.StartPlayContinuousRandomUiSounds(SoundsEnum.TypingMessage, TimeSpan.FromSeconds(1), 0.5f, 0.6f, typing.Token);
        // Stops just short of the one-second interval, so the first key must not have clicked yet.
        host.Run(0.9);
        Assert.Empty(Heard());
        for (var second = 0; second < 3; second++)
        {
            host.Until(() => Heard().Any(), atMost: 1.1);
            Assert.InRange(Heard().Single().Volume, 0.5f, 0.6f);
            // Each click has to end before the next is due, otherwise Single above would find two.
            host.Until(() => !Heard().Any(), atMost: 0.9);
        }

        typing.Cancel();
        host.Run(2);
        Assert.Empty(Heard());

        IEnumerable<AudioSource> Heard() => manager.Object.GetAllBelow<AudioSource>().Where(static source => source.IsPlaying);
    }

    [Fact]
    public void TheLatestEarsHearAndTheFormerOnesWhenTheyAreGone()
    {
        var (first, second) = (Ears("First"), Ears("Second"));
        Assert.Same(second, AudioListenerController.CurrentAudioLister);
        AudioListenerController.CurrentAudioLister = first;
        Assert.Same(first, AudioListenerController.CurrentAudioLister);

        // Switching off the latest ears must not disturb the ones chosen by hand, and only when
        // both are off is nobody listening.
        second.Object.ActiveSelf = false;
        Assert.Same(first, AudioListenerController.CurrentAudioLister);
        first.Object.ActiveSelf = false;
        Assert.Null(AudioListenerController.CurrentAudioLister);

        static AudioListenerController Ears(string name) => new SceneObject(name).Add<AudioListenerController>();
    }

    [Fact]
    public void TheMusicAskedForLastPlaysWhateverFadesCrossIt()
    {
        _ = manager.PlayMusic(MusicsEnum.Menu, 1, 1);
        host.Run(3);
        Assert.StartsWith("Menu", Music);

        _ = manager.PlayMusic(MusicsEnum.Race, 1, 1);
        host.Run(0.5);
        // Cuts in halfway through the change to Race, so the later fade back to 1 must bring up
        // Race and not Menu.
        _ = manager.FadeMusic(0.5f, 0);
        host.Run(1);
        Assert.Null(Music);
        _ = manager.FadeMusic(0.5f, 1);
        host.Run(1);
        Assert.StartsWith("Race", Music);
    }

    [Fact]
    public void WhatThePlayerMutedStaysSilentThroughFades()
    {
        manager.IsMusicMuted = true;
        _ = manager.PlayMusic(MusicsEnum.Menu, 1, 0);
        host.Run(2);
        Assert.True(Platform.Audio.Mixer.TryGet("MusicVolume", out var loudness));
        // Mixer levels are in decibels: below -100 is silence, and 0 after unmuting is full
        // loudness.
        Assert.True(loudness < -100);

        manager.IsMusicMuted = false;
        Assert.True(Platform.Audio.Mixer.TryGet("MusicVolume", out loudness));
        Assert.Equal(0, loudness, 0.1f);
    }
}
