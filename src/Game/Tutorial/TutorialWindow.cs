using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// Darkens the screen around a control, points at it and lets a character speak. Everything follows its target, and goes when the
/// target is not to be seen.
/// </summary>
public sealed class TutorialWindow : Window, IHitFilter
{
    // All in units of the canvas.
    const float Gap = 50, GapBelow = 150, HandDrop = 20, HandRoom = 220, ArrowRoom = 110, Margin = 40;

    /// <summary>Seconds.</summary>
    const float PulseTime = 1.2f;

    /// <summary>The widest text.</summary>
    public const float MaxMsgHintWidth = 778;

    Spotlight _fade = null!;
    RectTransform _hole = null!, _secondHole = null!, _speaker = null!, _hand = null!, _arrow = null!, _ring = null!;
    Image _character = null!;
    Localized _message = null!, _name = null!;
    TutorialHint _hint = new();

    public override WindowPriority Priority { get; set; } = WindowPriority.Tutorial;
    public override SoundsEnum ShowSound => SoundsEnum.UiWindowShowTutorialMessage;
    public override bool DisableMultiTouchOnShow => false;

    public void Setup(TutorialHint hint)
    {
        _hint = hint;
        _fade.Object.ActiveSelf = hint.Target != null;
        _fade.Colour = Colour.Black.WithAlpha(hint.IsFadeActive == true ? hint.FadeAmount : 0);
        (_fade.Hole, _fade.SecondHole) = (_hole, _secondHole);
        if (IsShowing)
            _Speak();
        _Place();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _Speak();
        _Place();
    }

    void _Speak()
    {
        _speaker.Object.ActiveSelf = true;
        if (_hint.Message is not { Term.Length: > 0 } message)
            return;
        _name.Term = Characters.Names[_hint.CharacterType];
        _character.Sprite = Platform.Ui.FindSprite("Sprites/Characters/Owner" + Characters.SpriteName[_hint.CharacterType]);
        _message.Term = message.Term;
        foreach (var (name, value) in message.Params)
            _message.SetParameter(name, value);
        _message.Get<LayoutElement>()!.PreferredWidth = MathF.Min(_message.Target!.Measure().X + 1, MaxMsgHintWidth);
    }

    /// <summary>What the player is led to can be touched through the window.</summary>
    public bool IsHit(Vector2 screenPoint) =>
        _hint is { NeedListenTaps: true, BlockRayCast: true } || !(_IsOver(_hint.Target, screenPoint) || _IsOver(_hint.SecondFadeTarget, screenPoint));

    protected override void OnLateUpdate() => _Place();

    protected override void OnUpdate()
    {
        if (_hand.Object.ActiveSelf)
            _ring.LocalScale = new(1 + 0.15f * MathF.Sin(Platform.Clock.UnscaledTime * MathF.Tau / PulseTime));
    }

    void _Place()
    {
        _PlaceHole(_hole, _hint.Target);
        _PlaceHole(_secondHole, _hint.SecondFadeTarget);
        _PlaceHand(_hint.IsHandActive && _IsSeen(_hint.HandTarget) ? _hint.HandTarget : null);
        _PlaceArrow(_IsSeen(_hint.ArrowTarget) ? _hint.ArrowTarget : null);
        var listener = _hint.HandTarget ?? _hint.ArrowTarget ?? _hint.Target;
        _PlaceSpeaker(_hint.Message is { Term.Length: > 0 } && _IsSeen(listener) ? listener : null);
    }

    /// <summary>The edge of the light lies outside what it shows.</summary>
    void _PlaceHole(RectTransform hole, RectTransform? target)
    {
        hole.Object.ActiveSelf = _IsSeen(target);
        if (!hole.Object.ActiveSelf)
            return;
        var rect = target!.RectIn(Transform).Grow(_fade.Softness);
        hole.LocalPosition = new(rect.Centre, 0);
        hole.Size = rect.Size;
    }

    void _PlaceHand(RectTransform? target)
    {
        _hand.Object.ActiveSelf = target != null;
        if (target != null)
            _hand.LocalPosition = new(target.RectIn(Transform).Centre - new Vector2(0, HandDrop), 0);
    }

