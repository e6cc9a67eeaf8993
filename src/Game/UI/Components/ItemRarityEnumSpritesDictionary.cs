using Drayline.Config;

namespace Drayline.UI;

/// <summary>Nothing in the game uses it today.</summary>
public sealed class ItemRarityEnumSpritesDictionary : AssetSpritesDictionary<CarItemRarityEnum>;
