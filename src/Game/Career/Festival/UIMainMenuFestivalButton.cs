using Drayline.MVVM.Models.FestivalEvent;

namespace Drayline.UI;

/// <summary>
/// Counts down to the festival's start, and then to its end. Its badge draws the player there once when it is announced, and once more when
/// it has begun.
/// </summary>
public sealed class UIMainMenuFestivalButton : UIButtonWithNotifications
{
    UITimerValue _timerValue = null!;
    readonly CompositeDisposable _bindings = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        _timerValue.Style = UITimerValue.TimerStyle.Short;
        var festival = Managers.Player.ZorereRadu;
        var isComing = festival.State.Select(static state => state == EventState.Comming);
        _timerValue.FollowEvent(isComing, festival.StartAfter, festival.FinishAfter).AddTo(_bindings);
        festival.State.CombineLatest(festival.IsAvailable, static (_, _) => Unit.Default)
            .Subscribe(_ => NotificationCounter.Count = festival.NeedToShowPopUp ? 1 : 0).AddTo(_bindings);
    }

    protected override void OnDisable()
    {
        _bindings.Clear();
        base.OnDisable();
    }
}
