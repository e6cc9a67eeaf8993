namespace Drayline.Profiles;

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
