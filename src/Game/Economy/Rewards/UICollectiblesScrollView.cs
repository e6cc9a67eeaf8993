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
        var scrolls = shown.Count > MaxItemsInLine;
        SetScrollRectEnabled(scrolls);
        var side = scrolls ? 0 : 0.5f;
        (Content.AnchorMin, Content.AnchorMax, Content.Pivot) = (new(side, Content.AnchorMin.Y), new(side, Content.AnchorMax.Y), new(side, 1));
        Content.AnchoredPosition = default;
    }
}
