/*
 * Describes an open tournament as a value type: changing a copy taken from a list leaves the
 * list's entry unchanged.
 */
namespace Drayline.Profiles;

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
