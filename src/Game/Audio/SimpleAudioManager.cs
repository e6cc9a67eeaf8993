using Drayline.Config;
using Drayline.UI;
using Velmora.Engine.Audio;

namespace Drayline.Core;

/// <summary>
/// Plays every sound by its name, changes the music, and keeps the levels: those that the player has chosen and those of the
/// race, which fades in and out as a whole.
/// </summary>
public sealed class SimpleAudioManager : Singleton<SimpleAudioManager>, IRaceAudio, IUISounds
{
    // The engines must be heard over it.
    const float RaceMusicVolume = 0.55f;

    const int UsualUiSounds = 3;

    // Seconds after the beginning of a take. The parts of the piece: each is a good beginning.
    static readonly float[] _menuMusicStarts = [0, 38.4f, 76.7f, 115.1f];

    readonly List<SoundPlace> _places = [];
    readonly LevelFade _musicFade = new();
    readonly LevelFade _raceFade = new();
    IDisposable? _muting;
    SoundLibrary _library = null!;
    SoundPlace _ui = null!;
    SoundPlace _environment = null!;
    AudioSource _musicAudioSource = null!;
    MusicTake? _targetMusic;
    float _targetMusicTime, _targetMusicVolume;

    static Mixer Mixer => Platform.Audio.Mixer;
    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    public float MasterVolume { get => Read("MasterVolume"); set => Write("MasterVolume", value); }

    public float RaceSoundsVolume { get => Read("RaceVolume"); set => SetRaceVolume(value); }

    public float RaceSoundsPitch
    {
        get => Mixer.TryGet("RacePitch", out var pitch) ? pitch : 0;
        set => Mixer.Set("RacePitch", Math.Clamp(value, 0, 1));
    }

    /// <summary>Where the fade of the race sounds stands. It moves the same level as <see cref="RaceSoundsVolume"/>.</summary>
    public float RaceVolumeFadeValue
    {
        get;
        set => RaceSoundsVolume = field = value;
    } = 1;

    /// <summary>What the player has muted stays silent whatever is written here, as for <see cref="SoundsVolume"/>.</summary>
    public float MusicVolume
    {
        get;
        set
        {
            field = value;
            SetMusicVolume(value);
        }
    } = 1;

    public float SoundsVolume
    {
        get;
        set
        {
            field = value;
            SetSoundVolume(value);
        }
    } = 1;

    public bool IsMusicMuted { get => Preferences.MusicMute.Value; set => Preferences.MusicMute.Value = value; }

    public bool IsSoundMuted { get => Preferences.SoundMute.Value; set => Preferences.SoundMute.Value = value; }

    /// <returns>Whether the mixer has such a level, as for the two below.</returns>
    public bool SetRaceVolume(float volume) => Write("RaceVolume", volume);

    public bool SetMusicVolume(float volume) => Write("MusicVolume", IsMusicMuted ? 0 : volume);

    public bool SetSoundVolume(float volume) => Write("SoundsVolume", IsSoundMuted ? 0 : volume);

    public PlayingSoundHandler? PlayUiSound(SoundsEnum sound, float volume) => _ui.PlaySound(sound, loop: false, volume, restart: true);

    public void StopUiSound(SoundsEnum sound) => _ui.StopSound(sound, looped: false);

    /// <summary>Plays it again and again in real time, each time as loud as chance has it, until the token or the result ends it.</summary>
    public IDisposable StartPlayContinuousRandomUiSounds(
        SoundsEnum sound, TimeSpan interval, float lowestVolume, float highestVolume, CancellationToken cancellationToken) =>
        Observable.Interval(interval, Platform.Clock.RealTime).TakeUntil(cancellationToken).TakeUntil(DestroyToken)
            .Subscribe(_ => PlayUiSound(sound, (float)Rand.Uniform(lowestVolume, highestVolume)));

    public PlayingSoundHandler? PlayEnvironmentSound(SoundsEnum sound, float volume, bool loop, bool restart) =>
        _environment.PlaySound(sound, loop, volume, restart);

    public void StopEnvironmentSound(SoundsEnum sound, bool looped) => _environment.StopSound(sound, looped);

    public TruckEngineSound? GetTruckSounds(TruckSoundSet set) => _library.GetTruck(set);

    public TruckEngineSound? GetTruckSounds(CarTierEnum tier) =>
        GetTruckSounds(TierConfigContainer.Instance.TierConfig.TryGetValue(tier, out var info) ? info.TruckSoundsSet : TruckSoundSet.Set1);

    public ITruckVoice CreateVoice(SceneObject truck, float nearDistance)
    {
        if (truck.Get<SoundPlace>() is { } known)
            return known;
        var voice = new SoundPlace(_library, SoundTypeEnum.Default) { Spatial = 0.8f, NearDistance = nearDistance };
        truck.Add(voice);
        _places.Add(voice);
        return voice;
    }

    public void PausePlayingSounds(SoundTypeEnum kinds) => ForEach(kinds, static place => place.PauseAll());

    public void UnPausePlayingSounds(SoundTypeEnum kinds) => ForEach(kinds, static place => place.UnPauseAll());

    public void StopPlayingSounds(SoundTypeEnum kinds) => ForEach(kinds, static place => place.StopAll());

    public void PauseRaceSounds() => PausePlayingSounds(SoundTypeEnum.Default | SoundTypeEnum.Environment);

    public void UnPauseRaceSounds() => UnPausePlayingSounds(SoundTypeEnum.Default | SoundTypeEnum.Environment);

