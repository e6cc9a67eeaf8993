namespace Drayline.Core;

public enum RaceStatusEnum
{
    /// <summary>The trucks drive up to the line.</summary>
    Preview,

    PreCountDown,
    CountDown,
    InRace,

    /// <summary>The player's truck is through; the other may still be on its way.</summary>
    EndRace,

    Pause,
    Exit,
}
