using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One reward of a challenge: its picture, and the amount or the rarity.</summary>
public sealed class UIChallengeReward : Component
{
    UICollectible _picture = null!;
    Text _countLabel = null!;

    public void Show(Collectible reward)
    {
        _picture.UpdateCollectible(reward, enableParticles: false);
        _countLabel.Text = reward.ShortCaption();
    }
}