    public void StopRaceSounds() => StopPlayingSounds(SoundTypeEnum.Default | SoundTypeEnum.Environment);

    /// <inheritdoc/>
    public void FadeRaceSounds(float duration, float targetVolume, float? startVolume = null)
    {
        _raceFade.Start(startVolume ?? RaceVolumeFadeValue, targetVolume, duration).RunLogged();
        if (duration <= 0)
            RaceVolumeFadeValue = targetVolume;
    }

    /// <summary>Lets the music die away, then brings in the other. The music that plays or is on its way already is left alone.</summary>
    /// <param name="fadeInDuration">Seconds of real time, as the other is.</param>
    public async Task PlayMusic(MusicsEnum music, float fadeInDuration, float fadeOutDuration)
    {
        var takes = _library.Takes(music);
        if (_targetMusic is not null && takes.Contains(_targetMusic))
            return;
        _targetMusic = takes.Count > 0 ? takes[Rand.Next(takes.Count)] : null;
        _targetMusicTime = _targetMusic?.Start ?? 0;
        if (music == MusicsEnum.Menu)
            _targetMusicTime += _menuMusicStarts[Rand.Next(_menuMusicStarts.Length)];
        _targetMusicVolume = music == MusicsEnum.Race ? RaceMusicVolume : 1;
        if (await FadeMusic(fadeOutDuration, 0))
            await FadeMusic(fadeInDuration, 1);
    }

    /// <summary>At 0 the music stops; above, the music that was asked for last plays.</summary>
    /// <returns>Whether it came to its end before another began.</returns>
    public async Task<bool> FadeMusic(float duration, float targetVolume)
    {
        if (targetVolume > 0)
            PlayTargetMusic();
        if (!await _musicFade.Start(MusicVolume, targetVolume, duration))
            return false;
        MusicVolume = targetVolume;
        if (targetVolume <= 0)
            _musicAudioSource.Stop();
        return true;
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void StopMusic()
    {
        _musicFade.End();
        _musicAudioSource.Stop();
        MusicVolume = 0;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _library = SoundLibrary.Read();
        _library.Prepare();
        _ui = AddPlace("Interface", SoundTypeEnum.UI);
        _ui.Prepare(UsualUiSounds);
        _environment = AddPlace("Surroundings", SoundTypeEnum.Environment);
        _musicAudioSource = new AudioSource { Bus = AudioBus.Music, Loop = true };
        Object.Add(_musicAudioSource);

        // The first race fades in from here.
        RaceVolumeFadeValue = 0;
        _muting = Disposable.Combine(
            Preferences.MusicMute.Subscribe(_ => SetMusicVolume(MusicVolume)), Preferences.SoundMute.Subscribe(OnSoundMute));
        UISounds.Voice = this;
        RaceLinks.Audio = this;
    }

    protected override void OnUpdate()
    {
        var seconds = Platform.Clock.UnscaledDeltaTime;
        if (_musicFade.IsRunning)
            MusicVolume = _musicFade.Step(seconds);
        if (_raceFade.IsRunning)
            RaceVolumeFadeValue = _raceFade.Step(seconds);
    }

    protected override void OnDestroy()
    {
        _muting?.Dispose();
        _musicFade.End();
        _raceFade.End();
        if (UISounds.Voice == this)
            UISounds.Voice = null;
        if (RaceLinks.Audio == this)
            RaceLinks.Audio = new NoRaceAudio();
        base.OnDestroy();
    }

    void IUISounds.PlayUiSound(SoundsEnum sound, float volume) => PlayUiSound(sound, volume);

    void IRaceAudio.PlayUiSound(SoundsEnum sound, float volume) => PlayUiSound(sound, volume);

    void IRaceAudio.PlayEnvironmentSound(SoundsEnum sound, float volume, bool loop, bool restart) =>
        PlayEnvironmentSound(sound, volume, loop, restart);

    void IRaceAudio.PlayMusic(MusicsEnum music, float fadeInDuration, float fadeOutDuration) =>
        PlayMusic(music, fadeInDuration, fadeOutDuration).RunLogged();

    static float Read(string parameter) => Mixer.TryGet(parameter, out var loudness) ? AudioHelper.ConvertToVolume(loudness) : 0;

    static bool Write(string parameter, float volume) => Mixer.Set(parameter, AudioHelper.ConvertToLoudness(volume));

    SoundPlace AddPlace(string name, SoundTypeEnum kind)
    {
        var place = new SoundPlace(_library, kind);
        new SceneObject(name, Transform).Add(place);
        _places.Add(place);
        return place;
    }

    void ForEach(SoundTypeEnum kinds, Action<SoundPlace> action)
    {
        _places.RemoveAll(static place => !place.Alive());
        foreach (var place in _places)
            if ((place.Kind & kinds) != 0)
                action(place);
    }

    void PlayTargetMusic()
    {
        if (_musicAudioSource.Clip != _targetMusic?.Clip)
        {
            _musicAudioSource.Stop();
            _musicAudioSource.Clip = _targetMusic?.Clip;
            _musicAudioSource.Time = _targetMusicTime;
            _musicAudioSource.Volume = _targetMusicVolume;
        }
        if (_musicAudioSource is { Clip: not null, IsPlaying: false })
            _musicAudioSource.Play();
    }

    void OnSoundMute(bool isMuted)
    {
        var wasSilent = SoundsVolume > 0 && Read("SoundsVolume") < 0.001f;
        SoundsVolume = SoundsVolume;
        // So that the player hears what was switched on.
        if (wasSilent && !isMuted)
            PlayUiSound(SoundsEnum.Click, 1);
    }
}
