/*
 * Builds each reminder from two translated texts whose terms follow from its name: FreeChest reads
 * Notifications/FreeChest/Title and Notifications/FreeChest/Message. Read gives default
 * importance, and two reminders then change it: FuelFull goes down to Low, which makes it quiet
 * when scheduled, and TutorialNotFinished goes up to High.
 */
using Drayline.Config;
using Drayline.UI;

namespace Drayline.Notifications;

/// <summary>All reminders. Each read translates anew: the language may have changed since the last one.</summary>
public static class Notifications
{
    public static NotificationInfo FreeChest => Read("FreeChest");
    public static NotificationInfo FreeChestMissed => Read("FreeChestMissed");
    public static NotificationInfo DailyReward => Read("DailyReward");
    public static NotificationInfo DailyRewardMissed => Read("DailyRewardMissed");
    public static NotificationInfo DailyRace => Read("DailyRace");
    public static NotificationInfo FuelFull => Read("FuelFull") with { Importance = Importance.Low };
    public static NotificationInfo TutorialNotFinished => Read("TutorialNotFinished") with { Importance = Importance.High };

    public static NotificationInfo TruckDelivered(string truckName) => Read("TruckDelivered", truckName);

    public static NotificationInfo ComponentDelivered(string truckName, CarComponentTypeEnum componentType) =>
        Read("ComponentDelivered", componentType.ToTranslatedName(), truckName);

    /// <summary>
    /// The parameters go to the message alone, in the order given: for a component its name comes
    /// first, then the truck's.
    /// </summary>
    static NotificationInfo Read(string name, params IReadOnlyList<object?> parameters) => new(
        Translation.Text($"Notifications/{name}/Title"), Translation.Text($"Notifications/{name}/Message", parameters), Importance.Default);
}
