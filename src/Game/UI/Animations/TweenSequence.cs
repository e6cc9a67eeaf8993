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
