namespace Drayline.Config;

/// <summary>A prize of the daily tournament: it goes to all places up to <see cref="Position"/> that no earlier row pays.</summary>
public sealed class DailyTournamentsReward
{
    public int Position;
    public DailyTournamentPositionReward Reward = new();
    public CarTierEnum Tier;
}
