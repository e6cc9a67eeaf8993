using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>Gold that collects with each win and can be taken out when the safe is full. The backend counts; this knows what the player saw.</summary>
public sealed class SafeModel
{
    readonly Value<int> _currentPoints = new(0), _maxPoints = new(0);
    readonly Value<string> _iapID = new("");
    readonly Value<bool> _canBuy = new(false), _isActive = new(false);

    public ReadOnlyReactiveProperty<int> CurrentPoints => _currentPoints;
    public ReadOnlyReactiveProperty<int> MaxPoints => _maxPoints;

    /// <summary>The safe's product in the store.</summary>
    public ReadOnlyReactiveProperty<string> IapID => _iapID;

    public ReadOnlyReactiveProperty<bool> CanBuy => _canBuy;
    public ReadOnlyReactiveProperty<bool> IsActive => _isActive;

    /// <summary>Where the next counting begins.</summary>
    public Value<int> LastVisiblePoints { get; } = new(0);

    /// <summary>The player has seen that it is full, and is not told again.</summary>
    public Value<bool> ShownCanBuyNotification => PlayerPreferencesSingleton.Instance.ShownCanBuySafeNotification;

    public void MarkPointsSeen() => LastVisiblePoints.Value = _currentPoints.Value;

    public void ApplyProfile(Profile profile)
    {
        _iapID.Value = profile.Safe.IapID ?? "";
        ApplyProfileChanges(profile);
        MarkPointsSeen();
    }

    public void ApplyProfileChanges(Profile profile)
    {
        var safe = profile.Safe;
        (_maxPoints.Value, _currentPoints.Value, _canBuy.Value, _isActive.Value) = (safe.Max, safe.Current, safe.CanBuy, safe.IsActive);
        if (safe.Current == 0)
            MarkPointsSeen();
        if (!safe.IsActive || !safe.CanBuy)
            ShownCanBuyNotification.Value = false;
    }
}
