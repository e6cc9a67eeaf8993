using Drayline.Config;
using Drayline.Rewards;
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
