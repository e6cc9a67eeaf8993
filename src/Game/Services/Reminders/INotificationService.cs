namespace Drayline.Notifications;

public interface INotificationService : IDisposable
{
    /// <param name="time">On the player's clock.</param>
    void ScheduleNotification(NotificationInfo notification, DateTime time);

    void ClearAllNotifications();
}
