using Drayline.Profiles;

namespace Drayline.UI;

/// <summary>Nothing in the game uses it today.</summary>
public sealed class DailyQuestTypeEnumSpritesDictionary : AssetSpritesDictionary<DailyQuestType>;
