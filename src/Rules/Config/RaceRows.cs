using Drayline.Profiles;
using Newtonsoft.Json;

namespace Drayline.Config;

public enum ResourceTypeEnum
{
    Nothing,
    Silver,
    Gold,
    Fuel,
}

/// <summary>A race of the career, a ladder or a series.</summary>
public sealed class RaceConfigServerData
{
    public int Fuel;

    /// <summary>The opponent; "BossNames/" and this is the text of the name.</summary>
    public string Racer = "";

    public Dictionary<ResourceTypeEnum, int> Reward = [];
    public CarTierEnum Tier;
    public TruckServerData? Truck;
    public TruckServerData? Trailer;
    public string? UID;
    public string SceneName = "Festival";

    /// <summary>Metres.</summary>
    public int Distance = 200;

    /// <summary>The race that must be won before; empty for none.</summary>
    public string StoryLock = "";
}

/// <summary>A race in which both trucks are given.</summary>
public sealed class TutorialConfigServerData
{
    public string RaceUID = "";
    public string SceneName = "";

    /// <summary>Metres.</summary>
    public float Distance;

    public string PlayerRacer = "";
    public string PlayerTruck = "";
    public string PlayerTruckPrefab = "";
    public int PlayerENGINE;
    public int PlayerTURBO;
    public int PlayerINTAKE;
    public int PlayerNITROUS;
    public int PlayerBODY;
    public int PlayerTYRES;
    public int PlayerTRANSMISSION;
    public int PlayerStars;

    public string OpponentRacer = "";
    public string OpponentTruck = "";
    public string OpponentTruckPrefab = "";
    public int OpponentENGINE;
    public int OpponentTURBO;
    public int OpponentINTAKE;
    public int OpponentNITROUS;
    public int OpponentBODY;
    public int OpponentTYRES;
    public int OpponentTRANSMISSION;
    public int OpponentStars;

    [JsonIgnore]
    public Dictionary<CarComponentTypeEnum, int> PlayerUpgradesData => Upgrades(
        PlayerBODY, PlayerTURBO, PlayerTYRES, PlayerENGINE, PlayerINTAKE, PlayerNITROUS, PlayerTRANSMISSION);

    [JsonIgnore]
    public Dictionary<CarComponentTypeEnum, int> OpponentUpgradesData => Upgrades(
        OpponentBODY, OpponentTURBO, OpponentTYRES, OpponentENGINE, OpponentINTAKE, OpponentNITROUS, OpponentTRANSMISSION);

    static Dictionary<CarComponentTypeEnum, int> Upgrades(
        int body, int turbo, int tyres, int engine, int intake, int nitrous, int transmission) => new()
    {
        [CarComponentTypeEnum.BODY] = body,
        [CarComponentTypeEnum.TURBO] = turbo,
        [CarComponentTypeEnum.TYRES] = tyres,
        [CarComponentTypeEnum.ENGINE] = engine,
        [CarComponentTypeEnum.INTAKE] = intake,
        [CarComponentTypeEnum.NITROUS] = nitrous,
        [CarComponentTypeEnum.TRANSMISSION] = transmission,
    };
}

/// <summary>A prize of the daily tournament: it goes to all places up to <see cref="Position"/> that no earlier row pays.</summary>
public sealed class DailyTournamentsReward
{
    public int Position;
    public DailyTournamentPositionReward Reward = new();
    public CarTierEnum Tier;
}

public sealed class DailyTournamentPositionReward
{
    public int Gold;
    public int Silver;
    public int uncommon;
    public int rare;
    public int epic;

    [JsonIgnore]
    public Dictionary<RewardType, int> RewardData => new()
    {
        [RewardType.Gold] = Gold,
        [RewardType.Cash] = Silver,
        [RewardType.ItemUncommon] = uncommon,
        [RewardType.ItemRare] = rare,
        [RewardType.ItemEpic] = epic,
    };
}

/// <summary>A prize of the festival, for so many wins after the prize before it.</summary>
public sealed class ZorereRadu2021Reward
{
    public int RacesToWin;
    public ChestContains Reward = new();
}
