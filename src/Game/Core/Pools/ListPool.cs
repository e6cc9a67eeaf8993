/*
 * Lends out lists that are emptied on release, so a taken one has no items.
 */
namespace Velmora.ObjectPool;

/// <summary>Nothing in the game uses it today.</summary>
public static class ListPool<T>
{
    static readonly DefaultObjectPool<List<T>> _listPool = new(onRelease: static list => list.Clear());

    public static List<T> Get() => _listPool.Get();

    public static List<T> Get(int capacity)
    {
        var list = Get();
        // Sets the exact capacity, so a reused list with more storage shrinks.
        list.Capacity = capacity;
        return list;
    }

    public static void Release(List<T> list) => _listPool.Release(list);
}
