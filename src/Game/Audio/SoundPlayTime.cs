using Drayline.Config;

namespace Drayline.Core;

/// <summary>The sound of an effect of the scenery, such as a firework: once or again and again, from the moment it is switched on.</summary>
public sealed class SoundPlayTime : Component
{
    // Seconds of game time.
    float _timer, _loopTime;
    bool _soundWasPlayed;

    public SoundsEnum Sound { get; set; } = SoundsEnum.NoSound;

    /// <summary>It is heard at a fifth of this.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>The first time does not wait.</summary>
    public bool PlayOnAwake { get; set; }

    /// <summary>Seconds before the first time.</summary>
    public float WaitTime { get; set; } = 1;

    /// <summary>Seconds from one time to the next; none for a single one.</summary>
    public float? LoopWaitTime { get; set; }

    /// <summary>While it is set no play comes by itself, except the first of <see cref="PlayOnAwake"/>.</summary>
    public bool Flag { get; set; }

    public void PlaySound()
    {
        RaceLinks.Audio.PlayEnvironmentSound(Sound, Volume / 5, loop: false, restart: true);
        _soundWasPlayed = true;
        _loopTime = LoopWaitTime ?? 0;
    }

    /// <summary>Waits anew, as if it had just been switched on.</summary>
    public void ResetInternal() => (_timer, _loopTime, _soundWasPlayed) = (0, 0, false);

    protected override void OnEnable()
    {
        ResetInternal();
        if (PlayOnAwake)
            PlaySound();
    }

    protected override void OnUpdate()
    {
        if (_soundWasPlayed && LoopWaitTime is null)
            return;
        _timer += Platform.Clock.DeltaTime;
        _loopTime -= Platform.Clock.DeltaTime;
        if (_timer >= WaitTime && !Flag && _loopTime <= 0)
            PlaySound();
    }
}
