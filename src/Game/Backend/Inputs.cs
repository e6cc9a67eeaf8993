using Drayline.Config;

namespace Drayline.Server;

public sealed class RaceStatisticsInput : BackendInputBase
{
    public bool Win;
    public bool PerfectStart;
    public int PerfectShifts;
    public int GoodShifts;

    /// <summary>Milliseconds.</summary>
    public int Time;
}

/// <summary>How smoothly the race ran on this machine.</summary>
public sealed class RacePerformanceStatistics : BackendInputBase
{
    public float AvgFPS;
    public float StDevFPS;
    public string? Hardware;
    public string? TruckPrefabName;
}

/// <summary>A part of the look and the variant bought for it.</summary>
public sealed class CustomizationItemInput : BackendInputBase
{
    public CustomizablePart? Type;
    public int? Index;
    public bool? ForGold;
}

public sealed class PaintItemInput : BackendInputBase
{
    public CarPaintTypeEnum? Type;
    public int? Index;

    /// <summary>0xAARRGGBB, with a sign.</summary>
    public int? Color;
    public bool? ForGold;
}

public sealed class DecalItemInput : BackendInputBase
{
    /// <summary>New or edited in this purchase.</summary>
    public bool Changed;
    public string? DecalTextureId;

    /// <summary>Sixteen numbers, column by column.</summary>
    public List<float>? Matrix4x4;
    public bool Mirrored;

    /// <summary>1: the body, 2: the windows.</summary>
    public int LayerMask;
}

public sealed class ItemInput : BackendInputBase
{
    public string? ItemId;
    public int? Count;
}

public sealed class GameStatisticsInput : BackendInputBase
{
    public int? SilverEarned;
    public int? TrucksOwned;

    /// <summary>Seconds.</summary>
    public int? TotalPlayingTime;
    public int? TuningTime;
}

/// <summary>What a tester changes in a profile: exactly the members that are set.</summary>
public sealed class ProfileInput : BackendInputBase
{
    public int? Gold;
    public int? Silver;
    public int? fuel;
    public int? Exp;
    public int? RankRewarded;

    /// <summary>The story counts as won up to this race.</summary>
    public string? story;
    public string? ladder_1;
    public string? ladder_2;
    public string? ladder_3;
    public string? ladder_4;
    public int? daily_reward_day;
    public int? high_stakes_reward_day;
    public string? FacebookID;
    public int? version;
    public List<ItemInput>? Items;
    public bool? ClearOffers;
}
