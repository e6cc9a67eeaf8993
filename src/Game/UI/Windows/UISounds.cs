using Drayline.Config;

namespace Drayline.UI;

public interface IUISounds
{
    void PlayUiSound(SoundsEnum sound, float volume);
    void StopUiSound(SoundsEnum sound);
}

/// <summary>The sounds of windows and buttons. The audio manager lends its voice; without one the interface is silent.</summary>
public static class UISounds
{
    static readonly PerHost<IUISounds?> voice = new();

    public static IUISounds? Voice { get => voice.Value; set => voice.Value = value; }

    public static void Play(SoundsEnum sound, float volume = 1)
    {
        if (sound != SoundsEnum.NoSound)
            Voice?.PlayUiSound(sound, volume);
    }

    public static void Stop(SoundsEnum sound)
    {
        if (sound != SoundsEnum.NoSound)
            Voice?.StopUiSound(sound);
    }
}
