namespace Drayline.Config;

/// <summary>An opponent whose truck is laid down beforehand. Nothing in the game uses it today.</summary>
public sealed class CompetitorInfo
{
    public string CarName = "";
    /// <summary>Nothing in the game uses it today.</summary>
    public Dictionary<CarComponentTypeEnum, int> PredefinedUpgradeLevels = [];
    public CarPaintTypeEnum CarPaintTypeEnum;
    public CarPaintColorEnum CarPaintColorEnum;
}
