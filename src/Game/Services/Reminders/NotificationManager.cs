/*
 * Plans reminders when the application pauses and clears them when it resumes. Initialize
 * subscribes to both events and Dispose takes that back. A pause reads the player's state at that
 * moment: an unfinished tutorial gives a single reminder, otherwise gifts and deliveries are gone
 * through. They all end in Schedule, which turns a delay into a time, drops what is already due,
 * and can move the rest to a better hour.
 */
using Drayline.MVVM.Models;
using Drayline.Store.Deliveries;

namespace Drayline.Notifications;

/// <summary>When the player turns to something else, plans what shall call them back. Coming back cancels it all.</summary>
public sealed class NotificationManager(IApplicationHandler handler, IPlayerModelService player) : INotificationManager
{
    const int LowFuel = 5;

    static readonly TimeSpan _missedAfter = TimeSpan.FromMinutes(5), _tutorialAfter = TimeSpan.FromHours(4);

    readonly ILogger _logger = LoggingService.GetLogger<NotificationManager>();
    readonly NotificationService _service = new();

    public void Initialize()
    {
        handler.ApplicationPaused += _OnApplicationPaused;
        handler.ApplicationResumed += _OnApplicationResumed;
    }

    public void Dispose()
    {
        _logger.Log("Dispose");
        handler.ApplicationPaused -= _OnApplicationPaused;
        handler.ApplicationResumed -= _OnApplicationResumed;
        _service.Dispose();
    }

    /// <summary>The next moment at which people have time for a game: 9 to 11, 12 to 14, 18 to 21.</summary>
    public static DateTime CalculateScheduleTime(DateTime time)
    {
        // By example: 10:15 stays, 11:30 waits for 12:00, 16:00 for 18:00, and 21:05 for 9:00 on
        // the next day, as 24 + 9 hours are added to midnight.
        var earliest = time.Date.AddHours(time.Hour switch { < 11 => 9, < 14 => 12, < 21 => 18, _ => 24 + 9 });
        return time > earliest ? time : earliest;
    }

    void _OnApplicationPaused()
    {
        _logger.Log("Application paused");
        // Until a profile is applied there is no player's state to plan from.
        if (!player.IsProfileApplied.CurrentValue)
            return;
        if (!PlayerPreferencesSingleton.Instance.NotificationsEnabled.Value)
            _logger.Log("Notifications switched off by preferences.");
        else if (!Managers.Tutorial.IsFinished.CurrentValue)
            Schedule(Notifications.TutorialNotFinished, _tutorialAfter, useThreshold: true);
        else
        {
            ScheduleGifts();
            ScheduleDeliveries();
        }
    }

    void _OnApplicationResumed()
    {
        _logger.Log("Application resumed");
        // Each pause plans the whole set anew and under new ids, so the former set has to go or
        // reminders would come twice.
        _service.ClearAllNotifications();
    }

    void ScheduleGifts()
    {
        var toChest = player.SecondsToNextFreeChest.CurrentValue;
        Schedule(Notifications.FreeChest, TimeSpan.FromSeconds(toChest), useThreshold: true);
        // Below one second the chest is ready, and Schedule has just dropped its reminder. This
        // one takes its place, so one of the two is planned, not both.
        if (toChest < 1)
            Schedule(Notifications.FreeChestMissed, _missedAfter);
        var reward = player.DailyRewardModel;
        // Rounded up because Schedule cuts fractions off: 0.4 seconds become 1 and are still
        // planned, and 90.2 become 91, so the reminder does not come too early.
        Schedule(Notifications.DailyReward, TimeSpan.FromSeconds(Math.Ceiling(reward.Next.CurrentValue.TotalSeconds)), useThreshold: true);
        if (reward.Available.CurrentValue)
            Schedule(Notifications.DailyRewardMissed, _missedAfter);
        Schedule(Notifications.DailyRace, TimeSpan.FromSeconds(player.DailyRaceModel.SecondsToNext.CurrentValue), useThreshold: true);
        // The limit itself counts as low: 5 plans the reminder, 6 does not. It comes when the tank
        // is full, whatever the hour.
        if (player.Fuel.CurrentValue <= LowFuel)
            Schedule(Notifications.FuelFull, TimeSpan.FromSeconds(player.SecondsToMaxFuel.CurrentValue));
    }

    void ScheduleDeliveries()
    {
        var deliveries = Managers.Deliveries;
        // Each awaited truck gets a reminder of its own, at the time of its arrival and not at a
        // better hour.
        foreach (var (truck, delivery) in deliveries.TruckDeliveries)
            if (IsAwaited(delivery))
                Schedule(Notifications.TruckDelivered(truck.CarName), delivery.DeliveryTimer.CurrentValue);

        // Upgrades come by the handful: the first one speaks for all.
        foreach (var ((truck, component), delivery) in deliveries.ComponentsDeliveries
            .Where(static upgrade => IsAwaited(upgrade.Value))
            .OrderBy(static upgrade => upgrade.Value.DeliveryTimer.CurrentValue).Take(1))
            Schedule(Notifications.ComponentDelivered(truck.CarName, component), delivery.DeliveryTimer.CurrentValue);
    }

    /// <summary>In its last minutes it can be had at once for nothing, so nobody leaves to wait for it.</summary>
    static bool IsAwaited(Delivery delivery) => delivery.SkipGoldPrice.CurrentValue > 0;

    /// <param name="useThreshold">It can wait for a good time of the day.</param>
    void Schedule(NotificationInfo notification, TimeSpan delay, bool useThreshold = false)
    {
        // The fraction is cut off, so 0.9 seconds become 0 and are dropped, as are zero and
        // negative delays.
        var secondsToFinish = (int)delay.TotalSeconds;
        if (secondsToFinish < 1)
            return;
        var now = Platform.Clock.Now.DateTime;
        var finished = now.AddSeconds(secondsToFinish);
        // The good hour is sought from the end of the delay, not from now: four hours after 16:30
        // is 20:30 and stays, four hours after 18:00 is 22:00 and moves to 9:00 the next day.
        var scheduled = useThreshold ? CalculateScheduleTime(finished) : finished;
        _logger.Log("Notification '{0}' scheduler. Seconds to finish: '{1}'. Now: '{2}'. Finished: '{3}'. Schedule on: '{4}'",
            notification.Title, secondsToFinish, now, finished, scheduled);
        _service.ScheduleNotification(notification, scheduled);
    }
}
