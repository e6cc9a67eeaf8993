/*
 * Ties events to transitions of state graphs: RaceMapGraph names these types to say which event
 * leads where. Those without a body add nothing to their base but the type of the event. The
 * others also copy data from the event to DraylineBlackboard, where it outlasts the event.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

/// <summary>Opens the race map, where wanted at a mode and tier.</summary>
public sealed class RaceSelectionCondition : Condition<RaceSelectionEvent>
{
    protected override void _OnEvent(RaceSelectionEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        // Mode and tier are written together, so a request never mixes with the tier of an earlier
        // one.
        DraylineBlackboard.RaceToOpen = gameEvent.LevelType;
        DraylineBlackboard.TierToOpen = gameEvent.TierToSelect;
    }
}

public sealed class CareerRaceWindowCondition : Condition<StartCareerRaceWindowEvent>;
public sealed class LadderRaceWindowCondition : Condition<StartLadderRaceWindowEvent>;
public sealed class SeriesRaceWindowCondition : Condition<StartSeriesRaceWindowEvent>;
public sealed class DailyRaceRaceWindowCondition : Condition<StartDailyRaceWindowEvent>;
public sealed class TournamentRaceRaceWindowCondition : Condition<StartTournamentRaceWindowEvent>;

public sealed class HideStartRaceWindowCondition : Condition<HideStartRaceWindowEvent>;

/// <summary>A row of the standings was pressed.</summary>
public sealed class ShowPlayerInfoCondition : Condition<ShowPlayerInfoEvent>
{
    protected override void _OnEvent(ShowPlayerInfoEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.DailyTournamentPlayer = gameEvent.DailyTournamentPlayer;
    }
}
