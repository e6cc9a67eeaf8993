/*
 * Keeps the daily reward button in step with the reward model while it is enabled. Availability
 * switches it between a ready look with a count of 1 and a countdown without one.
 */
namespace Drayline.UI;

/// <summary>Says that today's present waits, or how long it is until the next.</summary>
public sealed class UIMainMenuDailyRewardButton : UIButtonWithNotifications
{
    readonly CompositeDisposable _bindings = [];

    SceneObject _readyLabel = null!, _readyGlow = null!;
    UITimerValue _nextTimer = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        var reward = Managers.Player.DailyRewardModel;
        reward.Available.Subscribe(Show).AddTo(_bindings);
        reward.Next.Subscribe(_nextTimer.Set).AddTo(_bindings);
    }

    protected override void OnDisable()
    {
        // Cleared, not disposed, so the same collection can take new bindings at the next
        // OnEnable.
        _bindings.Clear();
        base.OnDisable();
    }

    void Show(bool isAvailable)
    {
        NotificationCounter.Count = isAvailable ? 1 : 0;
        _readyLabel.ActiveSelf = _readyGlow.ActiveSelf = isAvailable;
        Style = isAvailable ? "hot" : "pill";
        _nextTimer.Object.ActiveSelf = !isAvailable;
    }
}
