using Drayline.Profiles;
using Newtonsoft.Json;

namespace Drayline.LocalBackend.Players;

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

    public PaidDays DailyRewardDays = new(), DailyRaceDays = new(), QuestDays = new();

    public bool HasBeenWelcomed;

    public int GoldCups;
    public int SilverCups;
    public int BronzeCups;

    /// <summary>The rounds of the seasonal events that have begun for this player.</summary>
    public HashSet<string> EventRounds = [];

    /// <summary>Rounds that were left, as they were. They go on when it was only the clock that was ahead.</summary>
    public List<RouletteEvent> LeftWheels = [];
    public List<ZorereRaduEvent2021> LeftFestivals = [];

    /// <summary>Tournaments that were entered while the clock was ahead, until they begin.</summary>
    public List<DailyTournamentServerData> EarlyTournaments = [];

    /// <summary>The last tournaments whose prize was not taken in time. It waits again when it was only the clock that was ahead.</summary>
    public List<DailyTournamentServerData> ExpiredTournaments = [];

    /// <summary>The ids of the last tournaments whose prize was taken.</summary>
    public List<string> PaidTournaments = [];

    public List<string> UsedCodes = [];

    /// <summary>What each transaction of the shop gave.</summary>
    public Dictionary<string, ChestContains> Purchases = [];

    /// <summary>The offer that was made last; empty before the first.</summary>
    public string LastOffer = "";

    /// <summary>The products of offers that were bought or have run out.</summary>
    public HashSet<string> EndedOffers = [];

    /// <summary>Counts draws, so that the same player never draws the same twice, and a test always does.</summary>
    public int Draws;
}
