namespace Velmora.Utils;

/// <summary>Pairs that can be looked up from either side. What is absent gives the empty value. Nothing in the game uses it today.</summary>
public sealed class BidirectionalDictionary<TFirst, TSecond> where TFirst : notnull where TSecond : notnull
{
    readonly Dictionary<TFirst, TSecond> firstToSecond = [];
    readonly Dictionary<TSecond, TFirst> secondToFirst = [];

    public TSecond? this[TFirst first] => firstToSecond.GetValueOrDefault(first);
    public TFirst? this[TSecond second] => secondToFirst.GetValueOrDefault(second);

    public void Add(TFirst first, TSecond second)
    {
        if (Contains(first) || Contains(second))
            throw new ArgumentException($"{first} or {second} already has a partner");
        firstToSecond.Add(first, second);
        secondToFirst.Add(second, first);
    }

    public bool Contains(TFirst first) => firstToSecond.ContainsKey(first);
    public bool Contains(TSecond second) => secondToFirst.ContainsKey(second);
}
