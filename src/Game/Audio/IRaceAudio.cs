using Drayline.Config;

namespace Drayline.Core;

/// <summary>What a race needs of the game's sound.</summary>
public interface IRaceAudio
{
    /// <summary>Volume of everything in the scene, 0 to 1, as <see cref="RaceSoundsPitch"/> is.</summary>
    float RaceSoundsVolume { set; }

    float RaceSoundsPitch { set; }

    /// <summary>The engine of a truck of that tier.</summary>
    TruckEngineSound? GetTruckSounds(CarTierEnum tier);

    /// <summary>A place for the sounds of one truck, which moves with it.</summary>
    /// <param name="nearDistance">Metres up to which they have their full volume.</param>
    ITruckVoice CreateVoice(SceneObject truck, float nearDistance);

    /// <param name="duration">Seconds of real time.</param>
    /// <param name="startVolume">Where they stand now when it is missing.</param>
    void FadeRaceSounds(float duration, float targetVolume, float? startVolume = null);

    void PlayUiSound(SoundsEnum sound, float volume);
    void PlayEnvironmentSound(SoundsEnum sound, float volume, bool loop, bool restart);

    /// <summary>Trucks and places, but not the interface.</summary>
    void PauseRaceSounds();

    void UnPauseRaceSounds();
    void StopRaceSounds();

    /// <summary>Changes the music. Asked for what plays already, it does nothing.</summary>
    void PlayMusic(MusicsEnum music, float fadeInDuration, float fadeOutDuration);
}
