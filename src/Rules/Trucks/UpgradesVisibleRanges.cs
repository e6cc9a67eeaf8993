namespace Drayline.Config;

/// <summary>Ends of the four bars of the upgrade screen.</summary>
[Serializable]
public sealed class UpgradesVisibleRanges
{
    public UpgradeRange Power = new();
    public UpgradeRange Grip = new();
    public UpgradeRange ShiftTime = new();
    public UpgradeRange Weight = new();
}

[Serializable]
public sealed class UpgradeRange
{
    public float minimum;
    public float maximum;
}
