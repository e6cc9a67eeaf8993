namespace Velmora.ObjectPool;

// Collections for a moment's work: take one, use it, give it back. They come back empty and keep their storage.

/// <summary>Nothing in the game uses it today.</summary>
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

/// <summary>Nothing in the game uses it today.</summary>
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
