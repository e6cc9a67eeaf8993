using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The heading of the places that earn the same reward.</summary>
public sealed class TournamentGroupRewardPlayers : Component
{
    Text _places = null!, _rewards = null!;

    /// <param name="firstPlace">From 0.</param>
    public void SetRewardsGroup(int firstPlace, DailyTournamentsReward bracket)
    {
        _places.Text = TournamentTexts.Places(firstPlace, bracket.Position);
        _rewards.Text = $"<color=chrome300>{LocalizationTerms.Windows_StartRace_Championship.Reward}</color>  {TournamentTexts.Reward(bracket.Reward)}";
    }
}
