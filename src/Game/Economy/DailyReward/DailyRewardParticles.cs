using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The light around a day's present: the more it is worth, the more there is.</summary>
public sealed class DailyRewardParticles : Component
{
    const int TruckLevel = 2;

    Graphic _tint = null!, _roundGlow = null!, _spark = null!;

    /// <param name="collectible">None puts all lights out.</param>
    /// <param name="amountRange">Which of the ever larger piles stands for an amount of money; else 0.</param>
    /// <param name="isToday">Today's present shines whatever it is.</param>
    public void UpdateCollectible(Collectible? collectible, int amountRange, bool isToday)
    {
        Object.ActiveSelf = collectible is not null;
        if (collectible is null)
            return;
        var level = isToday || collectible.Type == RewardType.Truck ? TruckLevel : amountRange;
        _roundGlow.Object.ActiveSelf = level > 0;
        _spark.Object.ActiveSelf = level > 1;
        foreach (var light in (Graphic[])[_tint, _roundGlow, _spark])
            light.Colour = UICollectibleLine.ColourOf(collectible.Type).WithAlpha(light.Alpha);
    }
}
