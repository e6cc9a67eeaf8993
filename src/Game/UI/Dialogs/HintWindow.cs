using System.Numerics;
using Drayline.UI.Dialogs;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>A balloon beside a control of another window. It follows the control, and goes with it, at the next tap or when the keys go on.</summary>
public sealed class HintWindow : Window
{
    const float FadeTime = 0.1f;

    Text _message = null!;
    RectTransform _balloonContainer = null!;
    CanvasGroup _canvasGroup = null!;
    BalloonTail _tail = null!;
    Tween? _hideTween;
    Transform? _target;
    Vector3 _localOffset;
    Control? _focused;

    public override WindowPriority Priority { get; set; } = WindowPriority.Tutorial;

    /// <param name="localOffset">From the target, in its own space.</param>
    public void ShowHint(string text, Transform target, Vector3 localOffset)
    {
        _message.Text = text;
        if (!IsShowing)
            _manager.Show(this, WindowPriority.Dialogs);
        // The press that asks for this hint has begun to fade the one before.
        else if (_hideTween is { IsActive: true })
        {
            _hideTween.Kill();
            _canvasGroup.FadeTo(1, FadeTime).InRealTime();
        }
        _localOffset = localOffset;
        _target = target;
        _focused = Platform.Ui.Focus.Current;
        Place();
    }

    public void ShowHintAbove(string text, Transform target) =>
        ShowHint(text, target, target is RectTransform area ? new(area.Rect.Centre.X, area.Rect.MaxY, 0) : default);

    protected override void OnActivate()
    {
        base.OnActivate();
        // Down to the control.
        (_tail.RectTransform.Size, _tail.RectTransform.Bottom) = (new(30, 34), -30);
        _tail.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        _canvasGroup.FadeTo(1, FadeTime).From(0).InRealTime();
        GameManager.Instance?.ClickStream
            .Subscribe(_ =>
            {
                _hideTween?.Kill();
                _hideTween = _canvasGroup.FadeTo(0, FadeTime).InRealTime().OnEnd(() => _manager.Hide(this));
            })
            .AddTo(ActivateDisposables);
    }

    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        _hideTween?.Kill();
        _target = null;
    }

    protected override void OnLateUpdate()
    {
        if (_target is { Object: { IsDestroyed: false, IsActive: true } } && Platform.Ui.Focus.Current == _focused)
            Place();
        else
            _manager.Hide(this);
    }

    /// <summary>Above a control at the edge the balloon moves aside, so that all of it can be read.</summary>
    void Place()
    {
        const float margin = 24, tailMargin = 40;
        var (screen, width) = ((RectTransform)Transform, ((RectTransform)_canvasGroup.Transform).Size.X);
        var room = MathF.Max(0, (screen.Size.X - width) / 2 - margin);
        var place = screen.ToLocal(_target!.ToWorld(_localOffset));
        var inside = place with { X = Math.Clamp(place.X, screen.Rect.Centre.X - room, screen.Rect.Centre.X + room) };
        _balloonContainer.Position = screen.ToWorld(inside);
        _tail.RectTransform.CentreX = Math.Clamp(place.X - inside.X, tailMargin - width / 2, width / 2 - tailMargin);
    }

    public override bool OnBackKey()
    {
        _manager.Hide(this);
        return true;
    }
}
