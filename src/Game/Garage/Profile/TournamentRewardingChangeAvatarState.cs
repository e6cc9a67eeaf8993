namespace Drayline.Core.States;

public sealed class TournamentRewardingChangeAvatarState() : ComingState("ChangeAvatarRaceSelectionState", isPreviousState: true);
