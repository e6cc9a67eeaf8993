using Velmora.Engine.Tweens;

namespace Drayline.UI;

/// <summary>Plays the movements on and below its object one after the other, each time it is switched on.</summary>
public sealed class TweenSequence : Component
{
    Sequence? _sequence;

    /// <summary>-1: without end.</summary>
    public int Loops { get; set; } = 1;

    protected override void OnWake()
    {
        foreach (var animation in Object.GetAllBelow<TweenAnimation>(alsoInactive: true))
        {
            animation.PlaysByItself = false;
            (_sequence ??= new()).Append(animation.Tween);
        }
        _sequence?.Loop(Loops).Of(this);
    }

    protected override void OnEnable() => _sequence?.Restart();
    protected override void OnDisable() => _sequence?.Pause();
}

/// <summary>Shows its children in turn: each opens from a line, stays, and closes to a line again.</summary>
public sealed class AnimatedChildrenSwitcher : Component
{
    Sequence? _sequence;

    // Seconds.
    public float ShowingTime { get; set; } = 2;
    public float SwitchHalfTime { get; set; } = 0.15f;

    public Ease ExpansionEase { get; set; } = Ease.OutQuad;
    public Ease CompressionEase { get; set; } = Ease.InQuad;

    protected override void OnEnable()
    {
        if (Transform.Children.Count == 0)
            return;
        _sequence = new();
        foreach (var child in Transform.Children.ToArray())
        {
            void Squeeze(float width) => child.LocalScale = child.LocalScale with { X = width };
            child.Object.ActiveSelf = false;
            _sequence.Append(() => child.Object.ActiveSelf = true)
                .Append(child.Count(0, 1, SwitchHalfTime, Squeeze).With(ExpansionEase))
                .Wait(ShowingTime)
                .Append(child.Count(1, 0, SwitchHalfTime, Squeeze).With(CompressionEase))
                .Append(() => child.Object.ActiveSelf = false);
        }
        _sequence.Loop();
    }

    protected override void OnDisable() => _sequence?.Kill();
}

/// <summary>A word that flies up and fades, or whatever the movements below it do.</summary>
public sealed class UIFloatingText : Component
{
    /// <param name="term">Empty: the word stays.</param>
    public void RestartAnimations(string term = "")
    {
        if (term.Length > 0 && Object.GetBelow<Velmora.Engine.UI.Text>(alsoInactive: true) is { } text)
            text.Term = term;
        foreach (var animation in Object.GetAllBelow<TweenAnimation>(alsoInactive: true))
            animation.Restart();
    }
}
