namespace Velmora.Utils;

/// <summary>Picks one of three results, such as colours, by whether a value is better than another.</summary>
public class GoodBadChooser<TValue, TResult>(TResult good, TResult equal, TResult bad) where TValue : IComparable<TValue>
{
    public TResult GreaterBetter(TValue reference, TValue val) => _Choose(reference, val, good, bad);
    public TResult LessBetter(TValue reference, TValue val) => _Choose(reference, val, bad, good);

    public TResult Choose(TValue reference, TValue val, bool greaterIsPositive = true) =>
        greaterIsPositive ? GreaterBetter(reference, val) : LessBetter(reference, val);

    protected virtual TResult _Choose(TValue reference, TValue val, TResult greater, TResult less) =>
        val.CompareTo(reference) switch
        {
            > 0 => greater,
            < 0 => less,
            _ => equal,
        };
}

/// <summary>Nothing in the game uses it today.</summary>
public sealed class AlwaysGoodChooser<TValue, TResult>(TResult good) : GoodBadChooser<TValue, TResult>(good, default!, default!)
    where TValue : IComparable<TValue>
{
    readonly TResult good = good;
    protected override TResult _Choose(TValue reference, TValue val, TResult greater, TResult less) => good;
}

/// <summary>Nothing in the game uses it today.</summary>
public sealed class AlwaysEqualChooser<TValue, TResult>(TResult equal) : GoodBadChooser<TValue, TResult>(default!, equal, default!)
    where TValue : IComparable<TValue>
{
    readonly TResult equal = equal;
    protected override TResult _Choose(TValue reference, TValue val, TResult greater, TResult less) => equal;
}

/// <summary>Nothing in the game uses it today.</summary>
public sealed class AlwaysBadChooser<TValue, TResult>(TResult bad) : GoodBadChooser<TValue, TResult>(default!, default!, bad)
    where TValue : IComparable<TValue>
{
    readonly TResult bad = bad;
    protected override TResult _Choose(TValue reference, TValue val, TResult greater, TResult less) => bad;
}
