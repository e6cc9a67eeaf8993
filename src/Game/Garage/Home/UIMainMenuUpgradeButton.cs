/*
 * Ties a badge and the rarity sockets to the selected truck. One subscription lasts from OnWake to
 * OnDestroy and calls Follow for each truck; Follow keeps the inner ones in _bindings and replaces
 * them.
 */
using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>Counts what cash can upgrade on the selected truck, and shows which kinds of parts would fit it.</summary>
public sealed class UIMainMenuUpgradeButton : UIButtonWithNotificationsAndSockets
{
    static readonly CarItemRarityEnum[] _rarities = [CarItemRarityEnum.Uncommon, CarItemRarityEnum.Rare, CarItemRarityEnum.Epic];

    IDisposable? _truck;
    CompositeDisposable _bindings = [];

    protected override void OnWake()
    {
        base.OnWake();
        NotificationCounter.Count = 0;
        _sockets.ResetData();
        _truck = Managers.Player.SelectedCarModel.Subscribe(Follow);
    }

    protected override void OnDestroy()
    {
        _truck?.Dispose();
        _bindings.Dispose();
        base.OnDestroy();
    }

    void Follow(CarModel? truck)
    {
        // Otherwise the former truck would go on changing the badge. The set is made anew because
        // a disposed one would dispose at once what is added.
        _bindings.Dispose();
        _bindings = [];
        _sockets.ResetData();
        if (truck is null)
            return;
        foreach (var component in truck.Components.Values)
            component.CanUpgradeForSilver
                .Subscribe(_ => NotificationCounter.Count = truck.Components.Values.Count(static part => part.CanUpgradeForSilver.Value))
                .AddTo(_bindings);
        // A rarity without an entry in the truck's dictionary keeps the socket as ResetData left
        // it.
        foreach (var rarity in _rarities)
            if (truck.SocketWithRarityCanFitted.TryGetValue(rarity, out var canFit))
                canFit.Subscribe(fits => _sockets.SetSocket(rarity, fits)).AddTo(_bindings);
    }
}
