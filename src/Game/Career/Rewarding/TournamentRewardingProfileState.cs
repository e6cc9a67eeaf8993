namespace Drayline.Core.States;

public sealed class TournamentRewardingProfileState() : ComingState("TournamentRewardingProfileState", isPreviousState: true);
