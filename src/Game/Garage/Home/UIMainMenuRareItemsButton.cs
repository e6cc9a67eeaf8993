namespace Drayline.UI;

/// <summary>Counts down to the next free chest.</summary>
public sealed class UIMainMenuRareItemsButton : UIButtonWithNotifications
{
    UITimerValue _freeChestTimer = null!;
    SceneObject _freeChestTimerContainer = null!, _freeChestLabel = null!;
    IDisposable? _countDown;

    protected override void OnEnable()
    {
        base.OnEnable();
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
        _freeChestLabel.ActiveSelf = seconds < 1;
        _freeChestTimer.SetSeconds(seconds);
        NotificationCounter.Count = isInteractable && seconds < 1 ? 1 : 0;
    }
}
