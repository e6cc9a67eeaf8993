namespace Velmora.ObjectPool;

// Collections for a moment's work: take one, use it, give it back. They come back empty and keep their storage.

public static class ListPool<T>
{
    static readonly DefaultObjectPool<List<T>> _listPool = new(onRelease: static list => list.Clear());

    public static List<T> Get() => _listPool.Get();

    public static List<T> Get(int capacity)
    {
        var list = Get();
        list.Capacity = capacity;
        return list;
    }

    public static void Release(List<T> list) => _listPool.Release(list);
}

public static class HashSetPool<T>
{
    static readonly DefaultObjectPool<HashSet<T>> _pool = new(onRelease: static set => set.Clear());
    public static HashSet<T> Get() => _pool.Get();
    public static void Release(HashSet<T> set) => _pool.Release(set);
}

public static class DictionaryPool<TKey, TValue> where TKey : notnull
{
    static readonly DefaultObjectPool<Dictionary<TKey, TValue>> _pool = new(onRelease: static map => map.Clear());
    public static Dictionary<TKey, TValue> Get() => _pool.Get();
    public static void Release(Dictionary<TKey, TValue> map) => _pool.Release(map);
}

public static class QueuePool<T>
{
    static readonly DefaultObjectPool<Queue<T>> _pool = new(onRelease: static queue => queue.Clear());
    public static Queue<T> Get() => _pool.Get();
    public static void Release(Queue<T> queue) => _pool.Release(queue);
}

public static class StackPool<T>
{
    static readonly DefaultObjectPool<Stack<T>> _pool = new(onRelease: static stack => stack.Clear());
    public static Stack<T> Get() => _pool.Get();
    public static void Release(Stack<T> stack) => _pool.Release(stack);
}

/// <summary>Arrays of an exact length; a taken one holds only default values.</summary>
public static class ArrayPool<T>
{
    static readonly Dictionary<int, Stack<T[]>> _arrayPool = [];

    public static readonly T[] Empty = [];

    public static T[] Get(int size)
    {
        if (size < 0)
            throw new ArgumentOutOfRangeException(nameof(size), "Must be positive.");
        if (size == 0)
            return Empty;
        return _arrayPool.TryGetValue(size, out var arrays) && arrays.TryPop(out var array) ? array : new T[size];
    }

    public static void Release(T[] array)
    {
        ArgumentNullException.ThrowIfNull(array);
        if (array.Length == 0)
            return;
        Array.Clear(array);
        if (!_arrayPool.TryGetValue(array.Length, out var arrays))
            _arrayPool[array.Length] = arrays = new();
        arrays.Push(array);
    }
}
