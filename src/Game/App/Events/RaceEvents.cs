using Drayline.Events;

namespace Drayline.Core.Events;

// Phases of a race.

public sealed class RacePreCountdownGameEvent : AbstractRaceEvent;

/// <summary>Each second of the countdown.</summary>
public sealed class RaceCountDownGameEvent : AbstractRaceEvent, IIntValueEvent
{
    public int RemainSeconds;
    public int Value => RemainSeconds;
}

public sealed class RaceStartGameEvent : AbstractRaceEvent;
public sealed class RacePauseGameEvent : AbstractRaceEvent;
public sealed class RaceResumeGameEvent : AbstractRaceEvent;

/// <summary>The player's truck is close to the finish.</summary>
public sealed class RaceBeforeFinishGameEvent : AbstractRaceEvent;
public sealed class RaceFinishWinGameEvent : AbstractEvent;
public sealed class RaceFinishLoseGameEvent : AbstractEvent;
public sealed class RaceAftermathGameEvent : AbstractEvent;
