namespace Velmora.Utils;

/// <summary>Pairs that can be looked up from either side. What is absent gives the empty value.</summary>
public sealed class BidirectionalDictionary<TFirst, TSecond> where TFirst : notnull where TSecond : notnull
{
    readonly Dictionary<TFirst, TSecond> _firstToSecond = [];
    readonly Dictionary<TSecond, TFirst> _secondToFirst = [];

    public TSecond? this[TFirst first] => _firstToSecond.GetValueOrDefault(first);
    public TFirst? this[TSecond second] => _secondToFirst.GetValueOrDefault(second);

    public void Add(TFirst first, TSecond second)
    {
        if (Contains(first) || Contains(second))
            throw new ArgumentException($"{first} or {second} already has a partner");
        _firstToSecond.Add(first, second);
        _secondToFirst.Add(second, first);
    }

    public bool Contains(TFirst first) => _firstToSecond.ContainsKey(first);
    public bool Contains(TSecond second) => _secondToFirst.ContainsKey(second);
}
