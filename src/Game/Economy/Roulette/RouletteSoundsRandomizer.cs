using Drayline.Config;

namespace Drayline.UI;

/// <summary>The wheel's four clicks by chance, never the same twice in a row.</summary>
public sealed class RouletteSoundsRandomizer
{
    readonly SoundsEnum[] _soundsToPlay = [SoundsEnum.RouletteClick2, SoundsEnum.RouletteClick3, SoundsEnum.RouletteClick4];
    SoundsEnum _lastPlayedSound = SoundsEnum.RouletteClick1;

    public SoundsEnum GetNext()
    {
        var at = Random.Shared.Next(_soundsToPlay.Length);
        (_lastPlayedSound, _soundsToPlay[at]) = (_soundsToPlay[at], _lastPlayedSound);
        return _lastPlayedSound;
    }
}
