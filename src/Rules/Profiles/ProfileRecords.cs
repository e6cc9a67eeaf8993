using Drayline.Config;
using Newtonsoft.Json;

namespace Drayline.Profiles;

/// <summary>Parts of one kind that lie on the shelf.</summary>
public sealed class ItemForProfileServerData
{
    public string ItemId = "";
    public int Count;
}

/// <summary>The next races of a tier; none when all are won.</summary>
public sealed class TierProgressServerData
{
    public CarTierEnum Tier;
    public string? LadderUID;
    public string? StoryUID;
}

/// <summary>What is in a chest, a letter or a prize.</summary>
public sealed class ChestContains
{
    /// <summary>One id for each part.</summary>
    public List<string> Items = [];

    public int Gold;
    public int Silver;
    public List<TruckServerData> Trucks = [];
    public int Fuel;
    public int Exp;
    public int Halloween2021Chips;

    /// <summary>The chips to show now; depends on the state of the event.</summary>
    [JsonIgnore]
    public Func<int>? RouletteChipsGetter;
}

/// <summary>A reward that names numbers of parts instead of the parts.</summary>
public sealed class PossibleReward
{
    public int Gold;
    public int Silver;
    public int uncommon;
    public int epic;
    public int rare;
    public List<TruckServerData> Trucks = [];
}

public enum DailyQuestType
{
    CompleteAll,
    LoginCount,

    /// <summary>Its goal is in seconds.</summary>
    PlayTime,

    WinCount,
    PerfectStartCount,
    PerfectShiftCount,
    SilverSpend,
    PartsChestCount,
    RepaintCount,
}

public sealed class DailyQuestServerData
{
    public DailyQuestType Type;
    public bool Rewarded;
    public bool Completed;
    public int Progress;
    public int Goal;
    public ChestContains Reward = new();
}

public sealed class MailBoxMessageServerData
{
    public string MBMUID = "";
    public bool Important;
    public string Title = "";
    public string Text = "";
    public string PicUrl = "";

    /// <summary>"Info" or "Update".</summary>
    public string Type = "";

    public ChestContains Contains = new();
    public int Timestamp;
    public List<string> AffectedTruckList = [];
}

public sealed class LoyaltyRewardsServerData
{
    public int SilverChestTrucksOpened;
    public int GoldChestTrucksOpened;
    public List<string> SilverChestTrucksRewardsCollected = [];
    public List<string> GoldChestTrucksRewardsCollected = [];
}

/// <summary>A tournament that is open today.</summary>
public record struct DailyTournamentInfoServerData
{
    public List<string>? Brand;
    public List<string>? ConfigKey;
    public List<string>? TrailerPrefabName;
    public int Distance;
    public int StartTime;
    public int CooldownTime;
    public int FinishTime;
    public string? SceneName;
    public int Tier;
}

/// <summary>A tournament in which the player takes part.</summary>
public record struct DailyTournamentServerData
{
    public List<string>? Brand;
    public List<string>? ConfigKey;
    public List<string>? TrailerPrefabName;
    public int Distance;
    public int StartTime;
    public int CooldownTime;
    public int FinishTime;
    public string? SceneName;
    public int Tier;

    /// <summary>The best time in milliseconds; 0 for none.</summary>
    public int Time;

    public string? ID;
    public int ExpireTime;
    public bool Rewarded;
    public string? TruckVisuals;
    public string? Version;
}

public record struct OfferServerData
{
    [JsonProperty("OfferId")]
    public string? OfferID;

    public string? ID;
    public bool BannerShow;
    public int Appearance;
    public int Expire;
    public string? Prefab;
}

public record struct GameStatistics
{
    public int SilverEarned;
    public int TrucksOwned;

    /// <summary>Seconds.</summary>
    public int TotalPlayingTime;

    public int TuningTime;
    public int RacesLost;
    public int RacesWon;
    public int TimeEighthMileMs;
    public int TimeQuarterMileMs;
}

/// <summary>Gold that collects with each win and is bought out of the safe.</summary>
public record struct Safe
{
    public int Current;
    public int Max;
    public string? IapID;
    public bool CanBuy;
    public bool IsActive;
}

public record struct Avatar
{
    public string? Face;
    public string? Frame;
    public string? Badge;
}

public record struct AvatarInfo
{
    public List<string>? AvailableItems;
}

public sealed class Events
{
    public RouletteEvent Halloween2021Event = new();
    public ZorereRaduEvent2021 ZorereRadu2021 = new();
}

public sealed class RouletteEvent
{
    public int Chips;
    public List<RouletteGuaranteedPrize> GuaranteedPrizes = [];
    public List<PossibleReward> Prizes = [];
    public int SpinsMade;
    public int StartTime;
    public int FinishTime;
    public int CooldownTime;

    /// <summary>When the next spin for a video is due.</summary>
    public int AdNext;
}

/// <summary>A prize that is certain after so many spins.</summary>
public sealed class RouletteGuaranteedPrize
{
    public int Spin;
    public PossibleReward Reward = new();
}

public sealed class ZorereRaduEvent2021
{
    public string EventID = "";
    public int RacesWon;
    public int StartTime;
    public int FinishTime;
}
