using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Large buttons grow under the finger. The click comes when they begin to shrink again.</summary>
public sealed class TapScaleAnimation : Component, IPointerDown, IPointerUp
{
    Tween? _increaseAnimation, _decreaseAnimation;
    Transform? _target;
    bool _isBusy, _wasPointerDown, _pointerUpped, _increaseCompleted;

    public float Scale { get; set; } = 1.25f;
    public float IncreaseDuration { get; set; } = 0.25f;
    public Ease IncreaseEasing { get; set; } = Ease.OutExpo;
    public float DecreaseDuration { get; set; } = 0.1f;
    public Ease DecreaseEasing { get; set; } = Ease.Linear;

    /// <summary>What grows; the own object unless another one is set.</summary>
    public Transform? Target
    {
        get => _target;
        set
        {
            if (_target == value || _isBusy)
                return;
            _target = value;
            RebuildAnimation();
        }
    }

    /// <summary>The click waits for the end of the shrinking.</summary>
    public bool WaitUntilDecrease { get; set; }

    /// <summary>The button may deliver its click.</summary>
    public event Action? AnimationEvent;
    /// <summary>A press is being played that has not raised <see cref="AnimationEvent"/> yet.</summary>
    public bool IsEventComing => _isBusy && (WaitUntilDecrease || _wasPointerDown || _pointerUpped);

    public event Action? Completed;

    protected override void OnWake()
    {
        _target ??= Transform;
        RebuildAnimation();
    }

    void RebuildAnimation()
    {
        if (_target == null)
            return;
        _increaseAnimation = _target.ScaleTo(Scale, IncreaseDuration).With(IncreaseEasing).InRealTime().OnEnd(() =>
        {
            _increaseCompleted = true;
            if (_pointerUpped)
                Decrease();
        });
        _decreaseAnimation = _target.ScaleTo(_target.LocalScale, DecreaseDuration).With(DecreaseEasing).InRealTime().OnEnd(() =>
        {
            _isBusy = false;
            if (WaitUntilDecrease)
                AnimationEvent?.Invoke();
            Completed?.Invoke();
        });
        _increaseAnimation.Kill();
        _decreaseAnimation.Kill();
    }

    protected override void OnDisable()
    {
        // Switched off in the middle, it begins afresh the next time.
        if (_isBusy)
        {
            _increaseAnimation!.Kill();
            _decreaseAnimation!.Complete();
        }
        _isBusy = _wasPointerDown = _pointerUpped = _increaseCompleted = false;
    }

    public void OnPointerDown(PointerData pointer)
    {
        if (_isBusy || _target == null || _target.Object.Get<Control>() is { IsInteractable: false })
            return;
        _isBusy = _wasPointerDown = true;
        _increaseAnimation!.Restart();
    }

    public void OnPointerUp(PointerData pointer)
    {
        if (!_wasPointerDown)
            return;
        _wasPointerDown = false;
        _pointerUpped = true;
        if (_increaseCompleted)
            Decrease();
    }

    void Decrease()
    {
        _pointerUpped = _increaseCompleted = false;
        if (!WaitUntilDecrease)
            AnimationEvent?.Invoke();
        _decreaseAnimation!.Restart();
    }
}
