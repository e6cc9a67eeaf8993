using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The podium of a tournament and the profiles that can be seen there.</summary>
public static class RewardingGraph
{
    public static StateMachine Create()
    {
        var podium = new EnterTournamentRewardingState();
        // A name costs gold, which can be bought there.
        var rival = new TournamentRewardingProfileState { Inner = RaceBuyIAPState.CreateGraph() };

        var graph = new StateMachine("Tournament rewarding") { StartState = podium };
        graph.From(podium).On<ShowPlayerInfoCondition>().To(rival);
        graph.From(rival).On<ChangeAvatarCondition>().To(new TournamentRewardingChangeAvatarState());
        return graph;
    }
}
