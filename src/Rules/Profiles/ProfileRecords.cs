using Drayline.Config;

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
