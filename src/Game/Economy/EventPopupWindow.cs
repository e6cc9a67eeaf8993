/*
 * Forms the base of popups for a timed event. Subclasses supply the state, the two countdowns and
 * the two actions. OnActivate binds the state to SetupWindow, which picks the countdown, its
 * caption and the top panel, or leaves through ReturnAction once the event is completed.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Announces an event with fixed dates: counts down to its start, then to its end, and leaves when it is over.</summary>
public abstract class EventPopupWindow : Window
{
    /// <summary>
    /// Holds one countdown at a time: assigning the next ends the last, so start and finish never
    /// write to the timer together.
    /// </summary>
    readonly SerialDisposable _timerDisposable = new();
    UIButton _buttonContinue = null!;
    UIButton? _buttonClose = null;
    Localized? _timerLabel = null;
    UITimerValue _timerValue = null!;

    protected abstract ReadOnlyReactiveProperty<EventState> ReactiveState { get; }
    protected abstract ReadOnlyReactiveProperty<TimeSpan> ReactiveStartTime { get; }
    protected abstract ReadOnlyReactiveProperty<TimeSpan> ReactiveFinishTime { get; }

    /// <summary>Leads to the event, once it has begun.</summary>
    protected abstract Action? ContinueAction { get; }

    /// <summary>Leads away from it.</summary>
    protected abstract Action? ReturnAction { get; }

    protected virtual string ComingEventTimerPrefix => "Windows/Halloween2020Popup/StartsIn";
    protected virtual string ActiveEventTimerPrefix => "Windows/Halloween2020Popup/EndsIn";

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonContinue, () => ContinueAction?.Invoke());
        OnClick(_buttonClose, () => ReturnAction?.Invoke());
        Bind(ReactiveState, SetupWindow);
    }

    protected override void OnDeactivate()
    {
        // Null ends the countdown but keeps the holder usable for the next activation.
        _timerDisposable.Disposable = null;
        base.OnDeactivate();
    }

    /// <summary>
    /// Follows the flag that SetupWindow sets: before the start the back key returns, during the
    /// event it continues to it.
    /// </summary>
    public override bool OnBackKey()
    {
        (_buttonContinue.Interactable ? ContinueAction : ReturnAction)?.Invoke();
        return true;
    }

    void SetupWindow(EventState state)
    {
        if (state == EventState.Completed)
        {
            ReturnAction?.Invoke();
            return;
        }
        var isComing = state == EventState.Coming;
        var prefix = isComing ? ComingEventTimerPrefix : ActiveEventTimerPrefix;
        // The caption goes to the separate label where there is one, else in front of the time
        // itself.
        if (_timerLabel is null)
            _timerValue.Prefix = prefix;
        else
            _timerLabel.Term = prefix;
        _timerDisposable.Disposable = (isComing ? ReactiveStartTime : ReactiveFinishTime).Subscribe(_timerValue.Set);
        _buttonContinue.Interactable = !isComing;
        _manager.GetWindow<TopPanel>().Setup(isComing ? TopPanelState.BackButton : TopPanelState.None);
    }
}
