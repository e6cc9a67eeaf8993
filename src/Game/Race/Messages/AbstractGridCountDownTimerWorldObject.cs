namespace Drayline.UI.WorldObjects;

/// <summary>A board at the start that counts down. It is silent, as the numbers over the line have the sound already.</summary>
public abstract class AbstractGridCountDownTimerWorldObject : Component
{
    Subject<int>? _playObservable;
    IDisposable? _ticks;

    /// <summary>The value that is shown; 0 is "GO".</summary>
    public int CurrentTime { get; private set; }

    /// <summary>Seconds from the start of the show to its first value.</summary>
    protected virtual float TimerDelay => 0;

    /// <summary>Tells each value as it is shown, and completes with 0. A second call takes the place of the first.</summary>
    public Observable<int> StartCountDownTimer(int value)
    {
        Stop();
        var values = _playObservable = new();
        var next = CurrentTime = value;
        OnStarted();
        // In the steps of the physics, as the race counts.
        _ticks = Observable.Timer(TimeSpan.FromSeconds(TimerDelay), TimeSpan.FromSeconds(1), Platform.Clock.PhysicsTime).Subscribe(_ =>
        {
            CurrentTime = next--;
            OnValue();
            values.OnNext(CurrentTime);
            if (CurrentTime <= 0)
                Stop();
        });
        return values;
    }

    protected abstract void OnStarted();

    protected virtual void OnValue() { }

    protected override void OnDestroy() => Stop();

    void Stop()
    {
        _ticks?.Dispose();
        _playObservable?.OnCompleted();
        (_ticks, _playObservable) = (null, null);
    }
}
