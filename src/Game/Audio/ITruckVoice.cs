using Drayline.Config;

namespace Drayline.Core;

/// <summary>
/// The place of a truck's sounds. Each sound plays there at most once as a loop and once as a single shot.
/// </summary>
public interface ITruckVoice
{
    /// <summary>None when the game has no such sound.</summary>
    PlayingSoundHandler? PlaySound(SoundsEnum sound, bool loop, float volume, bool restart);

    void StopSound(SoundsEnum sound, bool looped);
    void PauseSound(SoundsEnum sound, bool looped);
    void UnPauseSound(SoundsEnum sound, bool looped);
}
