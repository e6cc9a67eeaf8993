namespace Drayline.Core;

/// <summary>Counts down to the start in steps of one second of physics time, so it stands while the game does.</summary>
public static class RaceMessagesHelper
{
    static readonly PerHost<Value<int>> _currentCountDown = new(static () => new(0));
    static readonly PerHost<IDisposable?> _countdownDisposable = new();

    /// <summary>0 is the start; -1 once the numbers are gone.</summary>
    public static ReadOnlyReactiveProperty<int> CurrentCountDown => Count;

    static Value<int> Count => _currentCountDown.Value;

    public static void ShowCountDown(int value)
    {
        _countdownDisposable.Value?.Dispose();
        Count.Value = value;
        RaceLinks.Screens.ShowCountDown();
        _countdownDisposable.Value = Observable.Interval(TimeSpan.FromSeconds(1), Platform.Clock.PhysicsTime).Subscribe(static _ => Tick());
    }

    /// <summary>Ends a countdown that nobody needs any more, such as that of a race that was left.</summary>
    public static void StopCountDown()
    {
        if (_countdownDisposable.Value is null)
            return;
        _countdownDisposable.Value.Dispose();
        _countdownDisposable.Value = null;
        RaceLinks.Screens.HideCountDown();
    }

    static void Tick()
    {
        Count.Value--;
        if (Count.Value < 0)
            StopCountDown();
    }
}
