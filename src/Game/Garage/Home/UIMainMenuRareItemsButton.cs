/*
 * Switches between a countdown and a label as the seconds run out, and adds up a badge. Show does
 * all of it, run by the subscription that OnEnable makes and OnDisable disposes.
 */
namespace Drayline.UI;

/// <summary>Counts down to the next free chest, and counts what waits in the shop.</summary>
public sealed class UIMainMenuRareItemsButton : UIButtonWithNotifications
{
    UITimerValue _freeChestTimer = null!;
    SceneObject _freeChestTimerContainer = null!, _freeChestLabel = null!, _freeChestGlow = null!;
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
        // Read back below for the style and the badge, so that the three agree.
        _freeChestGlow.ActiveSelf = isInteractable && seconds < 1;
        Style = _freeChestGlow.ActiveSelf ? "hot" : "pill";
        // With a free chest and a ReadyCount of 2 the badge says 3; while the button is locked,
        // only ReadyCount is left.
        NotificationCounter.Count = (_freeChestGlow.ActiveSelf ? 1 : 0) + LoyaltyExtractDataHelper.ReadyCount;
    }
}
