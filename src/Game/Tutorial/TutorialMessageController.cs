using System.Numerics;
using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// The character of a hint with his balloon. He stands on the lower edge of the screen, on the wished side of the target, and
/// moves as little from there as it takes to cover nothing that the hint shows.
/// </summary>
public sealed class TutorialMessageController : Component
{
    /// <summary>The widest text.</summary>
    public const float MaxMsgHintWidth = 778;

    // Units of the canvas.
    const float Gap = 50, GapBelow = 150, Margin = 30, SearchStep = 24;

    /// <summary>The balloon's middle keeps between these parts of the character's height, so that its tail leads to him.</summary>
    const float Chest = 0.36f, Hat = 0.86f;

    /// <summary>So much of a portrait's width is the character; the rest is air.</summary>
    const float Body = 0.8f;

    /// <summary>Changing sides is as bad as standing so many units off.</summary>
    const float TurnCost = 500;

    const float TalkTime = 1.8f;

    Portrait _character = null!;
    RectTransform _balloon = null!;
    SceneObject _leftTail = null!, _rightTail = null!;
    Localized _message = null!, _name = null!;
    TutorialHint _hint = new();
    int? _placedFor;

    public void SetMessage(TutorialHint hint)
    {
        (_hint, _placedFor) = (hint, null);
        Object.ActiveSelf = hint.Message is { Term.Length: > 0 };
        if (!Object.ActiveSelf)
            return;
        _name.Term = Characters.Names[hint.CharacterType];
        _character.Sprite = SpritesLoader.Load(SpritesLoader.GetOwnerCharacter(hint.CharacterType));
        _character.TalkTime = TalkTime;
        _message.Term = hint.Message!.Term;
        foreach (var (name, value) in hint.Message.Params)
            _message.SetParameter(name, value);
        _message.Get<LayoutElement>()!.PreferredWidth = MathF.Min(_message.Target!.Measure().X + 1, MaxMsgHintWidth);
        LayoutQueue.Force(_balloon);
    }

    /// <param name="target">None: there is nothing to speak of.</param>
    /// <param name="shown">What must stay free.</param>
    public void StandBy(Rect? target, ReadOnlySpan<Rect> shown)
    {
        Object.ActiveSelf = target is not null && _hint.Message is { Term.Length: > 0 };
        if (!Object.ActiveSelf)
            return;
        var screen = ((RectTransform)Transform).Rect;
        var scene = HashCode.Combine(target, screen, _balloon.Rect.Size);
        if (scene == _placedFor)
            return;
        _placedFor = scene;

        var (place, side) = FreePlace(WishedPlace(target!.Value), screen, shown);
        _balloon.LocalPosition = new(place, 0);
        _character.Transform.LocalPosition = new(CharacterRect(place, side, screen).Centre, 0);
        _character.Mirrored = side > 0;
        (_leftTail.ActiveSelf, _rightTail.ActiveSelf) = (side < 0, side > 0);
    }

    /// <summary>1 for to the right of the target, -1 for to its left.</summary>
    int _Across => (_hint.MessageAlign & MessageAlign.AnyRight) != 0 ? 1 : (_hint.MessageAlign & MessageAlign.AnyLeft) != 0 ? -1 : 0;

    Vector2 WishedPlace(Rect target)
    {
        var up = (_hint.MessageAlign & MessageAlign.AnyBottom) != 0 ? -1 : (_hint.MessageAlign & MessageAlign.AnyTop) != 0 ? 1 : 0;
        var beyond = new Vector2(_hint.IsBeyondTargetX ? target.Width : 0, _hint.IsBeyondTargetY ? target.Height : 0);
        return target.Centre + new Vector2(_Across, up) * ((_balloon.Rect.Size + beyond) / 2 + new Vector2(Gap, up < 0 ? GapBelow : Gap));
    }

    /// <returns>The balloon's middle, and on which side of it the character stands: 1 for the right one.</returns>
    (Vector2 Place, int Side) FreePlace(Vector2 wished, Rect screen, ReadOnlySpan<Rect> shown)
    {
        // He stands on the far side of the balloon and looks at the target.
        var wishedSide = _Across > 0 != _hint.IsTextInverted ? 1 : -1;
        var (half, height) = (_balloon.Rect.Size / 2, _character.RectTransform.Rect.Height);
        var (best, least) = ((wished, wishedSide), float.MaxValue);
        for (var side = -1; side <= 1; side += 2)
            for (var x = screen.MinX + Margin + half.X; x <= screen.MaxX - Margin - half.X; x += SearchStep)
                for (var y = screen.MinY + height * Chest; y <= screen.MinY + height * Hat; y += SearchStep)
                {
                    var place = new Vector2(x, y);
                    var character = CharacterRect(place, side, screen);
                    var balloon = Rect.FromCorners(place - half, place + half).Grow(Margin);
                    var cost = Vector2.Distance(place, wished) + (side == wishedSide ? 0 : TurnCost)
                        + Area(character) - Area(character.Intersect(screen.Grow(Margin)));
                    foreach (var rect in shown)
                        cost += Area(rect.Intersect(balloon)) + Area(rect.Intersect(character));
                    if (cost < least)
                        (best, least) = ((place, side), cost);
                }
        return best;
    }

    Rect CharacterRect(Vector2 balloon, int side, Rect screen)
    {
        var size = _character.RectTransform.Rect.Size * new Vector2(Body, 1);
        var middle = balloon.X + side * (_balloon.Rect.Width + size.X) / 2;
        // A breath must not lift him off the edge.
        return new(middle - size.X / 2, screen.MinY - 4, size.X, size.Y);
    }

    static float Area(Rect rect) => MathF.Max(0, rect.Width) * MathF.Max(0, rect.Height);
}
