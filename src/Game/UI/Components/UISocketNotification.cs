using Drayline.Config;

namespace Drayline.UI;

/// <summary>Tells by its colour which kind of part has a free place.</summary>
public sealed class UISocketNotification : Component
{
    SceneObject? GreenSocketImage = null, BlueSocketImage = null, PurpleSocketImage = null;

    public UISocketNotification ResetData() =>
        SetSocket(CarItemRarityEnum.Uncommon).SetSocket(CarItemRarityEnum.Rare).SetSocket(CarItemRarityEnum.Epic);

    public UISocketNotification SetSocket(CarItemRarityEnum rarity, bool isEnabled = false)
    {
        var socket = rarity switch
        {
            CarItemRarityEnum.Uncommon => GreenSocketImage,
            CarItemRarityEnum.Rare => BlueSocketImage,
            CarItemRarityEnum.Epic => PurpleSocketImage,
            CarItemRarityEnum.None => null,
            _ => throw new ArgumentOutOfRangeException(nameof(rarity)),
        };
        if (socket != null)
            socket.ActiveSelf = isEnabled;
        return this;
    }
}
