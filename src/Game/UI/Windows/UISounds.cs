using Drayline.Config;

namespace Drayline.UI;

public interface IUISounds
{
    void PlayUiSound(SoundsEnum sound, float volume);
    void StopUiSound(SoundsEnum sound);

    IDisposable StartPlayContinuousRandomUiSounds(
        SoundsEnum sound, TimeSpan interval, float lowestVolume, float highestVolume, CancellationToken cancellationToken);
}

/// <summary>The sounds of windows and buttons. The audio manager lends its voice; without one the interface is silent.</summary>
public static class UISounds
{
    static readonly PerHost<IUISounds?> _voice = new();

    public static IUISounds? Voice { get => _voice.Value; set => _voice.Value = value; }

    public static void Play(SoundsEnum sound, float volume = 1)
    {
        if (sound != SoundsEnum.NoSound)
            Voice?.PlayUiSound(sound, volume);
    }

    /// <summary>Plays it again and again, never twice as loud, until the result is disposed.</summary>
    public static IDisposable Repeat(SoundsEnum sound, TimeSpan interval, float lowestVolume, float highestVolume) =>
        Voice?.StartPlayContinuousRandomUiSounds(sound, interval, lowestVolume, highestVolume, CancellationToken.None) ?? Disposable.Empty;

    public static void Stop(SoundsEnum sound)
    {
        if (sound != SoundsEnum.NoSound)
            Voice?.StopUiSound(sound);
    }
}
