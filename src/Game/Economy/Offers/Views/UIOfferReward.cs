/*
 * Draws one reward with its caption and, from two pieces on, a counter.
 */
using System.Globalization;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One tile of a product's contents.</summary>
public sealed class UIOfferReward : Component
{
    UICollectible _uiCollectible = null!;
    Text _labelCounter = null!, _labelAmount = null!;

    public void SetOfferData(Collectible collectible, int count, string amount)
    {
        _uiCollectible.UpdateCollectible(collectible, enableParticles: false);
        _labelAmount.Text = amount;
        // A count of 3 gives x3; a count of 1 gives an empty text, which also clears an earlier
        // counter.
        _labelCounter.Text = count > 1 ? string.Create(CultureInfo.InvariantCulture, $"x{count}") : "";
    }
}
