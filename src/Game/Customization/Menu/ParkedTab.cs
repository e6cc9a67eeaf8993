using System.Numerics;
using Drayline.UI;

namespace Drayline.Customization;

/// <summary>A tab of the column at the left. The list that it belongs to lies far below it, and yet the arrow to the right leads there.</summary>
public sealed class ParkedTab : UIButton
{
    protected override bool Steer(Vector2 side)
    {
        if (side.X <= 0 || Object.GetAbove<UIParkedScrollView>()?.OpenList is not { } list)
            return false;
        list.TakeFocus();
        return true;
    }
}
