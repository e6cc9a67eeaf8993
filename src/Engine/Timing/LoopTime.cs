namespace Velmora.Engine.Timing;

/// <summary>
/// A clock that moves only when the loop moves it. Its timers call back on the loop: R3 and cancellation time-outs take it.
/// </summary>
public sealed class LoopTime(Func<DateTimeOffset> now) : TimeProvider
{
    // After a long stand-still a periodic timer makes up for a few ticks, then starts afresh.
    const int MostTicksMadeUp = 10;

    readonly List<Timer> timers = [];
    readonly Lock gate = new();

    /// <summary>Seconds since the start.</summary>
    public double Seconds { get; private set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => (long)(Seconds * TimeSpan.TicksPerSecond);
    public override DateTimeOffset GetUtcNow() => now().ToUniversalTime();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    internal void Advance(double seconds) => Seconds += seconds;

    internal void RunTimers()
    {
        // A timer that a callback adds has its first turn in the next frame.
        int count;
        lock (gate)
            count = timers.Count;
        for (var i = 0; i < count; i++)
            timers[i].Run();
        lock (gate)
            for (var i = timers.Count - 1; i >= 0; i--)
                if (!timers[i].IsSet)
                {
                    timers[i].IsListed = false;
                    timers.RemoveAt(i);
                }
    }

    sealed class Timer(LoopTime time, TimerCallback callback, object? state) : ITimer
    {
        double due = double.PositiveInfinity;
        double period = double.PositiveInfinity;

        public bool IsListed { get; set; }
        public bool IsSet => due < double.PositiveInfinity;

        public bool Change(TimeSpan dueTime, TimeSpan newPeriod)
        {
            lock (time.gate)
            {
                due = dueTime < TimeSpan.Zero ? double.PositiveInfinity : time.Seconds + dueTime.TotalSeconds;
                period = newPeriod <= TimeSpan.Zero ? double.PositiveInfinity : newPeriod.TotalSeconds;
                if (IsSet && !IsListed)
                {
                    IsListed = true;
                    time.timers.Add(this);
                }
            }
            return true;
        }

        public void Run()
        {
            for (var ticks = 0; due <= time.Seconds; ticks++)
            {
                due = ticks < MostTicksMadeUp ? due + period : time.Seconds + period;
                try
                {
                    callback(state);
                }
                catch (Exception error)
                {
                    Log.Error(error, "A timer failed");
                }
            }
        }

        public void Dispose() => due = double.PositiveInfinity;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
