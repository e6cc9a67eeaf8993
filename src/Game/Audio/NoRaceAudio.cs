/*
 * Answers a race's audio calls without a sound, merely storing volume and pitch, after
 * SimpleAudioManager has put it into RaceLinks.Audio on being destroyed.
 */
using Drayline.Config;

namespace Drayline.Core;

sealed class NoRaceAudio : IRaceAudio
{
    public float RaceSoundsVolume { get; set; }
    public float RaceSoundsPitch { get; set; }
    public TruckEngineSound? GetTruckSounds(CarTierEnum tier) => null;
    /// <summary>
    /// The result cannot be null, as that of GetTruckSounds can, so asking for a voice here throws.
    /// </summary>
    public ITruckVoice CreateVoice(SceneObject truck, float nearDistance) => throw new InvalidOperationException("There is no sound to play.");
    public void FadeRaceSounds(float duration, float targetVolume, float? startVolume) { }
    public void PlayUiSound(SoundsEnum sound, float volume) { }
    public void PlayEnvironmentSound(SoundsEnum sound, float volume, bool loop, bool restart) { }
    public void PauseRaceSounds() { }
    public void UnPauseRaceSounds() { }
    public void StopRaceSounds() { }
    public void PlayMusic(MusicsEnum music, float fadeInDuration, float fadeOutDuration) { }
}
