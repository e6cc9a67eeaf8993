namespace Drayline.LocalBackend.Documents;

/// <summary>When the seasonal events run: its turns follow each other for ever. Without any, all events sleep.</summary>
sealed class EventCalendar
{
    /// <summary>The first turn begins at midnight UTC of this day, written as 2024-01-01.</summary>
    public DateOnly FirstDay;

    public List<EventTurn> Turns = [];

    public bool Has(SeasonalEvent kind) => Turns.Exists(turn => turn.Event == kind && turn.Days > 0);

    /// <summary>The round that runs at that moment, else the one that is announced.</summary>
    public EventRound? RoundAt(SeasonalEvent kind, int now)
    {
        const int day = RequestContext.DaySeconds;
        var period = Turns.Sum(turn => Math.Max(turn.Days, 0)) * day;
        if (period == 0)
            return null;
        var first = (FirstDay.DayNumber - DateOnly.FromDateTime(DateTime.UnixEpoch).DayNumber) * (long)day;
        var start = first + Math.Max(0, (now - first) / period) * period;
        foreach (var turn in Turns.Concat(Turns).Where(turn => turn.Days > 0))
        {
            var finish = start + turn.Days * day;
            if (turn.Event == kind && now < finish && now >= start - turn.AnnouncedDays * day)
                return new EventRound(kind, (int)start, (int)finish);
            start = finish;
        }
        return null;
    }
}
