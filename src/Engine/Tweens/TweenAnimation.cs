using System.Numerics;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Tweens;

public enum TweenKind
{
    /// <summary>Opacity of the canvas group or picture, 0 to 1.</summary>
    Fade,

    /// <summary>1 is the usual size.</summary>
    Scale,

    /// <summary>Units away from the place that the template gives.</summary>
    Move,

    /// <summary>Degrees against the clock.</summary>
    Turn,

    /// <summary>Filled part of the picture, 0 to 1.</summary>
    Fill,
}

/// <summary>
/// A movement written in a template: <c>with="TweenAnimation" kind="Move" from="-300 0" duration="0.25"</c>. It plays each time its
/// object is switched on.
/// </summary>
public class TweenAnimation : Component
{
    ValueTween<Vector2>? tween;
    Vector2 rest;

    public TweenKind Kind { get; set; }

    /// <summary>Where it begins; not given, where the thing stands.</summary>
    public Vector2? From { get; set; }

    /// <summary>Not given: as the template shows it.</summary>
    public Vector2? To { get; set; }

    public float Duration { get; set; } = 0.25f;
    public float Delay { get; set; }
    public Ease Ease { get; set; } = Ease.OutQuad;

    /// <summary>-1 for ever.</summary>
    public int Loops { get; set; } = 1;
    public bool SwingsBack { get; set; }

    /// <summary>Runs on while the game's time stands.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>Off: waits for <see cref="Restart"/>.</summary>
    public bool PlaysByItself { get; set; } = true;

    /// <summary>Switched on again in the middle of its way it goes on from there, in place of jumping to its beginning.</summary>
    public bool RestartsFromHere { get; set; }

    public Tween Tween => tween ??= Make();

    public void Restart()
    {
        var isFirst = tween == null;
        Tween.InRealTime(IsUnscaled);
        if (RestartsFromHere && !isFirst)
            tween!.RestartFromHere();
        else
            Tween.Restart();
    }

    protected internal override void OnEnable()
    {
        if (PlaysByItself)
            Restart();
    }

    protected internal override void OnDisable() => tween?.Pause();
    protected internal override void OnDestroy() => tween?.Kill();

    ValueTween<Vector2> Make()
    {
        rest = Now;
        var made = new ValueTween<Vector2>(() => Now, value => Now = value, To == null ? rest : Place(To.Value), Duration,
            static (a, b, t) => a + (b - a) * t).With(Ease);
        if (From is { } from)
            made.From(Place(from));
        made.Of(this).After(Delay).Loop(Loops, SwingsBack);
        return made;
    }

    Vector2 Place(Vector2 value) => Kind == TweenKind.Move ? rest + value : value;

    Vector2 Now
    {
        get => Kind switch
        {
            TweenKind.Fade => new(Get<CanvasGroup>()?.Alpha ?? Get<Graphic>()?.Alpha ?? 1),
            TweenKind.Scale => new(Transform.LocalScale.X, Transform.LocalScale.Y),
            TweenKind.Move => Transform is RectTransform rect ? rect.Shift : new(Transform.LocalPosition.X, Transform.LocalPosition.Y),
            TweenKind.Fill => new(Get<Image>()?.FillAmount ?? 1),
            _ => Vector2.Zero,
        };
        set
        {
            switch (Kind)
            {
                case TweenKind.Fade when Get<CanvasGroup>() is { } group:
                    group.Alpha = value.X;
                    break;
                case TweenKind.Fade when Get<Graphic>() is { } graphic:
                    graphic.Alpha = value.X;
                    break;
                case TweenKind.Scale:
                    Transform.LocalScale = new(value, 1);
                    break;
                case TweenKind.Move when Transform is RectTransform rect:
                    rect.Shift = value;
                    break;
                case TweenKind.Move:
                    Transform.LocalPosition = new(value, Transform.LocalPosition.Z);
                    break;
                case TweenKind.Turn:
                    Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value.X * MathF.PI / 180);
                    break;
                case TweenKind.Fill when Get<Image>() is { } image:
                    image.FillAmount = value.X;
                    break;
            }
        }
    }
}
