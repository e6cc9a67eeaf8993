namespace Velmora.Engine.Device;

public sealed record Notification(string Id, string Title, string Text, DateTimeOffset At);
