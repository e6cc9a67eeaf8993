namespace Drayline.Core.States;

public sealed class InRacePerformanceTestRaceState() : AbstractPerformanceTestRaceState("InRace", RaceStatusEnum.InRace)
{
    readonly RaceChase chase = new();

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.SetTachometerDisplayState(TachometerDisplayStateEnum.Speed);
        chase.Begin(isResumed: Machine?.Previous is PauseRaceState);
    }

    protected override void _OnUpdateInternal()
    {
        base._OnUpdateInternal();
        chase.Update();
    }
}
