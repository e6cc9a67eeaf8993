namespace Velmora.Engine.Tweens;

/// <summary>Tweens and actions on one line of time.</summary>
public sealed class Sequence : Tween
{
    readonly record struct Entry(float Start, Tween? Tween, Action? Action)
    {
        public float End => Start + (Tween?.TotalDuration ?? 0);
    }

    readonly List<Entry> entries = [];
    float length, lastStart;
    float shown = -1;
    int shownLoop;

    public override float Duration => length;

    /// <summary>Behind all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(length, tween);

    /// <summary>Together with the last one that was added.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (float.IsInfinity(tween.TotalDuration))
            throw new ArgumentException("An endless tween has no place in a sequence; let the sequence loop.", nameof(tween));
        tween.BecomePart();
        Add(new Entry(at, tween, null));
        return this;
    }

    public Sequence Append(Action action) => Insert(length, action);

    public Sequence Insert(float at, Action action)
    {
        Add(new Entry(at, null, action));
        return this;
    }

    /// <summary>Nothing happens for so many seconds.</summary>
    public Sequence Wait(float seconds)
    {
        lastStart = length;
        length += seconds;
        return this;
    }

    void Add(Entry entry)
    {
        lastStart = entry.Start;
        length = Math.Max(length, entry.End);
        var place = entries.FindLastIndex(other => other.Start <= entry.Start);
        entries.Insert(place + 1, entry);
    }

    protected override void TakeStart() { }

    protected override void Show(float seconds, int loop)
    {
        if (loop != shownLoop && !SwingsBack)
        {
            // The rest of the loop that has ended, then a new beginning.
            Pass(length);
            ShowStart();
        }
        shownLoop = loop;
        if (seconds >= shown)
            Pass(seconds);
        else
            GoBack(seconds);
        shown = seconds;
    }

    protected override void ShowStart()
    {
        shown = length;
        GoBack(0);
        (shown, shownLoop) = (-1, 0);
    }

    void Pass(float seconds)
    {
        for (var i = 0; i < entries.Count && entries[i].Start <= seconds; i++)
        {
            var entry = entries[i];
            // What had ended before stays as it is, so that it does not write over later ones.
            if (entry.End <= shown)
                continue;
            if (entry.Tween == null)
                entry.Action!();
            else
                entry.Tween.ShowInSequence(seconds - entry.Start);
        }
    }

    void GoBack(float seconds)
    {
        for (var i = entries.Count - 1; i >= 0; i--)
            if (entries[i] is { Tween: { } tween } entry && entry.Start < shown && entry.End >= seconds)
                tween.ShowInSequence(Math.Max(0, seconds - entry.Start));
    }
}
