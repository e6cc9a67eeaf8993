using Drayline.Profiles;

namespace Drayline.Core;

public static class DailyQuestsConstants
{
    /// <summary>Term of the text that says what to do; empty for an unknown quest.</summary>
    public static string Description(DailyQuestType questType) => questType switch
    {
        DailyQuestType.PartsChestCount => "DailyQuests/PartChestCount",
        _ when Enum.IsDefined(questType) => "DailyQuests/" + questType,
        _ => "",
    };
}
