/*
 * Runs the backend's clock from the stamp of the last login, advanced by as much as
 * SigningDateTime has moved since. Until a login brings a stamp, the constructor starts it from
 * the signing time. A tick each second publishes the time, and the reactive count-downs derive
 * from it.
 */
using AWS;

namespace Velmora.Services.ClientServer;

public sealed class Timer : IClientServerTimer
{
    readonly Logging.ILogger _logger = LoggingService.GetLogger<Timer>();
    readonly SerialDisposable _ticks = new();
    readonly SerialDisposable _corrections = new();
    Value<DateTime> _serverTime = new();
    DateTime _serverInitialTime;
    DateTime _clientInitialTime;

    public Timer() => SetInitialServerTime(SigningDateTime.Get.ToUnixTimestamp());

    /// <summary>Nothing in the game uses it today.</summary>
    public ReadOnlyReactiveProperty<DateTime> ServerTimeSecondsInterval => _serverTime;

    /// <summary>
    /// If the backend said 12:00:00 when the client read 11:59:30, a client reading of 11:59:45
    /// means 12:00:15.
    /// </summary>
    DateTime ServerNow => _serverInitialTime + (SigningDateTime.Get - _clientInitialTime);

    public void Initialize() { }

    public void SetInitialServerTime(long timeStamp)
    {
        _clientInitialTime = SigningDateTime.Get;
        _serverInitialTime = TimeHelpers.TimeStampToDataTime(timeStamp);

        // Ends the count-downs handed out so far; whoever shows one must ask for a new one after a
        // login.
        _serverTime.Dispose();
        // The local variable ties each tick to its own value, whatever the field holds later.
        var time = _serverTime = new Value<DateTime>(_serverInitialTime);
        _ticks.Disposable = Observable.Interval(TimeSpan.FromSeconds(1), Platform.Clock.RealTime)
            .Subscribe(_ => time.Value = ServerNow);
        // Skips the pair that the property already holds, so that only later corrections are
        // logged.
        _corrections.Disposable = SigningDateTime.AppliedTimeCorrection.Skip(1).Subscribe(correction =>
            _logger.Log("Correction applied, delta: {0}s", (correction.Current - correction.Previous).TotalSeconds));
    }

    public ReadOnlyReactiveProperty<TimeSpan> GetReactiveDelta(long timeStampTo)
    {
        var to = TimeHelpers.TimeStampToDataTime(timeStampTo);
        // Starts from the last tick, so it can lag up to about a second behind GetDelta, which
        // reads the clock itself.
        return _serverTime.Select(now => to - now).ToReadOnlyReactiveProperty(to - _serverTime.Value);
    }

    public TimeSpan GetDelta(long timeStampTo) => TimeHelpers.TimeStampToDataTime(timeStampTo) - ServerNow;

    public long CalculateAdd(long timeStampDelta) => _serverTime.Value.ToUnixTimestamp() + timeStampDelta;

    public void Dispose()
    {
        _ticks.Dispose();
        _corrections.Dispose();
        _serverTime.Dispose();
    }
}
