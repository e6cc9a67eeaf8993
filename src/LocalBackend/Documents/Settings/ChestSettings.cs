/*
 * Holds the chest numbers that ServerSettings carries as Chests and EconomyCatalog reads from
 * backend.json; a number left unset stays 0.
 */
namespace Drayline.LocalBackend.Documents;

sealed class ChestSettings
{
    public int FreeSeconds;
    public int FreeSilverPerTier;

    /// <summary>At most; at least one.</summary>
    public int FreeParts;

    public int VideoSeconds;
    public int VideoSilverPerTier;
    public int BoughtParts;
    public int RarePercent;
    public int EpicPercent;

    /// <summary>At least.</summary>
    public int GoldTruckStars;
}
