namespace Drayline.Core.States;

public sealed class StartTournamentRaceState() : ComingState("StartTournamentRaceState");
