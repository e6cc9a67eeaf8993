namespace Drayline.Core.States;

/// <summary>The podium after a tournament.</summary>
public sealed class MainTournamentRewardingState() : MainNestedState("MainTournamentRewarding");
