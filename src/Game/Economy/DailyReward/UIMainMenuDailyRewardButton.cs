using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Says that today's present waits, or how long it is until the next.</summary>
public sealed class UIMainMenuDailyRewardButton : UIButtonWithNotifications
{
    readonly CompositeDisposable bindings = [];

    SceneObject _readyLabel = null!;
    UITimerValue _nextTimer = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        var reward = Managers.Player.DailyRewardModel;
        reward.Available.CombineLatest(reward.Next, static (isAvailable, left) => (isAvailable, left))
            .Subscribe(now => Show(now.isAvailable, now.left)).AddTo(bindings);
    }

    protected override void OnDisable()
    {
        bindings.Clear();
        base.OnDisable();
    }

    void Show(bool isAvailable, TimeSpan left)
    {
        NotificationCounter.Count = isAvailable ? 1 : 0;
        _readyLabel.ActiveSelf = isAvailable;
        _nextTimer.Object.ActiveSelf = !isAvailable;
        _nextTimer.Set(left);
    }
}
