/*
 * Runs the countdown on a timer in physics time, raises an event for each count and finishes the
 * state at 0.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

/// <summary>Four seconds for the revs to settle, then 3, 2, 1, 0.</summary>
public sealed class CountDownPerformanceTestRaceState() : AbstractPerformanceTestRaceState("CountDown", RaceStatusEnum.CountDown)
{
    const int CountdownTime = 3;

    IDisposable? _startGridTimer;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Serves as first delay and as number of ticks: 3 is raised after 4 seconds, 0 after 7.
        var remaining = CountdownTime + 1;
        _startGridTimer = Observable.Timer(TimeSpan.FromSeconds(remaining), TimeSpan.FromSeconds(1), Platform.Clock.PhysicsTime)
            .Take(remaining)
            .Subscribe(_ =>
            {
                RaceEventsHelper.RaceCountdown(--remaining);
                if (remaining == 0)
                    Finish();
            });
    }

    protected override void _OnExitInternal()
    {
        _startGridTimer?.Dispose();
        base._OnExitInternal();
    }

    /// <summary>
    /// Without this, counts could still arrive after the machine has stopped.
    /// </summary>
    protected override void OnMachineStopped() => _startGridTimer?.Dispose();
}
