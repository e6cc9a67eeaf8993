/*
 * Shows the speed on the tachometer and leaves the rest to RaceChase, which is begun on entry and
 * updated with the state.
 */
namespace Drayline.Core.States;

public sealed class InRacePerformanceTestRaceState() : AbstractPerformanceTestRaceState("InRace", RaceStatusEnum.InRace)
{
    readonly RaceChase _chase = new();

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.SetTachometerDisplayState(TachometerDisplayStateEnum.Speed);
        // Tells a return from the pause from a fresh start.
        _chase.Begin(isResumed: Machine?.Previous is PauseRaceState);
    }

    protected override void _OnUpdateInternal()
    {
        base._OnUpdateInternal();
        _chase.Update();
    }
}
