namespace Drayline.Core.States;

public sealed class TournamentProfileState() : ComingState("TournamentProfileWindow", isPreviousState: true);
