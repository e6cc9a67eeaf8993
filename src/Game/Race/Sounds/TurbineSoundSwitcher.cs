/*
 * Runs a small state machine over three sounds. Start, Shift and FadeAll choose a phase and its
 * duration through Enter; Step then moves the volumes and leads on from WaitForBlowOff through
 * SpoolUp and WaitForWhistle to Whistle. BlowOff and Silence fade out what was heard and then
 * hold. Neither Start nor Shift leads out of Silence.
 */
using Drayline.Config;

namespace Drayline.Core;

/// <summary>
/// Leads from one of the turbo's sounds to the next: spool-up, whistle, blow-off. The whistle runs all the time and is only
/// raised when it is its turn.
/// </summary>
sealed class TurbineSoundSwitcher : ITurbineSoundSwitcher
{
    // All in seconds. A spool-up waits until a blow-off before it is nearly over.
    const float FadeAllDuration = 0.3f;
    const float ShiftStartCrossfadeDelay = 0.6f;
    const float ShiftStartCrossfadeDuration = 0.3f;
    const float StartLoopCrossfadeDuration = 0.1f;
    const float ToShiftCrossfade = 0.1f;

    readonly ITruckVoice _voice;
    readonly PlayingSoundHandler? _loop;
    PlayingSoundHandler? _start;
    PlayingSoundHandler? _shift;
    Phase _phase = Phase.Rest;
    float _duration;
    float _time;

    public TurbineSoundSwitcher(ITruckVoice voice)
    {
        _voice = voice;
        _loop = voice.PlaySound(SoundsEnum.TurbineLoop, true, 0, true);
    }

    enum Phase
    {
        Rest,
        WaitForBlowOff,
        SpoolUp,
        WaitForWhistle,
        Whistle,
        BlowOff,
        Silence,
    }

    public void Start()
    {
        if (_phase == Phase.Silence)
            return;
        // SpoolUp does not touch the whistle, so what an unfinished fade has left of it must be
        // cut here.
        SetVolume(_loop, 0);
        // Without a blow-off TimeLeft gives 0, and the next Step begins the spool-up.
        Enter(Phase.WaitForBlowOff, 0);
    }

    public void Shift()
    {
        if (_phase == Phase.Silence)
            return;
        _shift = _voice.PlaySound(SoundsEnum.TurbineShift, false, 1, true);
        Enter(Phase.BlowOff, ToShiftCrossfade);
    }

    public void FadeAll(float? duration = null) => Enter(Phase.Silence, duration ?? FadeAllDuration);

    public void Step(float deltaTime, float pitch)
    {
        _loop?.Pitch = pitch;
        _start?.Pitch = pitch;
        _time += deltaTime;
        switch (_phase)
        {
            // The crossfade takes 0.3 seconds and begins with 0.6 left, so the blow-off is silent
            // before its clip runs out.
            case Phase.WaitForBlowOff when TimeLeft(_shift) <= ShiftStartCrossfadeDelay:
                _start = _voice.PlaySound(SoundsEnum.TurbineStart, false, 0, true);
                Enter(Phase.SpoolUp, ShiftStartCrossfadeDuration);
                break;
            case Phase.SpoolUp:
                Fade(_start, 1, deltaTime);
                Fade(_shift, -1, deltaTime);
                if (_time >= _duration)
                    Enter(Phase.WaitForWhistle, 0);
                break;
            case Phase.WaitForWhistle when TimeLeft(_start) <= StartLoopCrossfadeDuration:
                Enter(Phase.Whistle, StartLoopCrossfadeDuration);
                break;
            // The time already contains this step, so the condition asks whether the fade was
            // unfinished before it. With a duration of 0.1 and steps of 0.03 seconds, the fourth
            // step, at 0.12, still runs, and the clamp in Fade ends it at the limit.
            case Phase.Whistle when _time < _duration + deltaTime:
                Fade(_loop, 1, deltaTime);
                Fade(_start, -1, deltaTime);
                break;
            case Phase.BlowOff when _time < _duration + deltaTime:
                Fade(_start, -1, deltaTime);
                Fade(_loop, -1, deltaTime);
                break;
            case Phase.Silence when _time < _duration + deltaTime:
                Fade(_start, -1, deltaTime);
                Fade(_shift, -1, deltaTime);
                Fade(_loop, -1, deltaTime);
                break;
        }
    }

    public void Dispose()
    {
        _phase = Phase.Silence;
        _voice.StopSound(SoundsEnum.TurbineLoop, true);
        _voice.StopSound(SoundsEnum.TurbineStart, false);
        _voice.StopSound(SoundsEnum.TurbineShift, false);
    }

    // A sound that is over leaves nothing to wait for.
    static float TimeLeft(PlayingSoundHandler? sound) => sound is null || sound.IsPlayed ? 0 : sound.ClipLength - sound.Time;

    static void SetVolume(PlayingSoundHandler? sound, float volume)
    {
        if (sound is not null)
            sound.Volume = volume;
    }

    void Enter(Phase phase, float duration)
    {
        _phase = phase;
        _duration = duration;
        _time = 0;
    }

    void Fade(PlayingSoundHandler? sound, int direction, float deltaTime)
    {
        // Each step moves by a share of the full range: 0.02 of 0.1 seconds gives 0.2. A sound
        // that begins at half volume is therefore silent after half the duration.
        if (sound is not null)
            sound.Volume = Math.Clamp(sound.Volume + direction * MathF.Min(deltaTime / _duration, 1), 0, 1);
    }
}
