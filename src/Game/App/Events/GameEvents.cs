using Drayline.Config;
using Drayline.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.Events;

// Moves between the main states of the application.

public sealed class GoToMainMenuGameEvent : AbstractGameEvent;
public sealed class GoToStoreGameEvent : AbstractGameEvent;

/// <summary>Leads into a race; the level becomes the selected one before the way begins.</summary>
public abstract class ToRaceGameEventEvent(LevelModel? level) : AbstractGameEvent
{
    public LevelModel? Level { get; set; } = level;
}

public sealed class GoToRaceGameEvent(LevelModel? level) : ToRaceGameEventEvent(level)
{
    public GoToRaceGameEvent() : this(null) { }
}

public sealed class RestartRaceGameEvent(LevelModel? level) : ToRaceGameEventEvent(level)
{
    public RestartRaceGameEvent() : this(null) { }
}

public sealed class GoToTournamentRewardingGameEvent(CarTierEnum tier) : AbstractGameEvent
{
    public GoToTournamentRewardingGameEvent() : this(CarTierEnum.UNKNOWN) { }

    public CarTierEnum Tier { get; } = tier;
}

public sealed class RestartGameEvent : AbstractGameEvent;
public sealed class ExitGameEvent : AbstractGameEvent;
public sealed class RaceExitGameEvent : AbstractGameEvent;
public sealed class RaceRestartGameEvent : AbstractGameEvent;
/// <summary>Nothing in the game hears it today.</summary>
public sealed class LoadRaceToRaceGameEvent : AbstractGameEvent;
/// <summary>Nothing in the game hears it today.</summary>
public sealed class LoadRaceToPerformanceTestRaceGameEvent : AbstractGameEvent;

/// <summary>Takes states that are marked so back to the one they were entered from.</summary>
public sealed class ToPreviousStateEvent : IEvent;
