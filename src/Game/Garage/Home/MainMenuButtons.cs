/*
 * Three buttons of the home screen that keep their own badges and labels up to date. The
 * challenges button is told its progress from outside, while the other two subscribe to the
 * player's data themselves. The chest button listens between OnEnable and OnDisable; the upgrade
 * button listens from OnWake to OnDestroy and rebuilds its inner subscriptions when another truck
 * is selected.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Tells how many of the day's challenges are done.</summary>
public sealed class UIMainMenuChallengesButton : UIButtonWithNotifications
{
    Text _challengesProgressLabel = null!;

    public void SetNotificationProgress(int current, int max) =>
        _challengesProgressLabel.Text = string.Create(CultureInfo.InvariantCulture, $"{current}/{max}");
}

/// <summary>Counts down to the next free chest.</summary>
public sealed class UIMainMenuRareItemsButton : UIButtonWithNotifications
{
    UITimerValue _freeChestTimer = null!;
    SceneObject _freeChestTimerContainer = null!, _freeChestLabel = null!;
    IDisposable? _countDown;

    protected override void OnEnable()
    {
        base.OnEnable();
        // Either a new second or a change of IsInteractable runs Show, so the badge also follows a
        // lock that falls between two ticks.
        _countDown = Managers.Player.SecondsToNextFreeChest
            .CombineLatest(Observable.EveryValueChanged(this, static button => button.IsInteractable),
                static (seconds, isInteractable) => (seconds, isInteractable))
            .Subscribe(state => Show(state.seconds, state.isInteractable));
    }

    protected override void OnDisable()
    {
        _countDown?.Dispose();
        base.OnDisable();
    }

    void Show(int seconds, bool isInteractable)
    {
        _freeChestTimerContainer.ActiveSelf = seconds > 0;
        // At 1 second the timer still shows; at 0 the label takes its place, never both.
        _freeChestLabel.ActiveSelf = seconds < 1;
        _freeChestTimer.SetSeconds(seconds);
        NotificationCounter.Count = isInteractable && seconds < 1 ? 1 : 0;
    }
}

/// <summary>Counts what cash can upgrade on the selected truck, and shows which kinds of parts would fit it.</summary>
public sealed class UIMainMenuUpgradeButton : UIButtonWithNotificationsAndSockets
{
    static readonly CarItemRarityEnum[] rarities = [CarItemRarityEnum.Uncommon, CarItemRarityEnum.Rare, CarItemRarityEnum.Epic];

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
        // The former truck's subscriptions go first, or its parts would keep writing to this
        // badge. A disposed CompositeDisposable disposes at once whatever is added later, hence
        // the new one.
        _bindings.Dispose();
        _bindings = [];
        _sockets.ResetData();
        if (truck is null)
            return;
        // A change in one part recounts them all: with three parts of which two can be upgraded,
        // the badge says 2.
        foreach (var component in truck.Components.Values)
            component.CanUpgradeForSilver
                .Subscribe(_ => NotificationCounter.Count = truck.Components.Values.Count(static part => part.CanUpgradeForSilver.Value))
                .AddTo(_bindings);
        foreach (var rarity in rarities)
            if (truck.SocketWithRarityCanFitted.TryGetValue(rarity, out var canFit))
                canFit.Subscribe(fits => _sockets.SetSocket(rarity, fits)).AddTo(_bindings);
    }
}
