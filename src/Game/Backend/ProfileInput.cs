namespace Drayline.Server;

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
