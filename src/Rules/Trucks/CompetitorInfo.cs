namespace Drayline.Config;

/// <summary>An opponent whose truck is laid down beforehand.</summary>
public sealed class CompetitorInfo
{
    public string CarName = "";
    public Dictionary<CarComponentTypeEnum, int> PredefinedUpgradeLevels = [];
    public CarPaintTypeEnum CarPaintTypeEnum;
    public CarPaintColorEnum CarPaintColorEnum;
}
