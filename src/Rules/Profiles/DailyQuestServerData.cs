/*
 * Holds one daily quest with its progress, goal and reward as plain data.
 */
namespace Drayline.Profiles;

public sealed class DailyQuestServerData
{
    public DailyQuestType Type;
    public bool Rewarded;
    public bool Completed;
    public int Progress;
    public int Goal;
    public ChestContains Reward = new();
}
