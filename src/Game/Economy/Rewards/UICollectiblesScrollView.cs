using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.Reactive;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public sealed class UICollectiblesScrollViewCell : AbstractScrollViewCell<Collectible>
{
    UICollectible uiCollectible = null!;
    Localized? labelParams = null;

    public override void ResetData(Collectible data)
    {
        base.ResetData(data);
        if (labelParams is { } label)
        {
            label.Object.ActiveSelf = data.Type is RewardType.Cash or RewardType.Gold or RewardType.Fuel or RewardType.Respect;
            foreach (var (name, value) in data.CollectMessage.Params)
                label.SetParameter(name, value);
        }
        uiCollectible.UpdateCollectible(data, enableParticles: false);
    }
}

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
