/*
 * Shows a single prize of a stage as a picture with a caption beneath.
 */
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One thing that a stage gives.</summary>
public sealed class StagePrizeView : Component
{
    UICollectible _picture = null!;
    Text _name = null!;

    public void Show(Collectible prize)
    {
        _picture.UpdateCollectible(prize, enableParticles: false);
        // Only items get the "3x " prefix, and only above one: for other prizes but trucks, Name
        // is already the amount.
        _name.Text = (prize is CollectibleItem { Amount: > 1 } ? $"{prize.Amount}x " : "") + RouletteTexts.Name(prize);
    }
}
