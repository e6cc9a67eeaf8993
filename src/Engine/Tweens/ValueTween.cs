using Velmora.Maths;

namespace Velmora.Engine.Tweens;

/// <summary>Leads one value to another. Without a start it begins where the value stands at that moment.</summary>
public sealed class ValueTween<T>(Func<T> get, Action<T> set, T to, float seconds, Func<T, T, float, T> between) : Tween
{
    T from = default!;
    bool hasStart;
    Ease ease = Ease.OutQuad;
    Curve? curve;

    public override float Duration => seconds;

    /// <summary>Can be changed between two plays.</summary>
    public T To { get; set; } = to;

    /// <summary>Gives the start, and sets it at once.</summary>
    public ValueTween<T> From(T start)
    {
        from = start;
        hasStart = true;
        set(start);
        return this;
    }

    /// <summary>Plays anew, from where the value stands now.</summary>
    public void RestartFromHere()
    {
        (from, hasStart) = (get(), true);
        Restart();
    }

    public ValueTween<T> With(Ease newEase)
    {
        ease = newEase;
        return this;
    }

    /// <summary>A curve from 0 to 1 in place of an ease.</summary>
    public ValueTween<T> With(Curve newCurve)
    {
        curve = newCurve;
        return this;
    }

    protected override void TakeStart()
    {
        if (!hasStart)
            from = get();
    }

    protected override void Show(float time, int loop)
    {
        var part = seconds <= 0 ? 1 : time / seconds;
        set(between(from, To, curve?.Evaluate(part) ?? ease.At(part)));
    }
}
