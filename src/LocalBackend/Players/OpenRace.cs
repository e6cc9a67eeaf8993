using Drayline.Profiles;

namespace Drayline.LocalBackend.Players;

/// <summary>A race that was started. The next start replaces it.</summary>
sealed class OpenRace
{
    public RaceKind Kind;
    public string Id = "";

    /// <summary>The player's truck; empty where the race gives one.</summary>
    public string Truck = "";

    /// <summary>The time to beat where a recorded race is the opponent, ms; else 0.</summary>
    public int OpponentMs;

    /// <summary>Unix time of the start.</summary>
    public long StartedMs;

    /// <summary>The same moment on the counter that runs on when the computer's clock is set.</summary>
    public long StartedTicks;

    /// <summary>Days since 1970: a race across midnight counts for the day of its start.</summary>
    public int Day;

    /// <summary>What its finish paid, for a client that did not hear the answer.</summary>
    public RaceReward? Reward;

    public ChestContains? Contains;
}
