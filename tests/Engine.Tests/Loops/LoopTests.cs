/*
 * Drives the engine's loop on a host without a window and checks when waits resume, how the clocks
 * run and what a frame allocates. A test registers waits or callbacks, lets the host advance by
 * frames or seconds, and compares what was noted meanwhile, often in the shared list of steps.
 * Frames pass only in calls to the host, so whatever is noted without such a call happened inside
 * the call before it. The host is started anew for each test and disposed after it.
 */
using R3;
using Velmora.Engine;
using Velmora.Engine.Audio;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.Loops;

public sealed class LoopTests : IDisposable
{
    const double Frame = HeadlessHost.FrameTime;

    readonly HeadlessHost host = HeadlessHost.Start();
    readonly List<string> steps = [];

    Loop Loop => host.Loop;
    IClock Clock => host.Loop.Clock;

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Runs as far as the first unfinished await within the call, so the wait is registered before
    /// the test goes on. The name is noted only when the loop resumes it.
    /// </summary>
    async void Follow(Func<ValueTask> wait, string name)
    {
        await wait();
        steps.Add(name);
    }

    [Fact]
    public void WaitsResumeInTheOrderOfTheFrame()
    {
        Follow(() => Loop.EndOfFrame(), "end");
        Follow(() => Loop.NextFrame(), "next");
        Follow(() => Loop.Next(Phase.LateUpdate), "late");
        Follow(() => Loop.PhysicsStep(), "step");
        Follow(() => Loop.Next(Phase.BeforeUpdate), "before");
        Loop.Add(Phase.Update, () => steps.Add("-"));

        host.Frame(2);

        // The order of registration does not count. Physics comes before Update within a frame,
        // but the first frame holds no step, so that wait resumes only in the second.
        Assert.Equal(["before", "-", "next", "late", "end", "step", "-"], steps);
    }

    [Fact]
    public void ADelayOfNothingLastsOneFrameAndOthersFollowTheirClock()
    {
        // At half speed a second of game time takes two real ones. After one frame, 1 s and 0.9 s
        // the game delay is therefore still waiting, and 0.15 s more carry it past its end.
        Clock.TimeScale = 0.5f;
        host.Frame();
        Follow(() => Loop.Delay(0), "none");
        Follow(() => Loop.Delay(1), "game");
        Follow(() => Loop.Delay(1, Clock.RealTime), "real");
        Assert.Empty(steps);
        host.Frame();
        Assert.Equal(["none"], steps);
        host.Run(1);
        Assert.Equal(["none", "real"], steps);
        host.Run(0.9);
        Assert.Equal(2, steps.Count);
        host.Run(0.15);
        Assert.Equal("game", steps[^1]);
    }

    /// <summary>
    /// One real second holds scale / step physics steps: 0.1 / 0.002 gives 50, just as 1 / 0.02
    /// does.
    /// </summary>
    [Theory]
    [InlineData(1, 0.02f, 50)]
    [InlineData(0.1f, 0.002f, 50)]
    [InlineData(0, 0.02f, 0)]
    [InlineData(1, 0.01f, 100)]
    public void PhysicsStepsFollowGameTimeInStepsOfTheirOwnLength(float scale, float step, int steps)
    {
        (Clock.TimeScale, Clock.PhysicsStep) = (scale, step);
        var deltas = new List<float>();
        // During a physics step DeltaTime is the length of the step; after the frame it is the
        // scaled frame time again, as the last assertion shows.
        Loop.Add(Phase.PhysicsStep, () => deltas.Add(Clock.DeltaTime));

        host.Run(1);

        Assert.Equal(steps, deltas.Count);
        Assert.All(deltas, delta => Assert.Equal(step, delta));
        Assert.Equal(scale * Frame, Clock.DeltaTime, 1e-6);
    }

    [Fact]
    public void AHitchIsMadeUpForInPart()
    {
        var count = 0;
        Loop.Add(Phase.PhysicsStep, () => count++);

        host.Frame(dt: 3);

        // Only 0.25 s of the 3 s reach the game clock, and they hold 12 whole steps of 0.02 s. The
        // unscaled clock keeps all 3.
        Assert.Equal(12, count);
        Assert.Equal(0.25f, Clock.DeltaTime);
        Assert.Equal(3, Clock.UnscaledDeltaTime);
    }

    [Fact]
    public void GameTimeStandsWhileThePlayerIsAwayAndRealTimeGoesOn()
    {
        var notices = new List<bool>();
        host.FocusChanged += notices.Add;
        host.Focus(false);
        host.Run(2);
        Assert.Equal((0, 2), (Clock.Time, MathF.Round(Clock.UnscaledTime, 3)));
        host.Focus(true);
        // Focus that is already there is not told again, so the notices hold a single true.
        host.Focus(true);
        host.Run(1);
        Assert.Equal(1, Clock.Time, 1e-4);
        Assert.Equal([false, true], notices);
    }

