namespace Drayline.Core;

/// <summary>Counts down to the start in steps of one second of physics time, so it stands while the game does.</summary>
public static class RaceMessagesHelper
{
    static readonly Value<int> _currentCountDown = new(0);
    static IDisposable? _countdownDisposable;

    /// <summary>0 is the start; -1 once the numbers are gone.</summary>
    public static ReadOnlyReactiveProperty<int> CurrentCountDown => _currentCountDown;

    public static void ShowCountDown(int value)
    {
        _countdownDisposable?.Dispose();
        _currentCountDown.Value = value;
        RaceLinks.Screens.ShowCountDown();
        _countdownDisposable = Observable.Interval(TimeSpan.FromSeconds(1), Platform.Clock.PhysicsTime).Subscribe(static _ => Tick());
    }

    /// <summary>Ends a countdown that nobody needs any more, such as that of a race that was left.</summary>
    public static void StopCountDown()
    {
        if (_countdownDisposable is null)
            return;
        _countdownDisposable.Dispose();
        _countdownDisposable = null;
        RaceLinks.Screens.HideCountDown();
    }

    static void Tick()
    {
        _currentCountDown.Value--;
        if (_currentCountDown.Value < 0)
            StopCountDown();
    }
}
