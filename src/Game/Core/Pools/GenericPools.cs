/*
 * Builds keyed pooling on the plain ObjectPool, with an inner pool made at a key's first Get or
 * Release. Release must name the key that the value was made for, as nothing checks it and a later
 * Get would hand out the wrong size. Texture2DPool passes no callbacks, so a reused picture keeps
 * what was last painted on it.
 */
using Velmora.Engine.UI;

namespace Velmora.ObjectPool;

public static partial class GenericPools
{
    /// <summary>Pictures to paint on, by their size. Emptied between two scenes.</summary>
    public static ObjectPool<(int Width, int Height), Picture> Texture2DPool { get; } =
        new(static size => new(size.Width, size.Height, new byte[size.Width * size.Height * 4]));

    /// <summary>One pool for each key, such as a size.</summary>
    public class ObjectPool<TKey, TValue>(Func<TKey, TValue> create, Action<TValue>? onGet = null, Action<TValue>? onRelease = null)
        where TKey : notnull
    {
        readonly Dictionary<TKey, Velmora.ObjectPool.ObjectPool<TValue>> _dictionary = [];

        public virtual TValue Get(TKey key) => _getOrCreatePool(key).Get();
        public virtual void Release(TKey key, TValue value) => _getOrCreatePool(key).Release(value);

        /// <summary>
        /// Values still in use are unaffected; releasing one later starts a new pool for its key.
        /// </summary>
        public virtual void Clear()
        {
            foreach (var pool in _dictionary.Values)
                pool.Clear();
            _dictionary.Clear();
        }

        Velmora.ObjectPool.ObjectPool<TValue> _getOrCreatePool(TKey key) =>
            _dictionary.TryGetValue(key, out var pool)
                ? pool
                : _dictionary[key] = new Velmora.ObjectPool.ObjectPool<TValue>(() => create(key), onGet, onRelease);
    }
}