    [Fact]
    public void AWaitEndsAtOnceWhenItIsCancelled()
    {
        using var source = new CancellationTokenSource();
        async void Wait()
        {
            try
            {
                await Loop.Delay(10, token: source.Token);
            }
            catch (OperationCanceledException)
            {
                steps.Add("cancelled");
            }
        }
        Wait();
        host.Frame();
        source.Cancel();
        // No frame has run since Cancel, so the waiter must have resumed inside that call.
        Assert.Equal(["cancelled"], steps);
        // Goes past the 10 s of the delay, to show that the cancelled wait does not resume a
        // second time.
        host.Run(11);
        Assert.Single(steps);
    }

    [Fact]
    public void WhoeverFinishesATaskResumesTheWaiterInsideThatCall()
    {
        var answer = new TaskCompletionSource();
        async void Wait()
        {
            await answer.Task;
            steps.Add("resumed");
        }
        Wait();
        answer.SetResult();
        Assert.Equal(["resumed"], steps);
    }

    [Fact]
    public void WorkOfOtherThreadsComesBackToTheLoop()
    {
        var thread = Environment.CurrentManagedThreadId;
        var resumedOn = 0;
        async void Work()
        {
            await Loop.Beside(() => { Thread.Sleep(20); return 1; });
            resumedOn = Environment.CurrentManagedThreadId;
        }
        Work();
        // Frames must run here, because the rest of Work comes back through the loop. 0 means that
        // it has not, since no managed thread has that id.
        host.Until(() => resumedOn != 0);
        Assert.Equal(thread, resumedOn);
    }

    [Fact]
    public void EvenQuickWorkOfOtherThreadsEndsOnlyAfterTheCall()
    {
        // The loop's thread may be held up in the middle of the call, so that the work is done first.
        for (var call = 0; call < 50_000; call++)
            Assert.False(Loop.Beside(static () => 0).IsCompleted, $"call {call}");
        // Lets the loop take in the results still under way before the host is disposed.
        host.Until(() => Loop.WorkBeside == 0);
    }

    [Fact]
    public void FailuresThatNobodyAwaitsAreLogged()
    {
        var lines = new List<string>();
        void Keep(LogLevel level, string text) => lines.Add($"{level} {text}");
        // The event is static and outlives this test, so Keep has to be taken off again. Other
        // lines may arrive as well, hence the search by content below.
        Log.Written += Keep;
        async void Fail()
        {
            // Past this await the exception has no caller to reach; the loop receives it and logs
            // it.
            await Loop.NextFrame();
            throw new InvalidOperationException("the bridge is out");
        }
        Fail();
        host.Frame(3);
        Log.Written -= Keep;
        Assert.Contains(lines, line => line.StartsWith("Error") && line.Contains("the bridge is out"));
    }

    [Fact]
    public void ReactiveTimersRunOnTheLoop()
    {
        var ticks = 0;
        using var real = Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => ticks++);
        var raceTicks = 0;
        using var race = Observable.Interval(TimeSpan.FromSeconds(1), Clock.PhysicsTime).Subscribe(_ => raceTicks++);
        Clock.TimeScale = 0;
        host.Run(3.1);
        Assert.Equal((3, 0), (ticks, raceTicks));
        Clock.TimeScale = 1;
        host.Frame(dt: 2);
        host.Run(1);
        // Real time comes to 3.1 + 2 + 1 = 6.1 s and gives six ticks. Physics time stood still at
        // first, took only 0.25 s of the long frame and then 1 s, so it ticks once.
        Assert.Equal((6, 1), (ticks, raceTicks));
    }

    [Fact]
    public void AnIdleScreenAllocatesNothing()
    {
        var screen = new SceneObject("screen", transform: new RectTransform());
        screen.Add<Canvas>();
        for (var i = 0; i < 20; i++)
            new SceneObject("text", screen.Transform, transform: new RectTransform()).Add<Text>().Text = $"Line {i}";
        var sound = screen.Add<AudioSource>();
        (sound.Clip, sound.Loop) = (AudioClip.FromSamples("hum", new float[1000], Mixer.SampleRate), true);
        sound.Play();
        // Lets what is built on first use come into being before the measurement, which counts
        // only the allocations of this thread.
        host.Frame(100);

        var before = GC.GetAllocatedBytesForCurrentThread();
        host.Frame(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void FramesWithWaitingRoutinesAllocateNothing()
    {
        async void Race()
        {
            // Never ends, so that the measured frames keep resuming the routine and registering
            // its next wait.
            while (true)
            {
                await Loop.PhysicsStep();
                await Loop.NextFrame();
            }
        }
        Race();
        host.Frame(100);

        var before = GC.GetAllocatedBytesForCurrentThread();
        host.Frame(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
