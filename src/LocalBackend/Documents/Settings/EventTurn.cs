namespace Drayline.LocalBackend.Documents;

enum SeasonalEvent
{
    Wheel,
    Festival,
}

/// <summary>One entry of the <see cref="EventCalendar"/>.</summary>
sealed class EventTurn
{
    public SeasonalEvent Event;
    public int Days;

    /// <summary>So long before its start the players hear of it.</summary>
    public int AnnouncedDays;
}

/// <summary>A turn at its place in time, in Unix seconds.</summary>
readonly record struct EventRound(SeasonalEvent Event, int Start, int Finish)
{
    public string Id => $"{Event}-{Start}";
}
