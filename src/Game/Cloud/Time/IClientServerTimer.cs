namespace Velmora.Services.ClientServer;

/// <summary>The backend's clock, which all count-downs follow. Stamps are Unix times in whole seconds.</summary>
public interface IClientServerTimer : IService
{
    void SetInitialServerTime(long timeStamp);

    /// <summary>Time left until a stamp, renewed each second; negative once it has passed.</summary>
    ReadOnlyReactiveProperty<TimeSpan> GetReactiveDelta(long timeStampTo);

    /// <summary>Time left until a stamp at this moment.</summary>
    TimeSpan GetDelta(long timeStampTo);

    /// <summary>The stamp that lies so many seconds after the last tick.</summary>
    long CalculateAdd(long timeStampDelta);
}
