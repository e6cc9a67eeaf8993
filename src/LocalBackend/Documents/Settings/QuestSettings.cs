using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

sealed class QuestSettings
{
    public int SilverPerTier;
    public int AllGold;

    /// <summary>For the lucky wheel, with each challenge. Paid until the wheel's last day begins.</summary>
    public int Chips;
    public Dictionary<DailyQuestType, int> Goals = [];
}
