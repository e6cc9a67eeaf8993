namespace Drayline.Server;

/// <summary>How smoothly the race ran on this machine.</summary>
public sealed class RacePerformanceStatistics : BackendInputBase
{
    public float AvgFPS;
    public float StDevFPS;
    public string? Hardware;
    public string? TruckPrefabName;
}
