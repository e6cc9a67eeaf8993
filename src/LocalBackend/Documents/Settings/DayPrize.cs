using Drayline.Config;

namespace Drayline.LocalBackend.Documents;

sealed class DayPrize
{
    public int Gold;
    public int SilverPerTier;

    /// <summary>Null for a prize of money.</summary>
    public CarItemRarityEnum? Part;
}
