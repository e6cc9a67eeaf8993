/*
 * Turns reminders into platform notifications and logs those that the platform reports as shown.
 * The constructor subscribes to that report and Dispose ends it; disposing does not cancel what is
 * scheduled, which takes ClearAllNotifications.
 */
using Velmora.Engine.Device;

namespace Drayline.Notifications;

/// <summary>Hands reminders to the platform, and tells the log of each.</summary>
public sealed class NotificationService : INotificationService
{
    readonly ILogger _logger = LoggingService.GetLogger<NotificationService>();
    readonly INotifications _platform = Platform.Notifications;
    int _lastId;

    public NotificationService() => _platform.Shown += Received;

    public void ScheduleNotification(NotificationInfo notification, DateTime time)
    {
        _logger.Log("Schedule notification with title: '{0}' on time: '{1}'", notification.Title, time);
        // Ids count up from 1 in each instance, and clearing does not start them again. The time
        // is joined with the clock's present offset, so it must be the player's local time.
        _platform.Schedule(new($"{++_lastId}", notification.Title, notification.Text, new(time, Platform.Clock.Now.Offset))
        {
            IsQuiet = notification.Importance <= Importance.Low,
        });
    }

    public void ClearAllNotifications()
    {
        _logger.Log("Clearing all notifications");
        _platform.CancelAll();
    }

    public void Dispose() => _platform.Shown -= Received;

    void Received(Notification notification) => _logger.Log("Notification received. Id: '{0}'. Title: '{1}'", notification.Id, notification.Title);
}
