namespace Velmora.Engine.Device;

/// <summary>Messages that the system shows while the player is elsewhere.</summary>
public interface INotifications
{
    event Action<Notification>? Shown;

    IReadOnlyList<Notification> Scheduled { get; }

    /// <summary>Takes the place of one with the same id.</summary>
    void Schedule(Notification notification);
    void Cancel(string id);
    void CancelAll();
}
