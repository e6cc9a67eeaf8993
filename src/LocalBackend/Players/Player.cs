using Drayline.Profiles;
using Newtonsoft.Json;

namespace Drayline.LocalBackend.Players;

enum RaceKind
{
    Story,
    Ladder,
    Series,
    DailyRace,
    Festival,
    Tournament,
}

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

/// <summary>Everything that the backend keeps about a player.</summary>
sealed class Player
{
    /// <summary>The form of these records. Texts of older forms are brought to it first.</summary>
    public const int CurrentVersion = 1;

    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Include)]
    public int Version = CurrentVersion;

    public Profile Profile = new();

    public OpenRace? Race;

    /// <summary>The truck that was sold last: the client's choice of it may still be on its way.</summary>
    public string SoldTruck = "";

    /// <summary>A won race whose video was not watched yet.</summary>
    public bool HasVideoBonus;

    /// <summary>Bought boss trucks of the daily race, each good for one more race.</summary>
    public int Rematches;

    /// <summary>The first free chest holds what the first lesson needs.</summary>
    public bool HasOpenedFreeChest;

    /// <summary>Days that a developer has put this player's daily race ahead of the calendar.</summary>
    public int DailyRaceShift;

    public int GoldCups;
    public int SilverCups;
    public int BronzeCups;

    public List<string> UsedCodes = [];

    /// <summary>What each transaction of the shop gave.</summary>
    public Dictionary<string, ChestContains> Purchases = [];

    /// <summary>The offer that was made last; empty before the first.</summary>
    public string LastOffer = "";

    /// <summary>Counts draws, so that the same player never draws the same twice, and a test always does.</summary>
    public int Draws;
}
