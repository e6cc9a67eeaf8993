using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>Counts down to the wheel's start, and then to its end. Its badge tells of a spin or a prize that waits.</summary>
public sealed class UIMainMenuRouletteButton : UIButtonWithNotifications
{
    UITimerValue _timerValue = null!;
    readonly CompositeDisposable _bindings = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        _timerValue.Style = UITimerValue.TimerStyle.Short;
        var roulette = Managers.Player.Roulette;
        var isComing = roulette.State.Select(static state => state == EventState.Coming);
        _timerValue.FollowEvent(isComing, roulette.StartAfter, roulette.FinishAfter).AddTo(_bindings);
        roulette.IsAnyRollAvailable.CombineLatest(roulette.HasGuaranteedPrizeToClaim, roulette.State,
                static (canRoll, canClaim, state) => (canRoll || canClaim) && state != EventState.Coming)
            .Subscribe(isWaiting => NotificationCounter.Count = isWaiting ? 1 : 0).AddTo(_bindings);
    }

    protected override void OnDisable()
    {
        _bindings.Clear();
        base.OnDisable();
    }
}
