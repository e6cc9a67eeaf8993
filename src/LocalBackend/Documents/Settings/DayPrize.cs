using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

sealed class DayPrize
{
    public int Gold;
    public int SilverPerTier;

    /// <summary>Null for a prize of money.</summary>
    public CarItemRarityEnum? Part;
}
