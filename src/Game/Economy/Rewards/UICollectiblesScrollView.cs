using Drayline.Rewards;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>Rewards side by side: in the middle while they fit, else to be scrolled.</summary>
public sealed class UICollectiblesScrollView : AbstractScrollView<UICollectiblesScrollViewCell, Collectible>
{
    /// <summary>0 for all.</summary>
    public int MaxItemsToShow { get; set => field = Math.Max(value, 0); }

    /// <summary>From one more on the list scrolls.</summary>
    public int MaxItemsInLine { get; set => field = value < 0 ? int.MaxValue : value; } = int.MaxValue;

    public void Inject(IEnumerable<Collectible> data)
    {
        ReactiveList<Collectible> shown = [.. MaxItemsToShow > 0 ? data.Take(MaxItemsToShow) : data];
        ResetData(shown);
        if (ScrollRect is not { Content: { } content } area)
            return;
        area.Horizontal = shown.Count > MaxItemsInLine;
        content.Pivot = new(area.Horizontal ? 0 : 0.5f, 1);
        content.AnchoredPosition = default;
    }
}
