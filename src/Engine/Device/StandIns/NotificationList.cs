using System.Text.Json;

namespace Velmora.Engine.Device.StandIns;

/// <summary>Keeps the messages that a phone would show. They can be read, and survive a restart.</summary>
public sealed class NotificationList : INotifications
{
    const string Key = "Notifications";

    readonly List<Notification> scheduled = Read();

    public IReadOnlyList<Notification> Scheduled => scheduled;

    public void Schedule(Notification notification)
    {
        scheduled.RemoveAll(other => other.Id == notification.Id);
        scheduled.Add(notification);
        Keep();
    }

    public void Cancel(string id)
    {
        if (scheduled.RemoveAll(notification => notification.Id == id) > 0)
            Keep();
    }

    public void CancelAll()
    {
        scheduled.Clear();
        Keep();
    }

    void Keep()
    {
        Platform.Store.Write(Key, JsonSerializer.Serialize(scheduled));
        Platform.Store.Flush();
    }

    static List<Notification> Read()
    {
        try
        {
            return Platform.Store.Read(Key) is { } text ? JsonSerializer.Deserialize<List<Notification>>(text) ?? [] : [];
        }
        catch (JsonException error)
        {
            Log.Warn($"The list of notifications was damaged and begins anew: {error.Message}");
            return [];
        }
    }
}
