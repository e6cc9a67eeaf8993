using R3;

namespace Velmora.Engine.Device.StandIns;

/// <summary>Keeps messages until their time has come. They live in the running game only: nothing comes after its end.</summary>
/// <param name="show">Brings one before the player's eyes.</param>
public sealed class NotificationList(Action<Notification>? show = null) : INotifications
{
    readonly List<Notification> scheduled = [];
    IDisposable? watch;

    public event Action<Notification>? Shown;

    public IReadOnlyList<Notification> Scheduled => scheduled;

    public void Schedule(Notification notification)
    {
        Cancel(notification.Id);
        scheduled.Add(notification);
        // By the date, and not by one long timer: that would stand while the computer sleeps.
        watch ??= Observable.Interval(TimeSpan.FromSeconds(1), Platform.Clock.RealTime).Subscribe(_ => ShowDue());
    }

    public void Cancel(string id) => scheduled.RemoveAll(notification => notification.Id == id);

    public void CancelAll()
    {
        scheduled.Clear();
        watch?.Dispose();
        watch = null;
    }

    void ShowDue()
    {
        foreach (var due in scheduled.FindAll(static notification => notification.At <= Platform.Clock.Now))
        {
            scheduled.Remove(due);
            show?.Invoke(due);
            Shown?.Invoke(due);
        }
    }
}
