using Velmora.Services.ClientServer;

namespace Drayline.MVVM.Models;

/// <summary>The backend stores moments; screens show how long it is until then. Each result ends what it was given for.</summary>
public static class CountDowns
{
    const int SecondsBetweenQuestions = 10;

    /// <summary>A begun second counts, and nothing is less than 0.</summary>
    public static int WholeSeconds(this TimeSpan left) => (int)Math.Clamp(Math.Ceiling(left.TotalSeconds), 0, int.MaxValue);

    /// <summary>Tells the time left at once and every second. Each stamp starts anew, also one that is the same as before.</summary>
    public static IDisposable CountDown(this IClientServerTimer clock, ReadOnlyReactiveProperty<int> stamps, Action<TimeSpan> show)
    {
        var running = new SerialDisposable();
        return Disposable.Combine(running, stamps.Subscribe(stamp =>
        {
            var left = clock.GetReactiveDelta(stamp);
            var shown = Disposable.Combine(left, left.Subscribe(show));
            // Whoever was told may have moved the stamp at once; then the next count-down runs already.
            if (stamps.Value == stamp)
                running.Disposable = shown;
            else
                shown.Dispose();
        }));
    }

    /// <summary>The same towards a moment that stays.</summary>
    public static IDisposable CountDown(this IClientServerTimer clock, int stamp, Action<TimeSpan> show)
    {
        var left = clock.GetReactiveDelta(stamp);
        return Disposable.Combine(left, left.Subscribe(show));
    }

    /// <summary>Asks whenever a day begins on the server's clock.</summary>
    public static IDisposable AskEachDay(this IClientServerTimer clock, Action ask)
    {
        var sinceEpoch = clock.GetReactiveDelta(0);
        return Disposable.Combine(sinceEpoch, sinceEpoch.Select(static time => time.Days).DistinctUntilChanged().Skip(1).Subscribe(_ => ask()));
    }

    /// <summary>Asks when the moment comes, and then every ten seconds: the backend's new day may begin a little later.</summary>
    public static IDisposable AskWhenDue(this IClientServerTimer clock, int stamp, Action ask)
    {
        var left = clock.GetReactiveDelta(stamp);
        return Disposable.Combine(left, left.Pairwise().Subscribe(tick =>
        {
            var isTime = tick.Previous > TimeSpan.Zero
                || Math.Abs((long)tick.Current.TotalSeconds) % SecondsBetweenQuestions == SecondsBetweenQuestions - 1;
            if (isTime && tick.Current <= TimeSpan.Zero)
                ask();
        }));
    }
}
