/*
 * Groups the silver and gold for ranks that ServerSettings carries as Rank.
 */
namespace Drayline.LocalBackend.Documents;

sealed class RankSettings
{
    public int SilverPerRank;
    public int Gold;
    public int GoldEveryFifthRank;
}
