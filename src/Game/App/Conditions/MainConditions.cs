/*
 * Ties the ways between main states to the events that open them: Condition does the listening,
 * and ApplicationGraph names these classes on its links. Several share one event, and the current
 * state decides which of them hears it. Those built on ToRaceCondition also make the event's level
 * the selected one.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

// The ways between the main states.

public sealed class LogoToGarageCondition : Condition<GoToMainMenuGameEvent>;
public sealed class LogoToRaceCondition : ToRaceCondition<GoToRaceGameEvent>;
public sealed class LogoToStoreCondition : Condition<GoToStoreGameEvent>;
public sealed class GarageToRaceCondition : ToRaceCondition<GoToRaceGameEvent>;
public sealed class GarageToStoreCondition : Condition<GoToStoreGameEvent>;

public sealed class GarageToTournamentRewardingCondition : Condition<GoToTournamentRewardingGameEvent>
{
    protected override void _OnEvent(GoToTournamentRewardingGameEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        // The condition only reports success, so the tier goes by way of the blackboard and stays
        // there until it is written again.
        DraylineBlackboard.TournamentTierToOpen = gameEvent.Tier;
    }
}

public sealed class RaceToGarageCondition : Condition<GoToMainMenuGameEvent>;
public sealed class StoreToGarageCondition : Condition<GoToMainMenuGameEvent>;
public sealed class StoreToRaceCondition : ToRaceCondition<GoToRaceGameEvent>;
public sealed class TournamentRewardingToGarageCondition : Condition<GoToMainMenuGameEvent>;
public sealed class RestartGameCondition : Condition<RestartGameEvent>;
public sealed class ExitGameCondition : Condition<ExitGameEvent>;

/// <summary>On the back link of states that return to where they were entered from.</summary>
public sealed class ToPreviousStateCondition : Condition<ToPreviousStateEvent>;
