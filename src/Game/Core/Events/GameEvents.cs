using Drayline.Config;
using Drayline.Events;

namespace Drayline.Core.Events;

// Moves between the main states of the application.

public sealed class GoToMainMenuGameEvent : AbstractGameEvent;
public sealed class GoToStoreGameEvent : AbstractGameEvent;
public sealed class GoToTournamentRewardingGameEvent(CarTierEnum tier) : AbstractGameEvent
{
    public GoToTournamentRewardingGameEvent() : this(CarTierEnum.UNKNOWN) { }

    public CarTierEnum Tier { get; } = tier;
}

public sealed class RestartGameEvent : AbstractGameEvent;
public sealed class ExitGameEvent : AbstractGameEvent;
public sealed class RaceExitGameEvent : AbstractGameEvent;
public sealed class RaceRestartGameEvent : AbstractGameEvent;
public sealed class LoadRaceToRaceGameEvent : AbstractGameEvent;
public sealed class LoadRaceToPerformanceTestRaceGameEvent : AbstractGameEvent;

/// <summary>Takes states that are marked so back to the one they were entered from.</summary>
public sealed class ToPreviousStateEvent : IEvent;
