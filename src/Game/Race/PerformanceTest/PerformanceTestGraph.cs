/*
 * Builds the state machine of the performance test. A race runs from preview through countdown and
 * racing to the end and then to restart; the pause can lead to restart or exit.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The same race again and again, until the fuel ends or the tester leaves through the pause.</summary>
public static class PerformanceTestGraph
{
    /// <summary>
    /// Each call makes new states, because they keep timers and times of their own.
    /// </summary>
    public static StateMachine Create()
    {
        var preview = new PreviewPerformanceTestRaceState();
        var atTheLine = new PreCountDownPerformanceTestRaceState();
        var countDown = new CountDownPerformanceTestRaceState();
        var racing = new InRacePerformanceTestRaceState();
        var end = new EndPerformanceTestRaceState();
        var restart = new RestartPerformanceTestRaceState();
        var pause = new PauseRaceState();
        var exit = new ExitRaceState();

        var graph = new StateMachine("Performance test") { StartState = preview };
        graph.From(preview).On<PreCountdownCondition>().To(atTheLine);
        graph.From(atTheLine).Done().To(countDown);
        graph.From(countDown).Done().To(racing);
        // Winning and losing lead to the same end, so the result does not change the course of the
        // test.
        graph.From(racing).On<WinRaceCondition>().To(end);
        graph.From(racing).On<LoseRaceCondition>().To(end);
        graph.From(end).Done().To(restart);
        // The only connection out of restart: its Finish alone opens none here.
        graph.From(restart).On<GetMoreFuelCondition>().To(exit);

        graph.From(racing).On<PauseRaceCondition>().To(pause);
        graph.From(pause).On<RestartRaceCondition>().To(restart);
        graph.From(pause).On<ExitRaceCondition>().To(exit);
        return graph;
    }
}
