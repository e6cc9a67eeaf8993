namespace Velmora.Engine.Device;

/// <summary>Messages that the system shows while the game does not run.</summary>
public interface INotifications
{
    IReadOnlyList<Notification> Scheduled { get; }

    /// <summary>Takes the place of one with the same id.</summary>
    void Schedule(Notification notification);
    void Cancel(string id);
    void CancelAll();
}
