namespace Velmora.Engine.Timing;

/// <summary>
/// Brings every awaited task back to the loop. It is one object for the loop's whole life: only then does a task that is
/// finished on the loop resume its waiter inside that call.
/// </summary>
sealed class LoopContext : SynchronizationContext
{
    readonly Lock gate = new();
    readonly AutoResetEvent arrived = new(false);
    readonly int thread = Environment.CurrentManagedThreadId;
    List<(SendOrPostCallback Callback, object? State)> posted = [];
    List<(SendOrPostCallback Callback, object? State)> running = [];

    public bool IsOnLoop => Environment.CurrentManagedThreadId == thread;

    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (gate)
            posted.Add((callback, state));
        arrived.Set();
    }

    /// <summary>Sleeps for at most so many milliseconds, and runs what is posted meanwhile at once.</summary>
    public void Run(int atMost)
    {
        var end = Environment.TickCount64 + atMost;
        for (var left = atMost; left > 0; left = (int)(end - Environment.TickCount64))
            if (arrived.WaitOne(left))
                Run();
    }

    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (IsOnLoop)
        {
            callback(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Exception? failure = null;
        Post(_ =>
        {
            try
            {
                callback(state);
            }
            catch (Exception error)
            {
                failure = error;
            }
            done.Set();
        }, null);
        done.Wait();
        if (failure != null)
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(failure);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what has been posted until now; what that posts has its turn the next time.</summary>
    public void Run()
    {
        lock (gate)
        {
            if (posted.Count == 0)
                return;
            (posted, running) = (running, posted);
        }
        foreach (var (callback, state) in running)
            try
            {
                callback(state);
            }
            catch (Exception error)
            {
                Log.Error(error, "A task that nobody awaits failed");
            }
        running.Clear();
    }
}
