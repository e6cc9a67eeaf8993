using Drayline.Profiles;

namespace Drayline.UI;

public sealed class DailyQuestTypeEnumSpritesDictionary : AssetSpritesDictionary<DailyQuestType>;
