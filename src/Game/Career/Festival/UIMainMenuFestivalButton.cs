using Drayline.MVVM.Models.FestivalEvent;

namespace Drayline.UI;

/// <summary>Counts down to the festival's start, and then to its end.</summary>
public sealed class UIMainMenuFestivalButton : UIButton
{
    UITimerValue _timerValue = null!;
    IDisposable? _countDown;

    protected override void OnEnable()
    {
        base.OnEnable();
        _timerValue.Style = UITimerValue.TimerStyle.Short;
        var festival = Managers.Player.ZorereRadu;
        _countDown = festival.State.Select(state => (Observable<TimeSpan>)(state == EventState.Comming ? festival.StartAfter : festival.FinishAfter))
            .Switch().Subscribe(_timerValue.Set);
    }

    protected override void OnDisable()
    {
        _countDown?.Dispose();
        base.OnDisable();
    }
}
