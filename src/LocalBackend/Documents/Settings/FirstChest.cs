/*
 * Describes the first free chest within NewPlayerSettings, which EconomyCatalog reads from
 * new-player.json.
 */
using Drayline.Config;

namespace Drayline.LocalBackend.Documents;

sealed class FirstChest
{
    public int Silver;
    public CarComponentTypeEnum Component;
    public CarItemRarityEnum Rarity;
}
