/*
 * Switches three coloured images, one for each rarity it knows, on or off. SetSocket returns the
 * component so that calls can be chained, and ResetData chains it with the default of false to put
 * out all three.
 */
using Drayline.Config;

namespace Drayline.UI;

/// <summary>Tells by its colour which kind of part has a free place.</summary>
public sealed class UISocketNotification : Component
{
    SceneObject? _greenSocketImage = null, _blueSocketImage = null, _purpleSocketImage = null;

    public UISocketNotification ResetData() =>
        SetSocket(CarItemRarityEnum.Uncommon).SetSocket(CarItemRarityEnum.Rare).SetSocket(CarItemRarityEnum.Epic);

    public UISocketNotification SetSocket(CarItemRarityEnum rarity, bool isEnabled = false)
    {
        var socket = rarity switch
        {
            CarItemRarityEnum.Uncommon => _greenSocketImage,
            CarItemRarityEnum.Rare => _blueSocketImage,
            CarItemRarityEnum.Epic => _purpleSocketImage,
            CarItemRarityEnum.None => null,
            _ => throw new ArgumentOutOfRangeException(nameof(rarity)),
        };
        // An image that is not assigned is skipped, and so is None.
        if (socket != null)
            socket.ActiveSelf = isEnabled;
        return this;
    }
}
