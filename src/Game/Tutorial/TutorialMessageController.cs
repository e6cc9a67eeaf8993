using System.Numerics;
using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// The character of a hint with his balloon. He stands on the lower edge of the screen, on the wished side of the target, and
/// moves as little from there as it takes to cover nothing that the hint shows. Where he would stand on another character,
/// the player's truck, figures to read or, on a bright screen, words and buttons, only his head looks out of a smaller balloon,
/// which stands as near to the target as there is room.
/// </summary>
public sealed class TutorialMessageController : Component
{
    /// <summary>The widest text.</summary>
    public const float MaxMsgHintWidth = 778;

    // Units of the canvas.
    const float Gap = 50, GapBelow = 150, Margin = 30, SearchStep = 24, SmallMargin = 12, SmallSearchStep = 12;

    /// <summary>The balloon's middle keeps between these parts of the character's height, so that its tail leads to him.</summary>
    const float Chest = 0.36f, Hat = 0.86f;

    /// <summary>Square units that he may cover before he shows only his head.</summary>
    const float MostCovered = 20_000;

    /// <summary>A balloon over the truck is so much less in the way than one over figures.</summary>
    const float BalloonOverTruck = 0.003f;

    // The text with the whole character and with his head alone, and how far the head sticks out of the balloon.
    const float TextSize = 46, SmallTextSize = 36, SmallWidth = 680, HeadRoom = 92;

    /// <summary>Any free place for the small balloon is better than one where it covers something, which is so many units off.</summary>
    const float CoverCost = 4000;

    /// <summary>Of the way to the place that the hint wishes, where others are as near to the target.</summary>
    const float WishWeight = 0.25f;

    /// <summary>Changing sides is as bad as standing so many units off.</summary>
    const float TurnCost = 500;

    const float TalkTime = 1.8f;

    Portrait _character = null!;
    Image _head = null!;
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
        _head.Sprite = SpritesLoader.Load("Sprites/Heads/" + (hint.CharacterType == Characters.Type.Seller ? "Haul" : hint.CharacterType));
        _character.TalkTime = TalkTime;
        _message.Term = hint.Message!.Term;
        foreach (var (name, value) in hint.Message.Params)
            _message.SetParameter(name, value);
    }

    void Dress(bool isSmall)
    {
        (_character.Object.ActiveSelf, _head.Object.ActiveSelf, _name.Object.ActiveSelf) = (!isSmall, isSmall, !isSmall);
        _message.Target!.Size = isSmall ? SmallTextSize : TextSize;
        _balloon.Object.Get<Column>()!.Padding = isSmall ? new(44, 24) : new(52, 42);
        _message.Get<LayoutElement>()!.PreferredWidth = MathF.Min(_message.Target.Measure().X + 1, isSmall ? SmallWidth : MaxMsgHintWidth);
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
        var scene = HashCode.Combine(target, screen);
        if (scene == _placedFor)
            return;
        _placedFor = scene;

        var obstacles = HintObstacles.Find((RectTransform)Transform);
        // In the dark nobody reads what lies around the target.
        var isDark = _hint is { IsFadeActive: true, Target: not null };
        Rect[] free = [.. shown, .. obstacles.Pieces, .. isDark ? [] : obstacles.Words];
        Dress(isSmall: false);
        var (place, side, covered) = FreePlace(WishedPlace(target!.Value), screen, free, obstacles.Truck);
        if (covered > MostCovered)
        {
            Dress(isSmall: true);
            (place, side) = (FreeSmallPlace(target.Value, screen, isDark ? shown.ToArray() : free, obstacles.Truck), 0);
        }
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

    /// <returns>The balloon's middle, on which side of it the character stands (1 for the right one), and the area that they cover.</returns>
    (Vector2 Place, int Side, float Covered) FreePlace(Vector2 wished, Rect screen, Rect[] free, Rect truck)
    {
        // He stands on the far side of the balloon and looks at the target.
        var wishedSide = _Across > 0 != _hint.IsTextInverted ? 1 : -1;
        var (half, height) = (_balloon.Rect.Size / 2, _character.RectTransform.Rect.Height);
        var (best, least) = ((wished, wishedSide, 0f), float.MaxValue);
        for (var side = -1; side <= 1; side += 2)
            for (var x = screen.MinX + Margin + half.X; x <= screen.MaxX - Margin - half.X; x += SearchStep)
                for (var y = screen.MinY + height * Chest; y <= screen.MinY + height * Hat; y += SearchStep)
                {
                    var place = new Vector2(x, y);
                    var character = CharacterRect(place, side, screen);
                    var balloon = Rect.FromCorners(place - half, place + half).Grow(Margin);
                    var covered = Covered(balloon, free) + Covered(character, free) + Area(truck.Intersect(character));
                    var cost = covered + Area(truck.Intersect(balloon)) * BalloonOverTruck
                        + Vector2.Distance(place, wished) + (side == wishedSide ? 0 : TurnCost)
                        + Area(character) - Area(character.Intersect(screen.Grow(Margin)));
                    if (cost < least)
                        (best, least) = ((place, side, covered), cost);
                }
        return best;
    }

    /// <summary>Without the bust the balloon may stand anywhere: on the wished side of the target, else on the nearest free place.</summary>
    Vector2 FreeSmallPlace(Rect target, Rect screen, Rect[] free, Rect truck)
    {
        var (half, wished) = (_balloon.Rect.Size / 2, WishedPlace(target));
        var (best, least) = (wished, float.MaxValue);
        for (var x = screen.MinX + Margin + HeadRoom + half.X; x <= screen.MaxX - Margin - half.X; x += SmallSearchStep)
            for (var y = screen.MinY + Margin + half.Y; y <= screen.MaxY - Margin - half.Y; y += SmallSearchStep)
            {
                var place = new Vector2(x, y);
                var balloon = Rect.FromCorners(place - half - Vector2.UnitX * HeadRoom, place + half);
                var cost = Between(balloon, target) + Vector2.Distance(place, wished) * WishWeight + Area(truck.Intersect(balloon)) * BalloonOverTruck;
                if (cost >= least)
                    continue;
                if (Covered(balloon.Grow(SmallMargin), free) is > 0 and var covered)
                    cost += CoverCost + covered;
                if (cost < least)
                    (best, least) = (place, cost);
            }
        return best;
    }

    /// <summary>Units from edge to edge.</summary>
    static float Between(Rect one, Rect other) =>
        Vector2.Max(Vector2.Zero, Vector2.Max(one.Min - other.Max, other.Min - one.Max)).Length();

    static float Covered(Rect cover, Rect[] free)
    {
        var area = 0f;
        foreach (var rect in free)
            area += Area(rect.Intersect(cover));
        return area;
    }

    Rect CharacterRect(Vector2 balloon, int side, Rect screen)
    {
        var size = _character.RectTransform.Rect.Size * new Vector2(HintObstacles.Body, 1);
        var middle = balloon.X + side * (_balloon.Rect.Width + size.X) / 2;
        // A breath must not lift him off the edge.
        return new(middle - size.X / 2, screen.MinY - 4, size.X, size.Y);
    }

    static float Area(Rect rect) => MathF.Max(0, rect.Width) * MathF.Max(0, rect.Height);
}
