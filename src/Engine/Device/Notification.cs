namespace Velmora.Engine.Device;

public sealed record Notification(string Id, string Title, string Text, DateTimeOffset At)
{
    /// <summary>It may be shown without a sound, or only in a list.</summary>
    public bool IsQuiet { get; init; }
}
