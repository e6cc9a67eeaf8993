using Drayline.Config;
using Drayline.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.Events;

// Moves between the main states of the application.

public sealed class GoToMainMenuGameEvent : AbstractGameEvent;
public sealed class GoToStoreGameEvent : AbstractGameEvent;
public sealed class GoToTournamentRewardingGameEvent(CarTierEnum tier) : AbstractGameEvent
{
    public GoToTournamentRewardingGameEvent() : this(CarTierEnum.UNKNOWN) { }

    public CarTierEnum Tier { get; } = tier;
}

public sealed class GoToRaceGameEvent(LevelModel? level) : AbstractGameEvent
{
    public GoToRaceGameEvent() : this(null) { }

    public LevelModel? Level { get; } = level;
}

/// <summary>Loads the running race, or the next one, from the beginning.</summary>
public sealed class RestartRaceGameEvent(LevelModel? level) : AbstractGameEvent
{
    public RestartRaceGameEvent() : this(null) { }

    public LevelModel? Level { get; } = level;
}

public sealed class RestartGameEvent : AbstractGameEvent;
public sealed class ExitGameEvent : AbstractGameEvent;
public sealed class RaceExitGameEvent : AbstractGameEvent;
public sealed class RaceRestartGameEvent : AbstractGameEvent;
public sealed class LoadRaceToRaceGameEvent : AbstractGameEvent;
public sealed class LoadRaceToPerformanceTestRaceGameEvent : AbstractGameEvent;

/// <summary>Takes states that are marked so back to the one they were entered from.</summary>
public sealed class ToPreviousStateEvent : IEvent;
