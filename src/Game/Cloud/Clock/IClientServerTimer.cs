namespace Velmora.Services.ClientServer;

/// <summary>The backend's clock. All count-downs run on it, so a changed device clock gains nothing. Stamps are Unix seconds.</summary>
public interface IClientServerTimer : IService
{
    void SetInitialServerTime(long timeStamp);

    /// <summary>Time left to a stamp; changes once a second until the next login or the timer's end.</summary>
    ReadOnlyReactiveProperty<TimeSpan> GetReactiveDelta(long timeStampTo);

    /// <summary>Time left to a stamp at this very moment; negative once it has passed.</summary>
    TimeSpan GetDelta(long timeStampTo);

    /// <summary>The stamp that lies so many seconds after the last tick.</summary>
    long CalculateAdd(long timeStampDelta);
}
