namespace Drayline.Core.States;

public sealed class TournamentFinishedMenuState() : ComingState("Tournament Finished Menu");
