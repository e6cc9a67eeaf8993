namespace Velmora.ObjectPool;

/// <summary>Keeps objects for the next user. Give each back exactly once and do not touch it afterwards.</summary>
public class ObjectPool<T>(Func<T> create, Action<T>? onGet = null, Action<T>? onRelease = null)
{
    protected readonly Stack<T> _stack = new();

    /// <summary>How many objects this pool has made.</summary>
    public int CountAll { get; protected set; }
    public int CountInactive => _stack.Count;
    /// <summary>Nothing in the game uses it today.</summary>
    public int CountActive => CountAll - CountInactive;

    public virtual T Get()
    {
        if (!_stack.TryPop(out var element))
        {
            element = create();
            CountAll++;
        }
        onGet?.Invoke(element);
        return element;
    }

    public virtual void Release(T element)
    {
        onRelease?.Invoke(element);
        _stack.Push(element);
    }

    public virtual void Clear() => _stack.Clear();
}

public class DefaultObjectPool<T>(Action<T>? onGet = null, Action<T>? onRelease = null)
    : ObjectPool<T>(static () => new T(), onGet, onRelease) where T : new();
