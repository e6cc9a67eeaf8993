using Drayline.Config;

namespace Drayline.UI;

public sealed class ItemRarityEnumSpritesDictionary : AssetSpritesDictionary<CarItemRarityEnum>;
