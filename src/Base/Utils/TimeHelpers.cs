namespace Velmora.Utils;

public static class DateTimeExtensions
{
    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    /// <summary>Whole seconds since 1970. The clock value counts as UTC whatever its zone mark says.</summary>
    public static int ToUnixTimestamp(this DateTime time) => (int)((time.Ticks - UnixEpoch.Ticks) / TimeSpan.TicksPerSecond);

    /// <summary>Nothing in the game uses it today.</summary>
    public static DateTime SetFullHours(this DateTime time, int hour) => new(time.Year, time.Month, time.Day, hour, 0, 0, time.Kind);

    public static DateTime Max(this DateTime first, DateTime second) => first > second ? first : second;
}

public static class TimeHelpers
{
    /// <summary>The UTC time that many seconds after the start of 1970.</summary>
    public static DateTime TimeStampToDataTime(long timeStamp) => DateTime.UnixEpoch.AddSeconds(timeStamp);
    /// <summary>Nothing in the game uses it today.</summary>
    public static int DataTimeToTimeStamp(DateTime dateTime) => dateTime.ToUnixTimestamp();
}
