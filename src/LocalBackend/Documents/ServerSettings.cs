using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

/// <summary>What the backend gives and how long it lets wait, where the client need not know it beforehand.</summary>
sealed class ServerSettings
{
    public RaceSettings Race = new();
    public RankSettings Rank = new();
    public FuelSettings Fuel = new();
    public ChestSettings Chests = new();
    public QuestSettings Quests = new();

    /// <summary>The prizes of six days of the daily race, one after the other.</summary>
    public List<DayPrize> DailyRace = [];

    public OfferSettings Offers = new();
    public SafeSettings Safe = new();
    public TournamentSettings Tournament = new();
}

/// <summary>Experience and bonuses are multiplied by the tier.</summary>
sealed class RaceSettings
{
    public int WinExp;
    public int LossExp;
    public int PerfectStart;
    public int PerfectShift;
    public int GoodShift;

    /// <summary>Perfect and good shifts together; no truck has more gears.</summary>
    public int MaxPaidShifts;

    /// <summary>The loser gets this part of the prize.</summary>
    public int LossDivider;
}

sealed class RankSettings
{
    public int SilverPerRank;
    public int Gold;
    public int GoldEveryFifthRank;
}

sealed class FuelSettings
{
    public int VideoSeconds;
}

sealed class ChestSettings
{
    public int FreeSeconds;
    public int FreeSilverPerTier;

    /// <summary>At most; at least one.</summary>
    public int FreeParts;

    public int VideoSeconds;
    public int VideoSilverPerTier;
    public int BoughtParts;
    public int RarePercent;
    public int EpicPercent;
}

sealed class QuestSettings
{
    public int SilverPerTier;
    public int AllGold;
    public Dictionary<DailyQuestType, int> Goals = [];
}

sealed class DayPrize
{
    public int Gold;
    public int SilverPerTier;

    /// <summary>Null for a prize of money.</summary>
    public CarItemRarityEnum? Part;
}

sealed class OfferSettings
{
    public int Seconds;
}

sealed class SafeSettings
{
    public int GoldPerWin;
    public int BuyFrom;
}

sealed class TournamentSettings
{
    public int Rivals;

    /// <summary>No race starts in the last seconds of a tournament, so that all can finish.</summary>
    public int CooldownSeconds;
}

/// <summary>What a player begins with, besides the profile.</summary>
sealed class NewPlayerSettings
{
    public FirstChest FirstFreeChest = new();

    /// <summary>The first ordered truck arrives so soon that its wait can be skipped for nothing.</summary>
    public int FirstDeliverySeconds;
}

sealed class FirstChest
{
    public int Silver;
    public CarComponentTypeEnum Component;
    public CarItemRarityEnum Rarity;
}

/// <summary>A code that can be typed in once a player.</summary>
sealed class PromoCode
{
    public string Code = "";

    /// <summary>Name of the letter that it brings.</summary>
    public string Letter = "";

    /// <summary>The last day in UTC, as 2030-12-31.</summary>
    public DateOnly LastDay;
}

/// <summary>An opponent of the daily tournaments.</summary>
sealed class Rival
{
    public string Id = "";
    public string Name = "";

    /// <summary>How strong the truck is, as a part of the player's best one.</summary>
    public float Strength;

    /// <summary>Seconds that each shift comes too late.</summary>
    public float Late;

    public Avatar Avatar;
    public Dictionary<CarTierEnum, string> Trucks = [];
}
