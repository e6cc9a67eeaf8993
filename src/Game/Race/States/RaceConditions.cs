using Drayline.Core.Events;

namespace Drayline.Core.States;

// The ways between the phases of a race.

/// <summary>Nothing in the game uses it today.</summary>
public sealed class LoadRaceToRaceCondition : Condition<LoadRaceToRaceGameEvent>;
/// <summary>Nothing in the game uses it today.</summary>
public sealed class LoadRaceToPerformanceTestRaceCondition : Condition<LoadRaceToPerformanceTestRaceGameEvent>;
/// <summary>Nothing in the game uses it today.</summary>
public sealed class StartRaceCondition : Condition<RaceStartGameEvent>;
public sealed class PreCountdownCondition : Condition<RacePreCountdownGameEvent>;
public sealed class SkipCondition : Condition<SkipEvent>;

/// <summary>The player's first press on the throttle.</summary>
public sealed class StartCountdownCondition : Condition<ThrottleButtonDownEvent>;

public sealed class WinRaceCondition : Condition<RaceFinishWinGameEvent>;
public sealed class LoseRaceCondition : Condition<RaceFinishLoseGameEvent>;
public sealed class AftermathCondition : Condition<RaceAftermathGameEvent>;
public sealed class PauseRaceCondition : Condition<RacePauseGameEvent>;
/// <summary>Nothing in the game uses it today.</summary>
public sealed class ResumeRaceCondition : Condition<RaceResumeGameEvent>;
public sealed class RestartRaceCondition : Condition<RaceRestartGameEvent>;
public sealed class ExitRaceCondition : Condition<RaceExitGameEvent>;
public sealed class GetMoreFuelCondition : Condition<GetMoreFuelEvent>;

/// <summary>The very first race; who lost it and drives it again has read the papers.</summary>
public sealed class FirstRaceConditionTask : RaceInitialTutorialStepCondition
{
    protected override bool OnCheck() => base.OnCheck() && Managers.Player?.SelectedLevelModel.Value is not { IsFailed: true };
}

/// <summary>Makes the race of the event the selected one before anybody loads it.</summary>
public sealed class RestartRaceGameCondition : Condition<RestartRaceGameEvent>
{
    protected override void _OnEvent(RestartRaceGameEvent gameEvent)
    {
        Managers.Player.SelectedLevelModel.Value = gameEvent.Level;
        base._OnEvent(gameEvent);
    }
}
