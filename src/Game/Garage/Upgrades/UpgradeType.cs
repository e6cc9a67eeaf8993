using Drayline.Config;

namespace Drayline.UI;

/// <summary>A component of the truck in one of the two lists.</summary>
public sealed class UpgradeType(CarComponentTypeEnum componentType, int indexInView, Action onUpgrade)
{
    public CarComponentTypeEnum ComponentType { get; } = componentType;
    public int IndexInView { get; } = indexInView;
    public bool IsSelected { get; set; }

    /// <summary>To call when its level has risen.</summary>
    public Action OnUpgrade { get; } = onUpgrade;
}
