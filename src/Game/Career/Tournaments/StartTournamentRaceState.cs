/*
 * Ties the common start-of-race state to StartTournamentRaceWindow, under its own name.
 */
using Drayline.UI;

namespace Drayline.Core.States;

public sealed class StartTournamentRaceState() : AbstractStartRaceState<StartTournamentRaceWindow>("StartTournamentRaceState");
