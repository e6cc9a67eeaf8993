using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

sealed class QuestSettings
{
    public int SilverPerTier;
    public int AllGold;
    public Dictionary<DailyQuestType, int> Goals = [];
}