    /// <summary>The arrow stands at its place of the target and points to the middle, along the nearest axis.</summary>
    void _PlaceArrow(RectTransform? target)
    {
        _arrow.Object.ActiveSelf = target != null;
        if (target == null)
            return;
        var rect = target.RectIn(Transform);
        var anchor = rect.Min + rect.Size * (_hint.ArrowOffset ?? new(0.5f));
        _arrow.LocalPosition = new(anchor, 0);
        var way = rect.Centre - anchor;
        var quarters = way == Vector2.Zero ? 0 : MathF.Round(MathF.Atan2(way.Y, way.X) / (MathF.PI / 2));
        _arrow.LocalEuler = new(0, 0, quarters * 90);
    }

    void _PlaceSpeaker(RectTransform? target)
    {
        _speaker.Object.ActiveSelf = target != null;
        if (target == null)
            return;
        var align = _hint.MessageAlign;
        var rect = target.RectIn(Transform);
        var size = _speaker.Rect.Size;
        var up = (align & MessageAlign.AnyBottom) != 0 ? -1 : (align & MessageAlign.AnyTop) != 0 ? 1 : 0;
        var left = (align & MessageAlign.AnyRight) != 0 ? -1 : (align & MessageAlign.AnyLeft) != 0 ? 1 : 0;
        var distance = new Vector2(
            size.X / 2 + (_hint.IsBeyondTargetX ? rect.Width / 2 : 0) + Gap,
            (up < 0 ? GapBelow : Gap) + size.Y / 2 + (_hint.IsBeyondTargetY ? rect.Height / 2 : 0));
        var centre = rect.Centre + new Vector2(-left, up) * distance;

        _speaker.LocalPosition = new(_FreePlace(rect.Centre + new Vector2(-left, up) * distance, size), 0);

        // The character stands on the far side of the balloon and looks at the target.
        var isMirrored = left < 0 != _hint.IsTextInverted;
        _character.Mirrored = isMirrored;
        _character.Transform.SiblingIndex = isMirrored ? 1 : 0;
    }

    /// <summary>The place nearest to the wished one that lies on the screen and covers as little as can be of what is shown.</summary>
    Vector2 _FreePlace(Vector2 wished, Vector2 size)
    {
        var room = ((RectTransform)Transform).Rect.Grow(-Margin);
        var (low, high) = (room.Min + size / 2, room.Max - size / 2);
        wished = Vector2.Clamp(wished, Vector2.Min(low, high), Vector2.Max(low, high));

        Span<Rect> shown = [_RectOf(_hint.Target), _RectOf(_hint.SecondFadeTarget), _HandRect(), _ArrowRect()];
        Span<float> across = stackalloc float[1 + 2 * shown.Length], along = stackalloc float[across.Length];
        (across[0], along[0]) = (wished.X, wished.Y);
        for (var i = 0; i < shown.Length; i++)
        {
            (across[1 + 2 * i], across[2 + 2 * i]) = (shown[i].MinX - Gap / 2 - size.X / 2, shown[i].MaxX + Gap / 2 + size.X / 2);
            (along[1 + 2 * i], along[2 + 2 * i]) = (shown[i].MinY - Gap / 2 - size.Y / 2, shown[i].MaxY + Gap / 2 + size.Y / 2);
        }

        var (best, least) = (wished, float.MaxValue);
        foreach (var x in across)
            foreach (var y in along)
            {
                if (new Vector2(x, y) != wished && (x < low.X || x > high.X || y < low.Y || y > high.Y))
                    continue;
                var place = new Vector2(x, y);
                var covered = 0f;
                foreach (var rect in shown)
                    if (rect.Width > 0 && rect.Intersect(Rect.FromCorners(place - size / 2, place + size / 2)) is var both)
                        covered += both.Width * both.Height;
                if (covered + Vector2.Distance(place, wished) is var cost && cost < least)
                    (best, least) = (place, cost);
            }
        return best;
    }

    Rect _RectOf(RectTransform? target) => _IsSeen(target) ? target!.RectIn(Transform) : default;

    Rect _HandRect() => _hand.Object.ActiveSelf
        ? new(_hand.LocalPosition.X - HandRoom / 2, _hand.LocalPosition.Y - HandRoom / 2, HandRoom, HandRoom * 1.5f) : default;

    Rect _ArrowRect() => _arrow.Object.ActiveSelf
        ? new Rect(_arrow.LocalPosition.X, _arrow.LocalPosition.Y, 0, 0).Grow(ArrowRoom) : default;

    static bool _IsSeen(RectTransform? target) => target is { Object: { IsDestroyed: false, IsActive: true } };

    static bool _IsOver(RectTransform? target, Vector2 screenPoint) =>
        _IsSeen(target) && target!.Canvas is { } canvas && Platform.Ui.ToWorld(canvas, screenPoint) is { } point && target.Contains(point);
}
