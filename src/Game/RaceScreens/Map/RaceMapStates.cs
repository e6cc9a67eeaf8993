/*
 * Binds the entry and exit of AbstractStartRaceState to the window of each kind of race, so these
 * states differ only in window and name.
 */
using Drayline.UI;

namespace Drayline.Core.States;

public sealed class StartCareerRaceState() : AbstractStartRaceState<StartCareerRaceWindow>("StartCareerRaceState");
public sealed class StartLadderRaceState() : AbstractStartRaceState<StartLadderRaceWindow>("StartLadderRaceState");
public sealed class StartSeriesRaceState() : AbstractStartRaceState<StartSeriesRaceWindow>("StartSeriesRaceState");
public sealed class StartDailyRaceState() : AbstractStartRaceState<StartDailyRaceWindow>("StartDailyRaceState");
