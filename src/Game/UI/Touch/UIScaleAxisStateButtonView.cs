/*
 * Cycles a button through three scale axes and shows the current one with two images. A click or a
 * set of State only changes _stateIndex; CurrentStateObservable turns that index into an enum
 * value, and _UpdateState, subscribed in OnWake, switches the images.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A button that goes through the axes along which something may be scaled.</summary>
public class UIScaleAxisStateButtonView : Component
{
    public enum ScaleAxisEnum
    {
        Both = 0,
        Horizontal = 1,
        Vertical = 2,
    }

    /// <summary>
    /// _stateIndex holds a position in this array, so the order here is the order of the clicks.
    /// </summary>
    static readonly ScaleAxisEnum[] _states = [ScaleAxisEnum.Both, ScaleAxisEnum.Horizontal, ScaleAxisEnum.Vertical];

    readonly Value<int> _stateIndex = new(0);
    readonly CompositeDisposable _bindings = [];
    UIButton _uiButton = null!;
    Image _horizontalAxisEnabledImage = null!, _verticalAxisEnabledImage = null!;

    public ScaleAxisEnum State { get => _states[_stateIndex.Value]; set => _stateIndex.Value = Array.IndexOf(_states, value); }

    public Observable<ScaleAxisEnum> CurrentStateObservable => _stateIndex.Select(static index => _states[index]);

    protected override void OnWake()
    {
        CurrentStateObservable.Subscribe(_UpdateState).AddTo(_bindings);
        // The remainder wraps the index: 0, 1, 2, then (2 + 1) % 3 = 0.
        _uiButton.WhenClicked(() => _stateIndex.Value = (_stateIndex.Value + 1) % _states.Length).AddTo(_bindings);
    }

    protected override void OnDestroy() => _bindings.Dispose();

    protected virtual void _UpdateState(ScaleAxisEnum state)
    {
        // Both lights neither image.
        _horizontalAxisEnabledImage.Object.ActiveSelf = state == ScaleAxisEnum.Horizontal;
        _verticalAxisEnabledImage.Object.ActiveSelf = state == ScaleAxisEnum.Vertical;
    }
}
