/*
 * Checks when reminders are told, which ones are planned while the game is out of sight, and that
 * they vanish when the player returns. The first test calls the time calculation alone. The others
 * move the window's focus and minimised state and read the list of the notification service. The
 * clock is driven by frames, so hours of waiting take one call.
 */
using System.Globalization;
using Drayline.Core;
using Drayline.Notifications;
using Velmora.Engine;
using Velmora.Engine.Device;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class ReminderTests : PlayerFixture
{
    static readonly string[] Kinds =
        ["FreeChest", "FreeChestMissed", "DailyReward", "DailyRewardMissed", "DailyRace", "FuelFull", "TruckDelivered", "ComponentDelivered"];

    /// <summary>
    /// Times that are kept lie in spans beginning at 9, 12 and 18 o'clock; others move to the next
    /// beginning. "1.09:00" is a day and nine hours, thus nine the next morning.
    /// </summary>
    [Theory]
    [InlineData("00:30", "09:00")]
    [InlineData("08:59", "09:00")]
    [InlineData("10:30", "10:30")]
    [InlineData("11:00", "12:00")]
    [InlineData("14:00", "18:00")]
    [InlineData("18:45", "18:45")]
    [InlineData("21:00", "1.09:00")]
    public void AReminderWaitsForAGoodTimeOfTheDay(string ready, string told)
    {
        var day = new DateTime(2024, 3, 5);
        Assert.Equal(day + TimeSpan.Parse(told, CultureInfo.InvariantCulture),
            NotificationManager.CalculateScheduleTime(day + TimeSpan.Parse(ready, CultureInfo.InvariantCulture)));
    }

    [Fact]
    public void TheMinimisedGameTellsOnceOfTheTruckInThePlayersLanguage()
    {
        Begin(CareerPoint.Rich);
        var (game, notifications) = (Player.Game, Platform.Notifications);
        game.Minimise(true);
        // Notifications are not enabled yet, so minimising plans nothing.
        Assert.Empty(notifications.Scheduled);
        game.Minimise(false);

        Preferences.NotificationsEnabled.Value = true;
        Platform.Texts.CurrentLanguage = "German";
        for (var changes = 0; changes < 100; changes++)
        {
            game.Focus(false);
            // Every third round loses the focus and is minimised too; the two together must not
            // plan a reminder twice.
            game.Minimise(changes % 3 == 0);
            Assert.Distinct(notifications.Scheduled.Select(reminder => reminder.Text));
            Assert.NotEmpty(notifications.Scheduled);
            game.Minimise(false);
            game.Focus(true);
            Assert.Empty(notifications.Scheduled);
        }

        game.Focus(false);
        // Names and numbers are filled into the messages, so only the part after the last
        // placeholder is compared to find the kind.
        Assert.Equal(
            ["DailyRace", "DailyReward", "FreeChestMissed", "TruckDelivered"],
            notifications.Scheduled.Select(reminder => Kinds.Single(kind =>
                reminder.Text.EndsWith(Translation.Text($"Notifications/{kind}/Message").Split('}')[^1], StringComparison.Ordinal))).Order());
        game.Focus(true);

        var (truck, delivery) = Managers.Deliveries.TruckDeliveries.Single();
        List<Notification> shown = [];
        notifications.Shown += shown.Add;
        game.Minimise(true);
        var reminder = Assert.Single(notifications.Scheduled, reminder => reminder.Text.Contains(truck.CarName));
        Assert.Equal(Translation.Text("Notifications/TruckDelivered/Title"), reminder.Title);
        Assert.InRange((reminder.At - Platform.Clock.Now - delivery.DeliveryTimer.CurrentValue).TotalSeconds, -1, 1);
        // One long frame leads to three seconds before the reminder. The six seconds after it then
        // pass its time.
        game.Frame(dt: (reminder.At - Platform.Clock.Now).TotalSeconds - 3);
        Assert.DoesNotContain(reminder, shown);
        Player.Wait(6);
        Assert.Single(shown, reminder);
    }

    [Fact]
    public void InTheTutorialThereIsOnlyTheOneReminder()
    {
        Begin(CareerPoint.FirstStart);
        Preferences.NotificationsEnabled.Value = true;
        Player.Until(() => Shows("GDPRWindow"), atMost: 30, "the first talk");
        Player.Game.Focus(false);
        Assert.Equal("Your truck is warm", Assert.Single(Platform.Notifications.Scheduled).Title);
    }
}
