/*
 * Implements a pooled, awaitable wait that ends by frame, time and test, or by cancellation. Start
 * hands out the wait for the loop's list together with a ValueTask for the waiter. Check or Cancel
 * leads to End, which resumes the waiter; the waiter then collects the outcome through GetResult.
 * Only when the wait is both read and unlisted does Recycle put it back into the pool, under a new
 * version that shuts out old tasks and late cancellations.
 */
using System.Threading.Tasks.Sources;

namespace Velmora.Engine.Timing;

/// <summary>
/// One wait of a routine for the loop. Waits are used again after their end, so a race that waits in every frame allocates
/// nothing. All of them resume on the loop, inside the phase that ends them.
/// </summary>
sealed class Wait : IValueTaskSource
{
    /// <summary>
    /// Marks an ended wait by taking the place of the continuation; it is compared by reference and
    /// never needs to run.
    /// </summary>
    static readonly Action<object?> Ended = static _ => { };
    static readonly Stack<Wait> Pool = new();

    Action<object?>? continuation;
    object? state;
    ExecutionContext? flow;
    CancellationTokenRegistration cancellation;
    CancellationToken token;
    LoopContext context = null!;
    Exception? failure;
    short version;
    bool isCancelled, isListed, isRead;

    LoopTime? time;
    double due;
    Func<bool>? test;
    int notBefore;

    public static (Wait Wait, ValueTask Task) Start(LoopContext context, int notBefore, LoopTime? time, double due, Func<bool>? test,
        CancellationToken token)
    {
        Wait? wait;
        lock (Pool)
            if (!Pool.TryPop(out wait))
                wait = new Wait();
        wait.context = context;
        wait.notBefore = notBefore;
        wait.time = time;
        wait.due = due;
        wait.test = test;
        wait.token = token;
        wait.isListed = true;
        // Comes after the fields are set, because a token that is already cancelled calls Cancel
        // at once, and that needs the context.
        if (token.CanBeCanceled)
            wait.cancellation = token.UnsafeRegister(static (o, _) => ((Wait)o!).Cancel(), wait);
        return (wait, new ValueTask(wait, wait.version));
    }

    bool IsEnded => ReferenceEquals(continuation, Ended) || isCancelled || isRead;

    /// <summary>Ends the wait when its time has come.</summary>
    /// <returns>Whether it has ended.</returns>
    public bool Check(int frame)
    {
        if (IsEnded)
            return true;
        // Without a time only the frame counts. The small allowance lets a wait end on time
        // although summed frame times fall slightly short.
        if (frame < notBefore || (time != null && time.Seconds + 1e-6 < due))
            return false;
        try
        {
            // No test gives null, not false, so the wait ends. A test that throws ends it too, and
            // GetResult throws the error to the waiter.
            if (test?.Invoke() == false)
                return false;
        }
        catch (Exception error)
        {
            failure = error;
        }
        End();
        return true;
    }

    /// <summary>The loop has taken the wait off its list.</summary>
    public void Unlist()
    {
        isListed = false;
        Recycle();
    }

    void Cancel()
    {
        if (context.IsOnLoop)
            CancelNow(version);
        else
            CancelLater(version);
    }

    /// <summary>
    /// The version is taken now: when the post runs, the wait may already serve someone else, and
    /// CancelNow then ignores it.
    /// </summary>
    void CancelLater(short cancelled) => context.Post(_ => CancelNow(cancelled), null);

    void CancelNow(short cancelled)
    {
        if (cancelled != version || IsEnded)
            return;
        isCancelled = true;
        End();
    }

    void End()
    {
        var waiter = continuation;
        // Set before the waiter runs, since the waiter usually calls GetResult at once, which
        // accepts only an ended wait.
        continuation = Ended;
        if (waiter == null)
            return;
        var argument = state;
        state = null;
        if (flow is { } captured)
        {
            flow = null;
            Resume(captured, waiter, argument);
        }
        else
            waiter(argument);
    }

    // Apart from their callers, so that these pay for a closure only when one is needed.
    static void Resume(ExecutionContext captured, Action<object?> waiter, object? argument) =>
        ExecutionContext.Run(captured, _ => waiter(argument), null);

    void ResumeLater(Action<object?> waiter, object? argument) => context.Post(_ => waiter(argument), null);

    public ValueTaskSourceStatus GetStatus(short token)
    {
        RequireCurrent(token);
        return !ReferenceEquals(continuation, Ended) ? ValueTaskSourceStatus.Pending
            : isCancelled ? ValueTaskSourceStatus.Canceled
            : failure != null ? ValueTaskSourceStatus.Faulted
            : ValueTaskSourceStatus.Succeeded;
    }

    public void OnCompleted(Action<object?> waiter, object? waiterState, short token, ValueTaskSourceOnCompletedFlags flags)
    {
        RequireCurrent(token);
        if (ReferenceEquals(continuation, Ended))
        {
            // The wait ended before the waiter signed up, so End had nobody to call; posting still
            // resumes it on the loop.
            ResumeLater(waiter, waiterState);
            return;
        }
        if ((flags & ValueTaskSourceOnCompletedFlags.FlowExecutionContext) != 0)
            flow = ExecutionContext.Capture();
        state = waiterState;
        continuation = waiter;
    }

    public void GetResult(short token)
    {
        RequireCurrent(token);
        if (!ReferenceEquals(continuation, Ended))
            throw new InvalidOperationException("The wait has not ended. Await it instead.");
        // Copied first, because Recycle may clear these fields and hand the object to another
        // wait.
        var (cancelled, by, error) = (isCancelled, this.token, failure);
        isRead = true;
        Recycle();
        if (cancelled)
            throw new OperationCanceledException(by);
        if (error != null)
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(error);
    }

    void RequireCurrent(short token)
    {
        if (token != version)
            throw new InvalidOperationException("A wait can be awaited only once.");
    }

    void Recycle()
    {
        // Reading and unlisting come in either order, and the later one recycles. A waiter resumed
        // within Check reads while the wait is still listed, so Unlist finishes the job.
        if (isListed || !isRead)
            return;
        // Waits for a Cancel still running on another thread, so that it cannot pick up the
        // version of the next use.
        cancellation.Dispose();
        cancellation = default;
        token = default;
        continuation = null;
        state = null;
        failure = null;
        time = null;
        test = null;
        isCancelled = isRead = false;
        version++;
        lock (Pool)
            Pool.Push(this);
    }
}
