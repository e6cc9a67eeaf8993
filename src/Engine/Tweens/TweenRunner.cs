using System.Runtime.CompilerServices;

namespace Velmora.Engine.Tweens;

/// <summary>Moves the tweens of one loop, in the order in which they began to play: of two on one value the later one wins.</summary>
sealed class TweenRunner
{
    static readonly ConditionalWeakTable<Loop, TweenRunner> Runners = [];

    /// <summary>With gaps where one was taken out, so that a round is not disturbed.</summary>
    readonly List<Tween?> tweens = [];
    readonly IClock clock;

    TweenRunner(Loop loop)
    {
        clock = loop.Clock;
        loop.Add(Phase.Update, Advance);
    }

    public static TweenRunner Current => Runners.GetValue(Platform.Loop, static loop => new(loop));

    public void Add(Tween tween)
    {
        Remove(tween);
        tweens.Add(tween);
    }

    public void Remove(Tween tween)
    {
        var place = tweens.IndexOf(tween);
        if (place >= 0)
            tweens[place] = null;
    }

    public void KillAll(Predicate<Tween> test)
    {
        foreach (var tween in tweens.ToArray())
            if (tween != null && test(tween))
                tween.Kill();
    }

    void Advance()
    {
        // A tween that begins during the round moves in the next frame.
        var count = tweens.Count;
        for (var i = 0; i < count; i++)
        {
            if (tweens[i] is not { IsActive: true } tween)
                continue;
            try
            {
                tween.Advance(tween.IsInRealTime ? clock.UnscaledDeltaTime : clock.DeltaTime);
            }
            catch (Exception error)
            {
                tween.Kill();
                Log.Error(error, $"A tween of {tween.Target ?? "nobody"}");
            }
        }
        tweens.RemoveAll(static tween => tween is not { IsActive: true });
    }
}
