namespace Drayline.Events;

/// <summary>What the log tells of an event's contents: nothing, unless a tool of the developers writes them.</summary>
public static class EventText
{
    public static Func<IEvent, string> Of { get; set; } = static _ => "{...}";
}
