using System.Numerics;
using Drayline.Config;
using Velmora.Engine.Input;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// Darkens the screen around a control, points at it and lets a character speak. Everything follows its target. The window lies over
/// all others, so it steps aside while one of them has something to ask.
/// </summary>
public sealed class TutorialWindow : Window, IHitFilter
{
    CanvasGroup _content = null!;
    Spotlight _fade = null!;
    RectTransform _hole = null!, _secondHole = null!;
    TutorialHandController _handController = null!;
    TutorialArrowController _arrowController = null!;
    TutorialMessageController _messageController = null!;
    TutorialHint _hint = new();
    bool _isAside;

    public override WindowPriority Priority { get; set; } = WindowPriority.Tutorial;
    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowTutorialMessage;
    public override bool DisableMultiTouchOnShow => false;

    /// <summary>The player has clicked somewhere, or pressed a key that leads on, since the hint is to be seen.</summary>
    public bool IsTapped { get; private set; }

    /// <summary>What the next showing is about.</summary>
    public void Setup(TutorialHint hint) => _hint = hint;

    protected override void OnActivate()
    {
        base.OnActivate();
        IsTapped = false;
        if (GameManager.Instance is { } game)
            game.ClickStream.Merge(game.CancelStream).Subscribe(_ => IsTapped |= !_isAside).AddTo(ActivateDisposables);

        var hasTwoHoles = _hint.SecondFadeTarget is not null && _hint.SecondFadeTarget != _hint.Target;
        _fade.Object.ActiveSelf = _hint.Target is not null;
        _fade.Colour = Colour.Black.WithAlpha(_hint.IsFadeActive != true ? 0 : hasTwoHoles ? _hint.FadeAmount * _hint.FadeAmount : _hint.FadeAmount);
        (_fade.Hole, _fade.SecondHole) = (_hole, _secondHole);
        _messageController.SetMessage(_hint);
        Follow();
    }

    protected override void OnDeactivate()
    {
        _hint = new();
        Platform.Ui.Focus.IsResting = false;
        base.OnDeactivate();
    }

    /// <summary>The key leads no player out of a lesson; but where the lesson is the way back, it is as good as that button.</summary>
    public override bool OnBackKey()
    {
        if (_isAside)
            return false;
        var leadsBack = _hint.Target == _manager.FindWindow<TopPanel>()?.ButtonBack.RectTransform;
        (leadsBack ? _hint.OnConfirmKey : _hint.OnBackKey)?.Invoke();
        return true;
    }

    /// <summary>What the player is led to can be touched through the window.</summary>
    public bool IsHit(Vector2 screenPoint) => !_isAside
        && (_hint.BlockRayCast || !(IsOver(_hint.Target ?? _hint.ArrowTarget, screenPoint) || IsOver(_hint.SecondFadeTarget, screenPoint)));

    protected override void OnUpdate()
    {
        if (_isAside || !Platform.Input.WasPressed(Key.Return))
            return;
        IsTapped = true;
        _hint.OnConfirmKey?.Invoke();
    }

    protected override void OnLateUpdate() => Follow();

    void Follow()
    {
        _isAside = IsInTheWay();
        _content.Alpha = _isAside ? 0 : 1;
        Platform.Ui.Focus.IsResting = !_isAside;

        var (target, second) = (RectOf(_hint.Target), RectOf(_hint.SecondFadeTarget));
        PlaceHole(_hole, target);
        PlaceHole(_secondHole, second);
        var hand = _handController.PointAt(_hint.IsHandActive ? RectOf(_hint.HandTarget) : null);
        var arrow = _arrowController.PointAt(RectOf(_hint.ArrowTarget), _hint.ArrowOffset ?? new(0.5f));
        _messageController.StandBy(RectOf(_hint.HandTarget ?? _hint.ArrowTarget ?? _hint.Target), [target ?? default, second ?? default, hand, arrow]);
    }

    /// <summary>Between the hint and its target lies a message, a talk, a reward or the loading screen.</summary>
    bool IsInTheWay()
    {
        var target = _hint.Target ?? _hint.ArrowTarget;
        for (var i = Transform.SiblingIndex - 1; i >= 0; i--)
        {
            var below = Transform.Parent!.Children[i];
            if (IsSeen(target) && target!.IsBelow(below))
                break;
            if (below.Object.Get<Window>() is { IsShowing: true, Priority: >= WindowPriority.AboveTopPanel and <= WindowPriority.Loading })
                return true;
        }
        return false;
    }

    /// <summary>The edge of the light lies outside what it shows.</summary>
    void PlaceHole(RectTransform hole, Rect? target)
    {
        hole.Object.ActiveSelf = target is not null;
        if (target?.Grow(_fade.Softness) is not { } rect)
            return;
        hole.LocalPosition = new(rect.Centre, 0);
        hole.Size = rect.Size;
    }

    Rect? RectOf(RectTransform? target) => IsSeen(target) ? target!.RectIn(Transform) : null;

    static bool IsSeen(RectTransform? target) => target is { Object: { IsDestroyed: false, IsActive: true } };

    static bool IsOver(RectTransform? target, Vector2 screenPoint) =>
        IsSeen(target) && target!.Canvas is { } canvas && Platform.Ui.ToWorld(canvas, screenPoint) is { } point && target.Contains(point);
}
