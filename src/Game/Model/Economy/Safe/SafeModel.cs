using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>Gold that collects with each win and can be taken out when the safe is full. The backend counts; this knows what the player saw.</summary>
public sealed class SafeModel
{
    readonly Value<int> currentPoints = new(0), maxPoints = new(0);
    readonly Value<string> iapID = new("");
    readonly Value<bool> canBuy = new(false), isActive = new(false);

    public ReadOnlyReactiveProperty<int> CurrentPoints => currentPoints;
    public ReadOnlyReactiveProperty<int> MaxPoints => maxPoints;

    /// <summary>The safe's product in the store.</summary>
    public ReadOnlyReactiveProperty<string> IapID => iapID;

    public ReadOnlyReactiveProperty<bool> CanBuy => canBuy;
    public ReadOnlyReactiveProperty<bool> IsActive => isActive;

    /// <summary>Where the next counting begins.</summary>
    public Value<int> LastVisiblePoints { get; } = new(0);

    /// <summary>The player has seen that it is full, and is not told again.</summary>
    public Value<bool> ShownCanBuyNotification => PlayerPreferencesSingleton.Instance.ShownCanBuySafeNotification;

    public void MarkPointsSeen() => LastVisiblePoints.Value = currentPoints.Value;

    public void ApplyProfile(Profile profile)
    {
        iapID.Value = profile.Safe.IapID ?? "";
        ApplyProfileChanges(profile);
        MarkPointsSeen();
    }

    public void ApplyProfileChanges(Profile profile)
    {
        var safe = profile.Safe;
        (maxPoints.Value, currentPoints.Value, canBuy.Value, isActive.Value) = (safe.Max, safe.Current, safe.CanBuy, safe.IsActive);
        if (safe.Current == 0)
            MarkPointsSeen();
        if (!safe.IsActive || !safe.CanBuy)
            ShownCanBuyNotification.Value = false;
    }
}
