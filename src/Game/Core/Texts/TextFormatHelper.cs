namespace Drayline.UI;

/// <summary>Spans of time as the player reads them, such as "2h 05s".</summary>
public static class TextFormatHelper
{
    /// <summary>
    /// The words for days, hours and minutes have changed: write every shown time again.
    /// Nothing in the game uses it today.
    /// </summary>
    public static event Action? TimeTemplatesChanged
    {
        add => Platform.Texts.TextsChanged += value;
        remove => Platform.Texts.TextsChanged -= value;
    }

    public static string GetTimeHhMmSs(TimeSpan time)
    {
        var hours = (int)time.TotalHours;
        return Join(
            hours >= 1 ? Translation.Text("Hours", hours) : "",
            time.Minutes >= 1 ? Translation.Text("Minutes", time.Minutes) : "",
            time.Seconds >= 1 || hours >= 1 || time.Minutes >= 1 ? Seconds(time) : "");
    }

    /// <summary>1d 2h 0m 05s, without leading units that are zero. One in the middle stays, as "4h 55s" reads like minutes.</summary>
    public static string GetTimeDdHhMmSs(TimeSpan time)
    {
        var days = (int)time.TotalDays;
        return Join(
            days >= 1 ? Translation.Text("Days", days) : "",
            time.TotalHours >= 1 ? Translation.Text("Hours", time.Hours) : "",
            time.TotalMinutes >= 1 ? Translation.Text("Minutes", time.Minutes) : "",
            time.TotalSeconds >= 1 ? Seconds(time) : "");
    }

    /// <summary>A length that does not run, so without the seconds when there are none: "10m".</summary>
    public static string GetDuration(TimeSpan time) => Join(
        time.TotalHours >= 1 ? Translation.Text("Hours", (int)time.TotalHours) : "",
        time.Minutes >= 1 ? Translation.Text("Minutes", time.Minutes) : "",
        time.Seconds >= 1 ? Translation.Text("Seconds", time.Seconds) : "");

    public static string GetTimeMmSsMs(TimeSpan time)
    {
        var minutes = (int)time.TotalMinutes;
        return Join(
            minutes >= 1 ? Translation.Text("Minutes", minutes) : "",
            minutes >= 1 || time.Seconds >= 1 ? Seconds(time) : "",
            time.Milliseconds >= 1 ? Translation.Text("Milliseconds", time.Milliseconds) : "");
    }

    /// <summary>01:02:05, without leading units that are zero.</summary>
    public static string GetTimeHhMmSsWithColons(TimeSpan time)
    {
        var hours = (int)time.TotalHours;
        return (hours >= 1 ? $"{hours:00}:" : "") + (hours >= 1 || time.Minutes >= 1 ? $"{time.Minutes:00}:" : "") + $"{time.Seconds:00}";
    }

    static string Seconds(TimeSpan time) => Translation.Text("Seconds", time.Seconds.ToString("00"));
    static string Join(params string[] parts) => string.Join(' ', parts).Trim();
}
