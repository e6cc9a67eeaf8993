/*
 * Keeps released arrays in one stack per length, so Get reuses only an exact match: a kept array
 * of 8 does not serve a request for 5.
 */
namespace Velmora.ObjectPool;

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
        // Cleared on the way in, so Get can hand it out as it is and the pool holds no old
        // references.
        Array.Clear(array);
        if (!_arrayPool.TryGetValue(array.Length, out var arrays))
            _arrayPool[array.Length] = arrays = new();
        arrays.Push(array);
    }
}
