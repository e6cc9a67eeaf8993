using Drayline.Rewards;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>One reward of a list, and in a word how much it is.</summary>
public sealed class UICollectiblesScrollViewCell : AbstractScrollViewCell<Collectible>
{
    UICollectible _uiCollectible = null!;
    Text _caption = null!;

    public override void ResetData(Collectible data)
    {
        base.ResetData(data);
        _uiCollectible.UpdateCollectible(data, enableParticles: false);
        _caption.Text = (data is CollectibleItem { Amount: > 1 } ? $"{data.Amount}x " : "") + data.PlainCaption();
    }
}
