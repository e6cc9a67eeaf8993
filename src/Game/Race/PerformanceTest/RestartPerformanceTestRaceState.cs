/*
 * Asks for the selected level to be raced again, then finishes; without a selected level it only
 * finishes.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

public sealed class RestartPerformanceTestRaceState() : AbstractPerformanceTestRaceState("RestartRaceState", RaceStatusEnum.Exit)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        if (Managers.Player.SelectedLevelModel.Value is { } level)
            MainEventsHelper.RestartRace(level);
        Finish();
    }
}
