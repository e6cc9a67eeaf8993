using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>A prize of the festival, for so many wins after the prize before it.</summary>
public sealed class ZorereRadu2021Reward
{
    public int RacesToWin;
    public ChestContains Reward = new();
}
