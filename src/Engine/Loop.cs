using R3;
using Velmora.Engine.Scenes;
using Velmora.Engine.Timing;

namespace Velmora.Engine;

/// <summary>
/// One thread, one frame after the other, each in the order of <see cref="Phase"/>. Everything that is awaited resumes here.
/// </summary>
public sealed class Loop : IDisposable
{
    static readonly int PhaseCount = Enum.GetValues<Phase>().Length;

    readonly LoopClock clock;
    readonly LoopContext context = new();
    readonly SynchronizationContext? outerContext = SynchronizationContext.Current;
    readonly List<Action>[] services = NewLists<Action>();
    readonly List<Wait>[] waits = NewLists<Wait>();
    readonly FrameSource[] frames;

    static List<T>[] NewLists<T>() => [.. Enumerable.Range(0, PhaseCount).Select(_ => new List<T>())];

    /// <param name="now">The date of a computer or of a test.</param>
    public Loop(Func<DateTimeOffset> now)
    {
        clock = new LoopClock(now);
        frames = [.. Enumerable.Range(0, PhaseCount).Select(_ => new FrameSource(clock))];
        SynchronizationContext.SetSynchronizationContext(context);
        ObservableSystem.DefaultTimeProvider = clock.RealTime;
        ObservableSystem.DefaultFrameProvider = Frames(Phase.Update);
        ObservableSystem.RegisterUnhandledExceptionHandler(static error => Log.Error(error, "A subscriber failed"));
        TaskScheduler.UnobservedTaskException += LogUnobserved;
    }

    public IClock Clock => clock;

    /// <summary>While the player is elsewhere game time stands and real time goes on.</summary>
    public bool IsHeld { get => clock.IsHeld; set => clock.IsHeld = value; }

    public bool IsOnLoop => context.IsOnLoop;

    /// <summary>Calls a service of the engine in each frame, in the order of registration.</summary>
    public IDisposable Add(Phase phase, Action service)
    {
        services[(int)phase].Add(service);
        return Disposable.Create((services[(int)phase], service), static s => s.Item1.Remove(s.service));
    }

    /// <summary>Runs an action after the present call has returned, at the latest in the next frame. Any thread may call it.</summary>
    public void Post(Action action) => context.Post(static o => ((Action)o!)(), action);

    /// <summary>Work of other threads that the game waits for. A test's clock stands until it is done.</summary>
    public int WorkBeside { get; private set; }

    /// <summary>
    /// Reads or computes something on another thread, while frames go on. However quick the work is, it ends after this call has
    /// returned, so whoever keeps the task may clear it when it is done.
    /// </summary>
    public async Task<T> Beside<T>(Func<T> work, CancellationToken token = default)
    {
        WorkBeside++;
        try
        {
            return await Task.Run(work, token).ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);
        }
        finally
        {
            WorkBeside--;
        }
    }

    /// <summary>The given phase of the next frame.</summary>
    public ValueTask NextFrame(Phase phase = Phase.Update, CancellationToken token = default) =>
        Start(phase, clock.FrameCount + 1, null, 0, null, token);

    /// <summary>The next time the phase is reached, which may be in this frame.</summary>
    public ValueTask Next(Phase phase, CancellationToken token = default) => Start(phase, 0, null, 0, null, token);

    public ValueTask EndOfFrame(CancellationToken token = default) => Next(Phase.EndOfFrame, token);
    public ValueTask PhysicsStep(CancellationToken token = default) => Next(Phase.PhysicsStep, token);

    /// <summary>Seconds of game time, or of another of the clock's times. A delay of 0 lasts one frame.</summary>
    public ValueTask Delay(double seconds, TimeProvider? time = null, CancellationToken token = default)
    {
        var counted = time as LoopTime ?? (time == null ? clock.Game
            : throw new ArgumentException("A delay follows one of the times of this loop's clock.", nameof(time)));
        return Start(Phase.Update, clock.FrameCount + 1, counted, counted.Seconds + seconds, null, token);
    }

    /// <summary>Until a test holds; it is asked once a frame.</summary>
    public ValueTask Until(Func<bool> test, Phase phase = Phase.Update, CancellationToken token = default) =>
        Start(phase, 0, null, 0, test, token);

    /// <summary>For R3: its frame operators run in that phase.</summary>
    public FrameProvider Frames(Phase phase) => frames[(int)phase];

    ValueTask Start(Phase phase, int notBefore, LoopTime? time, double due, Func<bool>? test, CancellationToken token)
    {
        var (wait, task) = Wait.Start(context, notBefore, time, due, test, token);
        waits[(int)phase].Add(wait);
        return task;
    }

    /// <summary>Runs one whole frame that lasted so many real seconds.</summary>
    public void Frame(double seconds, SceneWorld world)
    {
        clock.BeginFrame(seconds);
        context.Run();
        Run(Phase.Input);
        while (clock.BeginStep())
        {
            world.RunPhysicsStep();
            clock.Physics.RunTimers();
            Run(Phase.PhysicsStep);
            clock.EndStep();
        }
        Run(Phase.BeforeUpdate);
        world.RunUpdates();
        clock.Real.RunTimers();
        clock.Game.RunTimers();
        Run(Phase.Update);
        Run(Phase.Animation);
        world.RunLateUpdates();
        for (var phase = Phase.LateUpdate; phase <= Phase.EndOfFrame; phase++)
            Run(phase);
        world.DestroyDoomed();
    }

    /// <summary>
    /// The player looks at a loading screen: frames follow each other without waiting for the display, and where the processor
    /// draws, it draws few of them.
    /// </summary>
    public bool IsHurried { get; set; }

    /// <summary>The time between two frames: what other threads finish meanwhile goes on at once.</summary>
    public void Rest(int milliseconds) => context.Run(milliseconds);

    void Run(Phase phase)
    {
        var called = services[(int)phase];
        for (var i = 0; i < called.Count; i++)
            try
            {
                called[i]();
            }
            catch (Exception error)
            {
                Log.Error(error, $"{phase} of a frame");
            }
        frames[(int)phase].Run();
        EndWaits(waits[(int)phase]);
        context.Run();
    }

    void EndWaits(List<Wait> waiting)
    {
        // A routine that waits for the same phase again is put behind and has its turn the next time.
        var count = waiting.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var wait = waiting[i];
            if (wait.Check(clock.FrameCount))
                wait.Unlist();
            else
                waiting[kept++] = wait;
        }
        if (kept < count)
            waiting.RemoveRange(kept, count - kept);
    }

    static void LogUnobserved(object? sender, UnobservedTaskExceptionEventArgs failure)
    {
        Log.Error(failure.Exception, "A task that nobody awaits failed");
        failure.SetObserved();
    }

    public void Dispose()
    {
        TaskScheduler.UnobservedTaskException -= LogUnobserved;
        SynchronizationContext.SetSynchronizationContext(outerContext);
    }
}
